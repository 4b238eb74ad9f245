// How the machine is seen. Its space begins in the middle of the axle, between the discs: x runs
// along the axle to the back, y to the right, z down; lengths in px. The viewer always stands
// before it, above it and to its right, so that one order of drawing serves every view.
#pragma once

#include <initializer_list>

#include "common/view3d.h"

namespace ele_wimshurst {

using kit::Point3;
using stage::Point;

constexpr Point STRED{530, 260};  // px of the scene: the middle of the axle

struct MachineView : kit::View {
    MachineView() : View{.otoceniX = -70, .otoceniZ = -70, .origin = STRED} { update(); }
    void update();  // after the view has turned

    // What one px of the machine looks like.
    Point POSUN_Z,  // along the axle, its x
        POSUN_X,    // across, its y
        POSUN_Y;    // down, its z
    // A point of a circle around the axle stands at an angle that grows from the right side
    // downwards. Here, and 180 degrees on, is the outline of everything round along the axle; the
    // half between them through the bottom is turned away.
    double UHELXY_Z0 = 0;  // degrees

    Point onLayer(Point3 p) const { return POSUN_Z * p.x + POSUN_X * p.y + POSUN_Y * p.z; }
    double depth(Point3 p) const { return turned(p).z; }

    // Flat art laid across the axle (its x axis down, its y axis to the right), lying, and upright
    // along the axle.
    void layAcross(stage::Item& item, Point3 p) const {
        item.setMatrix(plane(p, {0, 0, 1}, {0, 1, 0}));
    }
    void layFlat(stage::Item& item, Point3 p) const {
        item.setMatrix(plane(p, {1, 0, 0}, {0, 1, 0}));
    }
    void layAlong(stage::Item& item, Point3 p) const {
        item.setMatrix(plane(p, {1, 0, 0}, {0, 0, 1}));
    }
};

// The line about which something turns, parallel to the axle.
struct Axis {
    double y = 0, z = 0;
    Point3 point(double x, double r, double angle) const {
        return {x, y + r * std::cos(stage::radians(angle)),
                z + r * std::sin(stage::radians(angle))};
    }
};

// Half a cylinder's wall between x1 and x2, from an angle on: from the outline on that is the half
// turned away, seen from inside; from the opposite outline on the near half.
struct Cylinder {
    Axis axis;
    double radius;
    double x1, x2;
};

// Half a turn in steps so small that nobody sees the corners.
int halfTurnSteps(double radius);
void halfWall(stage::Drawing&, const MachineView&, const Cylinder&, double from);
inline void nearHalf(stage::Drawing& pen, const MachineView& view, const Cylinder& cylinder) {
    halfWall(pen, view, cylinder, view.UHELXY_Z0 + 180);
}
inline void farHalf(stage::Drawing& pen, const MachineView& view, const Cylinder& cylinder) {
    halfWall(pen, view, cylinder, view.UHELXY_Z0);
}

// The near half of a polished rod.
void drawRod(stage::Drawing&, const MachineView&, const Cylinder&, stage::Colour outline,
             stage::Colour edge);

// A line through points of the machine.
class Line {
public:
    Line(stage::Drawing& pen, const MachineView& view) : pen(pen), view(view) {}
    Line& from(Point3 p) {
        const Point at = view.onLayer(p);
        pen.moveTo(at);
        return *this;
    }
    Line& to(Point3 p) {
        const Point at = view.onLayer(p);
        pen.lineTo(at);
        return *this;
    }
    Line& bendTo(Point3 via, Point3 p) {
        const Point a = view.onLayer(via), b = view.onLayer(p);
        pen.curveTo(a, b);
        return *this;
    }
    void face(stage::Colour colour, std::initializer_list<Point3> corners);  // a flat face

private:
    stage::Drawing& pen;
    const MachineView& view;
};

}  // namespace ele_wimshurst
