#pragma once

#include "stage/geometry.h"

namespace kit {

// Where two circles meet: with `onLeft` the point to the left of the way from the first centre to
// the second, as seen on the screen, else the one to its right. Not a number where they don't meet.
stage::Point prusecikKruznic(double x1, double y1, double x2, double y2, double r1, double r2,
                             bool onLeft);

// Where a line through a point, in a direction, meets a circle: the meeting point farther to the
// left or to the right; the given point where they don't meet.
stage::Point najdiPrusecik(stage::Point middle, double radius, stage::Point from,
                           stage::Point direction, bool leftmost);

}  // namespace kit
