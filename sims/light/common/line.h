// Straight lines, and where they meet.
#pragma once

#include <cmath>

#include "stage/geometry.h"

namespace kit {

struct Line {  // y = k x + q
    double k = 0, q = 0;

    static Line through(stage::Point p, double k) { return {k, p.y - k * p.x}; }
    static Line through(stage::Point a, stage::Point b) {
        return through(a, (b.y - a.y) / (b.x - a.x));
    }
    double angle() const { return std::atan(k); }  // radians
    double y(double x) const { return k * x + q; }
    double x(double y) const { return (y - q) / k; }
    stage::Point atX(double x) const { return {x, y(x)}; }  // its point at this x
    stage::Point atY(double y) const { return {x(y), y}; }  // and at this y
};

inline stage::Point crossing(Line a, Line b) { return a.atX((b.q - a.q) / (a.k - b.k)); }

// The same for lines that may stand upright: each through a point, in a direction.
inline stage::Point crossing(stage::Point p, stage::Point direction, stage::Point q,
                             stage::Point otherDirection) {
    const auto cross = [](stage::Point a, stage::Point b) { return a.x * b.y - a.y * b.x; };
    return p + direction * (cross(q - p, otherDirection) / cross(direction, otherDirection));
}

}  // namespace kit
