// Lines as areas. A line is widened by 1 to each side; whoever calls maps its points so that this
// is half its width.
#pragma once

#include <optional>
#include <vector>

#include "stage/drawing.h"
#include "stage/paint/path.h"

namespace stage {

// Where a ring goes on from the one before: it begins inside that one, which ends a little further
// on. What they share counts once.
struct Joint {
    Point begin, endBefore, end;  // the last is the ring's own
    double halfWidth = 1;
};

// The outline of a line: rings that all turn the same way where they overlap.
struct StrokeRings {
    Polylines rings;
    std::vector<std::optional<Joint>> joints;  // of each ring; none: it begins by itself

    void clear() {
        rings.clear();
        joints.clear();
    }
};

class Widener {
public:
    // `tolerance`: how far off a round corner may be. `overlap`: how long a ring runs along the one
    // before that it goes on from, so that each pixel where they meet is covered wholly by one of
    // them.
    Widener(Cap, Join, double tolerance, double overlap, StrokeRings&);
    // Widens the line with this number from its point `from` on; what is before that was widened
    // with the part before this one. `endsOpen`: no further part follows.
    void widen(const Polylines&, std::size_t number, std::size_t from, bool endsOpen);

private:
    struct Segment {
        Point direction;
        double length;
    };

    void takeLine(const Polylines&, std::size_t number, std::size_t from);
    bool turnsBack(std::size_t corner) const;
    void closedLine();
    void beginRing(std::size_t corner);
    void endRing(std::size_t corner, Cap);
    void addCorner(std::size_t corner, const Segment& in, const Segment& out);
    void addCap(Point at, Point outward, Cap);
    void addArc(std::vector<Point>& side, Point middle, Point arm, double angle);
    void finish();

    const Cap capStyle;
    const Join joinStyle;
    const double tolerance, overlap, arcStep;  // arcStep: radians
    StrokeRings& out;

    std::vector<Point> line;        // without points that coincide
    std::vector<Join> joins;        // at each of them
    std::vector<Segment> segments;  // from each point to the next
    std::size_t first = 0;          // the point where this part begins

    std::vector<Point>& left;  // a ring's left side; its right one is kept for the way back
    std::vector<Point> right;
    std::optional<Joint> joint;  // of the ring
    std::size_t start = 0;
    Cap startCap = Cap::round;
};

}  // namespace stage
