// Places, rectangles and transforms. Lengths in px, x to the right, y down, z away from the viewer,
// angles in degrees, clockwise.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>

namespace stage {

constexpr double pi = 3.14159265358979323846;
constexpr double radians(double degrees) { return degrees * pi / 180; }
constexpr double degrees(double radians) { return radians * 180 / pi; }

struct Point {
    double x = 0, y = 0;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double k) { return {a.x * k, a.y * k}; }
    friend bool operator==(Point, Point) = default;
};

inline double distance(Point a, Point b) { return std::hypot(b.x - a.x, b.y - a.y); }
inline bool isFinite(Point p) { return std::isfinite(p.x) && std::isfinite(p.y); }

// A point by its distance and direction from (0, 0), and one turned about it; angles in radians.
inline Point polar(double length, double angle) {
    return {length * std::cos(angle), length * std::sin(angle)};
}
inline Point turned(Point p, double angle) {
    const double c = std::cos(angle), s = std::sin(angle);
    return {p.x * c - p.y * s, p.x * s + p.y * c};
}

// How far x has come on its way: 0 up to `from`, 1 beyond `to`, which may be the smaller one.
constexpr double share(double x, double from, double to) {
    return std::clamp((x - from) / (to - from), 0.0, 1.0);
}
// The same, softly at both ends.
constexpr double smooth(double x, double from, double to) {
    const double t = share(x, from, to);
    return t * t * (3 - 2 * t);
}
// The height at x of the line through two points.
constexpr double onLine(double x, Point a, Point b) {
    return a.y + (b.y - a.y) * (x - a.x) / (b.x - a.x);
}

// As onLine, but it grows by equal factors: 1, 10, 100, ...
inline double byFactors(double x, Point a, Point b) {
    return a.y * std::pow(b.y / a.y, (x - a.x) / (b.x - a.x));
}

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    bool contains(Point p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < bottom(); }
    std::array<Point, 4> corners() const {  // clockwise from the left upper one
        return {{{x, y}, {right(), y}, {right(), bottom()}, {x, bottom()}}};
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

// The smallest rectangle around points; starts empty.
struct Bounds {
    double left = INFINITY, top = INFINITY, right = -INFINITY, bottom = -INFINITY;

    void add(Point p) {
        if (!isFinite(p)) return;
        left = p.x < left ? p.x : left, right = p.x > right ? p.x : right;
        top = p.y < top ? p.y : top, bottom = p.y > bottom ? p.y : bottom;
    }
    void add(const Rect&);
    void add(const Bounds& b) {
        left = b.left < left ? b.left : left, right = b.right > right ? b.right : right;
        top = b.top < top ? b.top : top, bottom = b.bottom > bottom ? b.bottom : bottom;
    }
    bool contains(Point p) const {
        return p.x >= left && p.x <= right && p.y >= top && p.y <= bottom;
    }
    bool empty() const { return left > right; }
    Rect rect() const { return empty() ? Rect{} : Rect{left, top, right - left, bottom - top}; }
};

// x' = a x + c y + tx, y' = b x + d y + ty
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    friend bool operator==(const Matrix&, const Matrix&) = default;
};

constexpr Matrix at(double x, double y) { return {1, 0, 0, 1, x, y}; }
constexpr Matrix at(Point p) { return at(p.x, p.y); }
inline Matrix turnedAt(Point p, double angle) {  // turned about (0, 0), by radians, then put there
    const double c = std::cos(angle), s = std::sin(angle);
    return {c, s, -s, c, p.x, p.y};
}

// What takes an item's flat plane to the screen, perspective included:
// (x', y') = (m0 x + m1 y + m2, m3 x + m4 y + m5) / (m6 x + m7 y + m8).
// Points with a denominator of 0 or less lie behind the viewer.
struct Transform {
    double m[9] = {1, 0, 0, 0, 1, 0, 0, 0, 1};

    static Transform of(const Matrix&);
    static Transform translation(double x, double y);
    static Transform scaling(double x, double y);
    bool isFlat() const { return m[6] == 0 && m[7] == 0 && m[8] == 1; }
    Matrix flat() const { return {m[0], m[3], m[1], m[4], m[2], m[5]}; }  // without perspective
    bool isFinite() const;
    Point map(Point) const;  // not a number for a point behind the viewer
    Rect mapBounds(const Rect&) const;
    double determinant() const;  // 0: the plane is seen from its edge, or is a point
    Transform inverse() const;   // not a number where there is none
    // How much lengths grow around a point: the root of the area's growth.
    double scaleAt(Point) const;
    friend Transform operator*(const Transform& outer, const Transform& inner);
    friend bool operator==(const Transform&, const Transform&) = default;
};

}  // namespace stage
