// A line as an area: each piece of it is a small polygon, all turning the same way, so that their
// coverage adds up to that of the whole line.
#pragma once

#include <vector>

#include "stage/drawing.h"
#include "stage/paint/path.h"

namespace stage {

struct Stroke {
    double halfWidth;
    Cap cap;
    Join join;
    double tolerance;  // px that a round corner may be off
};

// `before`: the point that the line came from, where it goes on from an earlier piece of itself.
void addStroke(std::vector<Polyline>& areas, const Polyline& line, const Stroke&, const Point* before,
               bool endsOpen);

}  // namespace stage
