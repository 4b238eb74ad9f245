// Blur, glow and colour matrix on pictures of plain pixels.
#pragma once

#include "stage/paint/picture.h"
#include "stage/paint/workers.h"

namespace stage {

// `scaleX`, `scaleY`: how many of the picture's pixels one px of the filter's widths takes.
void apply(Pixels&, const Filter&, double scaleX, double scaleY, Workers&);
// Pixels that the filter spreads beyond the contents.
int reach(const Filter&, double scale);

}  // namespace stage
