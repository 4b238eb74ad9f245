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

    // What one px along each axis of the machine looks like on the scene.
    Point POSUN_Z,  // along the axle, its x
        POSUN_X,    // across, its y
        POSUN_Y;    // down, its z
    // Angles around the axle grow from the right side downwards. At this one, and 180 degrees on,
    // everything round along the axle has its outline; the half that lies between them through the
    // bottom is turned away.
    double UHELXY_Z0 = 0;  // degrees

    // The same as image(p), but faster: the parts have very many points.
    Point onLayer(Point3 p) const { return POSUN_Z * p.x + POSUN_X * p.y + POSUN_Y * p.z; }
    double depth(Point3 p) const { return turned(p).z; }

    // Lay flat art across the axle (its x axis down, its y axis to the right), level, and upright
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
    // The point x px along the axis and r px away from it, at an angle in degrees.
    Point3 point(double x, double r, double angle) const {
        return {x, y + r * std::cos(stage::radians(angle)),
                z + r * std::sin(stage::radians(angle))};
    }
};

struct Cylinder {
    Axis axis;
    double radius;
    double x1, x2;  // where it begins and ends
};

// Half a turn in steps so small that nobody sees the corners.
int halfTurnSteps(double radius);
// Half a cylinder's wall: the one turned to the viewer, or the other one, as seen from inside.
void nearHalf(stage::Drawing&, const MachineView&, const Cylinder&);
void farHalf(stage::Drawing&, const MachineView&, const Cylinder&);

// A line through points of the machine.
class Line {
public:
    Line(stage::Drawing& pen, const MachineView& view) : pen(pen), view(view) {}
    Line& from(Point3 p) {
        pen.moveTo(view.onLayer(p));
        return *this;
    }
    Line& to(Point3 p) {
        pen.lineTo(view.onLayer(p));
        return *this;
    }
    Line& bendTo(Point3 via, Point3 p) {
        pen.curveTo(view.onLayer(via), view.onLayer(p));
        return *this;
    }
    void face(stage::Colour colour, std::initializer_list<Point3> corners);  // a flat face

private:
    stage::Drawing& pen;
    const MachineView& view;
};

}  // namespace ele_wimshurst
