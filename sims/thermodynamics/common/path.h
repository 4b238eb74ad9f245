// Ways from point to point, in px.
#pragma once

#include <vector>

#include "stage/geometry.h"

namespace kit {

using Path = std::vector<stage::Point>;

double pathLength(const Path&);
// The place so many px along a path; before and after it, its ends.
stage::Point alongPath(const Path&, double px);

}  // namespace kit
