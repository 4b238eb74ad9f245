#include "stage/paint/stroke.h"

#include <algorithm>

namespace stage {

namespace {

constexpr double longestMitre = 4;  // half widths; a sharper corner is cut off

Point unit(Point from, Point to) {
    const double length = distance(from, to);
    return length > 0 ? (to - from) * (1 / length) : Point{};
}

Point left(Point direction) { return {direction.y, -direction.x}; }

class Outliner {
public:
    Outliner(std::vector<Polyline>& areas, const Stroke& stroke) : areas(areas), stroke(stroke) {}

    void segment(Point a, Point b, Point direction) {
        const Point side = left(direction) * stroke.halfWidth;
        areas.push_back({{a + side, a - side, b - side, b + side}});
    }

    // Fills the gap on the outer side of a corner.
    void join(Point at, Point in, Point out) {
        const double cross = in.x * out.y - in.y * out.x, dot = in.x * out.x + in.y * out.y;
        if (std::abs(cross) < 1e-9 && dot > 0) return;
        const double turn = cross > 0 ? 1 : -1;  // the corner turns clockwise on the screen: its gap is on the left
        const Point a = left(in) * (turn * stroke.halfWidth), b = left(out) * (turn * stroke.halfWidth);
        std::vector<Point> area{at, at + a};
        if (stroke.join == Join::round) {
            fan(area, at, a, turn * std::abs(std::atan2(cross, dot)));
        } else if (stroke.join == Join::mitre && dot > -0.999) {
            const Point tip = (a + b) * (1 / (1 + dot));
            if (std::hypot(tip.x, tip.y) <= longestMitre * stroke.halfWidth) area.push_back(at + tip);
        }
        area.push_back(at + b);
        if (turn > 0) std::reverse(area.begin(), area.end());
        areas.push_back({std::move(area)});
    }

    // `outward`: the way the line would go on.
    void cap(Point at, Point outward) {
        const Point side = left(outward) * stroke.halfWidth;
        if (stroke.cap == Cap::square) {
            const Point far = at + outward * stroke.halfWidth;
            areas.push_back({{at + side, at - side, far - side, far + side}});
        } else if (stroke.cap == Cap::round) {
            std::vector<Point> area{at + side};
            fan(area, at, side, pi);
            area.push_back(at - side);
            std::reverse(area.begin(), area.end());
            areas.push_back({std::move(area)});
        }
    }

private:
    // Points on the arc from `arm`, turned by up to `angle`, its ends left out.
    void fan(std::vector<Point>& area, Point at, Point arm, double angle) {
        const double step = 2 * std::acos(std::max(1 - stroke.tolerance / stroke.halfWidth, 0.0));
        const int n = std::clamp(int(std::ceil(std::abs(angle) / std::max(step, 1e-3))), 1, 500);
        for (int i = 1; i < n; ++i) {
            const double c = std::cos(angle * i / n), s = std::sin(angle * i / n);
            area.push_back(at + Point{arm.x * c - arm.y * s, arm.x * s + arm.y * c});
        }
    }

    std::vector<Polyline>& areas;
    const Stroke& stroke;
};

}  // namespace

void addStroke(std::vector<Polyline>& areas, const Polyline& line, const Stroke& stroke, const Point* before,
               bool endsOpen) {
    Outliner outline(areas, stroke);
    std::vector<Point> points = line.points;
    points.erase(std::unique(points.begin(), points.end()), points.end());
    if (points.size() < 2) {
        // A line without length is a dot, where its ends have an extent.
        if (!before && endsOpen && line.points.size() > 1) {
            outline.cap(points[0], {1, 0});
            outline.cap(points[0], {-1, 0});
        }
        return;
    }
    const bool closed = !before && line.isClosed();
    Point previous = before ? unit(*before, points[0]) : closed ? unit(points[points.size() - 2], points[0]) : Point{};
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Point direction = unit(points[i - 1], points[i]);
        if (i == 1 && !before && !closed) outline.cap(points[0], direction * -1);
        else outline.join(points[i - 1], previous, direction);
        outline.segment(points[i - 1], points[i], direction);
        previous = direction;
    }
    if (!closed && endsOpen) outline.cap(points.back(), previous);
}

}  // namespace stage
