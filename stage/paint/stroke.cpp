#include "stage/paint/stroke.h"

#include <algorithm>

namespace stage {

namespace {

constexpr double longestMitre = 4;  // half widths; a sharper corner is cut off
constexpr double mostArcSteps = 1000;

Point leftOf(Point direction) { return {direction.y, -direction.x}; }
Point turned(Point p, double c, double s) { return {p.x * c - p.y * s, p.x * s + p.y * c}; }

}  // namespace

Widener::Widener(Cap cap, Join join, double tolerance, double overlap, StrokeRings& out)
    : capStyle(cap),
      joinStyle(join),
      tolerance(tolerance),
      overlap(overlap),
      arcStep(2 * std::acos(1 - std::min(tolerance, 0.3))),
      out(out),
      left(out.rings.points) {}

void Widener::widen(const Polylines& lines, std::size_t number, std::size_t from, bool endsOpen) {
    takeLine(lines, number, from);
    const std::size_t last = line.size() - 1;
    const Point *points = lines.line(number), *end = points + lines.size(number) - 1;
    if (endsOpen && from == 0 && last > 1 && *points == *end) {
        closedLine();
        return;
    }
    beginRing(first);
    for (std::size_t i = first + 1; i < last; ++i) {
        const Point way = segments[i].direction, before = segments[start].direction;
        if (joinStyle == Join::round && way.x * before.x + way.y * before.y < 0) {
            // The line turns back and may run over itself.
            endRing(i, turnsBack(i) ? Cap::round : Cap::flat);
            beginRing(i);
        } else {
            addCorner(i, segments[i - 1], segments[i]);
        }
    }
    endRing(last, endsOpen ? capStyle : Cap::flat);  // the next part covers the corner
}

void Widener::takeLine(const Polylines& lines, std::size_t number, std::size_t from) {
    const double nearest = tolerance / 8;
    const Point* points = lines.line(number);
    const auto inCurve = [&, begin = std::size_t(points - lines.points.data())](std::size_t i) {
        return begin + i < lines.inCurve.size() && lines.inCurve[begin + i];
    };
    line.clear();
    joins.clear();
    segments.clear();
    first = 0;
    for (std::size_t i = 0; i < lines.size(number); ++i) {
        const Point along = line.empty() ? Point{} : points[i] - line.back();
        const double length = lengthOf(along);
        if (line.empty() || length > nearest) {
            if (!line.empty()) segments.push_back({along * (1 / length), length});
            line.push_back(points[i]);
            joins.push_back(inCurve(i) ? Join::round : joinStyle);
        }
        if (i == from) first = line.size() - 1;
    }
    // A line without length points to the right.
    segments.push_back(segments.empty() ? Segment{{1, 0}, 0} : segments.back());
}

bool Widener::turnsBack(std::size_t i) const {
    const Point in = segments[i - 1].direction, out = segments[i].direction;
    return in.x * out.x + in.y * out.y <= 0;
}

void Widener::closedLine() {
    joint.reset();
    segments.pop_back();
    line.pop_back();
    for (std::size_t i = 0; i < line.size(); ++i)
        addCorner(i, segments[i ? i - 1 : line.size() - 1], segments[i]);
    finish();  // two rings, one inside the other
    left.insert(left.end(), right.rbegin(), right.rend());
    right.clear();
    finish();
}

void Widener::beginRing(std::size_t corner) {
    start = corner;
    startCap = corner == 0 ? capStyle : Cap::round;
    double before = 0;
    while (start > 0 && before < overlap && !turnsBack(start)) {
        before += segments[--start].length;
        startCap = start == 0 ? capStyle : Cap::flat;
    }
    joint.reset();
    if (corner > 0) joint = Joint{line[start], line[corner], {}};
    const Point side = leftOf(segments[start].direction);
    left.push_back(line[start] + side);
    right.push_back(line[start] - side);
    for (std::size_t i = start + 1; i <= corner; ++i) addCorner(i, segments[i - 1], segments[i]);
}

void Widener::endRing(std::size_t corner, Cap cap) {
    const Point direction = segments[corner > 0 ? corner - 1 : 0].direction;
    left.push_back(line[corner] + leftOf(direction));
    addCap(line[corner], direction, cap);
    left.push_back(line[corner] - leftOf(direction));
    left.insert(left.end(), right.rbegin(), right.rend());
    right.clear();
    addCap(line[start], segments[start].direction * -1, startCap);
    if (joint) joint->end = line[corner];
    finish();
}

void Widener::finish() {
    out.rings.ends.push_back(left.size());
    out.joints.push_back(joint);
}

void Widener::addCorner(std::size_t corner, const Segment& before, const Segment& after) {
    const Point at = line[corner], in = before.direction, way = after.direction;
    const double cross = in.x * way.y - in.y * way.x, dot = in.x * way.x + in.y * way.y;
    const Point a = leftOf(in), b = leftOf(way);
    if (dot > 0) {
        // On a smooth curve both sides meet in a point.
        const Point tip = (a + b) * (1 / (1 + dot));
        const double shorter = std::min(before.length, after.length);
        if (lengthOf(tip) - 1 <= tolerance && std::abs(cross) <= (1 + dot) * shorter / 2) {
            left.push_back(at + tip);
            right.push_back(at - tip);
            return;
        }
    }
    // 1: the line turns clockwise, and its outer side is the left one.
    const double side = cross > 0 ? 1 : -1;
    std::vector<Point>& outer = cross > 0 ? left : right;
    std::vector<Point>& inner = cross > 0 ? right : left;
    outer.push_back(at + a * side);
    if (joins[corner] == Join::round) {
        addArc(outer, at, a * side, side * std::abs(std::atan2(cross, dot)));
    } else if (joins[corner] == Join::mitre && dot > -0.999) {
        const Point tip = (a + b) * (side / (1 + dot));
        if (lengthOf(tip) <= longestMitre) outer.push_back(at + tip);
    }
    outer.push_back(at + b * side);
    // Through the corner itself: so nothing on the inner side is left out, however short the line
    // is there.
    inner.push_back(at - a * side);
    inner.push_back(at);
    inner.push_back(at - b * side);
}

// From the left side round the end to the right one. `outward`: the way the line would go on.
void Widener::addCap(Point at, Point outward, Cap style) {
    const Point side = leftOf(outward);
    if (style == Cap::square) {
        left.push_back(at + side + outward);
        left.push_back(at - side + outward);
    } else if (style == Cap::round) {
        addArc(left, at, side, pi);
    }
}

// Points on the way from `arm`, turned by up to `angle`; its ends are left out.
void Widener::addArc(std::vector<Point>& side, Point middle, Point arm, double angle) {
    const int n = int(std::min(std::max(1.0, std::ceil(std::abs(angle) / arcStep)), mostArcSteps));
    const double c = std::cos(angle / n), s = std::sin(angle / n);
    for (int i = 1; i < n; ++i) {
        arm = turned(arm, c, s);
        side.push_back(middle + arm);
    }
}

}  // namespace stage
