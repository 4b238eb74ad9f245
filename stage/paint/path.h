// Outlines as they were drawn, and as straight lines close enough for the screen.
#pragma once

#include <cstdint>
#include <initializer_list>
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

constexpr std::size_t pointsOf(Path::Verb verb) {
    return verb == Path::cubic ? 3 : verb == Path::quadratic ? 2 : 1;
}

// Some verbs of a path, on from the point before them.
struct Stretch {
    const Path* path;
    std::size_t verb, verbs, point;  // the first verb, how many, and the first one's first point
};

// Several lines one after another.
struct Polylines {
    std::vector<Point> points;
    std::vector<bool> inCurve;      // true: within a curve; false or missing: maybe a corner
    std::vector<std::size_t> ends;  // of each line

    void clear() {
        points.clear();
        inCurve.clear();
        ends.clear();
    }
    std::size_t count() const { return ends.size(); }
    const Point* line(std::size_t i) const { return points.data() + (i ? ends[i - 1] : 0); }
    std::size_t size(std::size_t i) const { return ends[i] - (i ? ends[i - 1] : 0); }
};

inline Point through(const Matrix& m, Point p) {
    return {m.a * p.x + m.c * p.y + m.tx, m.b * p.x + m.d * p.y + m.ty};
}
// Without std::hypot's care for numbers that no screen has.
inline double lengthOf(Point p) { return std::sqrt(p.x * p.x + p.y * p.y); }
Matrix operator*(const Matrix& outer, const Matrix& inner);

// Adds a stretch as straight lines: mapped, and no further from its curves than `tolerance`.
void flatten(const Stretch&, const Matrix&, double tolerance, Polylines& out);
// The same for a plane seen in perspective, or larger than any screen: curves come out in the
// plane's own px, as fine as the screen needs where `view` is, and coarse elsewhere.
void flatten(const Stretch&, const Transform& toScreen, double tolerance, const Rect& view,
             Polylines& out);

// The exact box, curves by their own ends and not by their control points.
void addBounds(Bounds&, const Stretch&, const Matrix& = {});
void addBounds(Bounds&, Path::Verb, Point from, const Point* points);  // of one verb

// Even-odd; every line counts as closed.
bool encloses(const Polylines&, Point);
double distanceTo(const Polylines&, Point);

}  // namespace stage
