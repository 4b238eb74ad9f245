// Outlines as they were drawn, and as straight lines close enough for the screen.
#pragma once

#include <cstdint>
#include <vector>

#include "stage/geometry.h"

namespace stage {

struct Path {
    enum Verb : std::uint8_t { move, line, quadratic, cubic };
    std::vector<Verb> verbs;
    std::vector<Point> points;  // 1 for a move or a line, 2 for a quadratic, 3 for a cubic curve

    void add(Verb, std::initializer_list<Point>);
    bool empty() const { return verbs.empty(); }
};

struct Polyline {
    std::vector<Point> points;
    bool isClosed() const { return points.size() > 2 && points.front() == points.back(); }
};

// No further from the curves than `tolerance`.
std::vector<Polyline> flatten(const Path&, double tolerance);

// The exact box, curves by their own ends and not by their control points.
void addBounds(Bounds&, const Path&, const Matrix&);

// Even-odd; every outline counts as closed.
bool encloses(const std::vector<Polyline>&, Point);
double distanceTo(const std::vector<Polyline>&, Point);

}  // namespace stage
