// Dashed lines.
#pragma once

#include "stage/drawing.h"

namespace kit {

struct Dashes {
    double dash = 6, gap = 6;  // px
    bool gapFirst = false;
    bool fits = false;  // both ends are the same kind of piece; the other kind is stretched
};

// The ends of the dashes are flat, whatever the style says, so that they don't grow into the gaps.
// A line that fits and is too short for its pattern is one dash, or nothing if a gap comes first.
void dashed(stage::Drawing&, stage::Point from, stage::Point to, stage::LineStyle,
            const Dashes& = {});

}  // namespace kit
