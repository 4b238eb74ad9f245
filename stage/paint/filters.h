// Blur, glow and colour matrix on pictures of plain pixels.
#pragma once

#include "stage/paint/picture.h"
#include "stage/paint/tile.h"
#include "stage/paint/workers.h"

namespace stage {

// `scale`: how many pixels one px of the filter's widths takes, across and down, in the full size
// of a picture that may have been reduced.
void apply(Pixels&, const Filter&, Point scale, Reduction, Workers&);
// Pixels that the filter spreads beyond the contents, to each side.
struct Reach {
    int across = 0, down = 0;
};
Reach reach(const Filter&, Point scale);
// How far a picture can be reduced without being seen: as wide as it is blurred.
Reduction reductionFor(const std::vector<Filter>&, Point scale);

}  // namespace stage
