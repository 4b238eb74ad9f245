#include "stage/paint/path.h"

#include <algorithm>

namespace stage {

namespace {

constexpr int mostPieces = 2000;  // of one curve

int pieces(double squareRootOf) { return std::clamp(int(std::ceil(std::sqrt(squareRootOf))), 1, mostPieces); }

Point quadraticAt(Point a, Point b, Point c, double t) {
    const double s = 1 - t;
    return a * (s * s) + b * (2 * s * t) + c * (t * t);
}

Point cubicAt(Point a, Point b, Point c, Point d, double t) {
    const double s = 1 - t;
    return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
}

Point through(const Matrix& m, Point p) { return {m.a * p.x + m.c * p.y + m.tx, m.b * p.x + m.d * p.y + m.ty}; }

// Where a curve turns round along one axis.
void addTurns(Bounds& all, Point a, Point b, Point c) {
    const auto turn = [&](double a1, double b1, double c1) {
        const double t = (a1 - b1) / (a1 - 2 * b1 + c1);
        if (t > 0 && t < 1) all.add(quadraticAt(a, b, c, t));
    };
    turn(a.x, b.x, c.x);
    turn(a.y, b.y, c.y);
}

void addTurns(Bounds& all, Point a, Point b, Point c, Point d) {
    const auto turn = [&](double a1, double b1, double c1, double d1) {
        const double p = d1 - a1 + 3 * (b1 - c1), q = 2 * (a1 - 2 * b1 + c1), r = b1 - a1;
        const double root = std::sqrt(q * q - 4 * p * r);
        for (const double t : {std::abs(p) < 1e-12 ? -r / q : (-q + root) / (2 * p), (-q - root) / (2 * p)}) {
            if (t > 0 && t < 1) all.add(cubicAt(a, b, c, d, t));
        }
    };
    turn(a.x, b.x, c.x, d.x);
    turn(a.y, b.y, c.y, d.y);
}

}  // namespace

void Path::add(Verb verb, std::initializer_list<Point> added) {
    verbs.push_back(verb);
    points.insert(points.end(), added);
}

std::vector<Polyline> flatten(const Path& path, double tolerance) {
    std::vector<Polyline> lines;
    const Point* next = path.points.data();
    for (const Path::Verb verb : path.verbs) {
        if (verb == Path::move || lines.empty()) lines.emplace_back();
        std::vector<Point>& out = lines.back().points;
        if (verb == Path::move || verb == Path::line) {
            out.push_back(*next++);
        } else if (verb == Path::quadratic) {
            const Point a = out.back(), b = next[0], c = next[1];
            const int n = pieces(distance(a + c, b * 2) / (4 * tolerance));
            for (int i = 1; i < n; ++i) out.push_back(quadraticAt(a, b, c, double(i) / n));
            out.push_back(c);
            next += 2;
        } else {
            const Point a = out.back(), b = next[0], c = next[1], d = next[2];
            const double bend = std::max(distance(a + c, b * 2), distance(b + d, c * 2));
            const int n = pieces(bend * 0.75 / tolerance);
            for (int i = 1; i < n; ++i) out.push_back(cubicAt(a, b, c, d, double(i) / n));
            out.push_back(d);
            next += 3;
        }
    }
    return lines;
}

void addBounds(Bounds& all, const Path& path, const Matrix& m) {
    const Point* next = path.points.data();
    Point pen;
    for (const Path::Verb verb : path.verbs) {
        const int count = verb == Path::cubic ? 3 : verb == Path::quadratic ? 2 : 1;
        Point p[3];
        for (int i = 0; i < count; ++i) p[i] = through(m, *next++);
        if (verb == Path::quadratic) addTurns(all, pen, p[0], p[1]);
        if (verb == Path::cubic) addTurns(all, pen, p[0], p[1], p[2]);
        if (verb != Path::move) all.add(pen), all.add(p[count - 1]);
        pen = p[count - 1];
    }
}

bool encloses(const std::vector<Polyline>& lines, Point p) {
    bool inside = false;
    for (const Polyline& line : lines) {
        const auto& points = line.points;
        for (std::size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
            const Point a = points[i], b = points[j];
            if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x)) inside = !inside;
        }
    }
    return inside;
}

double distanceTo(const std::vector<Polyline>& lines, Point p) {
    double nearest = INFINITY;
    for (const Polyline& line : lines) {
        for (std::size_t i = 0; i < line.points.size(); ++i) {
            const Point a = line.points[i ? i - 1 : 0], along = line.points[i] - a, to = p - a;
            const double length = along.x * along.x + along.y * along.y;
            const double t = length > 0 ? std::clamp((to.x * along.x + to.y * along.y) / length, 0.0, 1.0) : 0;
            nearest = std::min(nearest, distance(p, a + along * t));
        }
    }
    return nearest;
}

}  // namespace stage
