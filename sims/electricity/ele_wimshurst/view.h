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

struct Pohled : kit::View {
    Pohled() : View{.otoceniX = -70, .otoceniZ = -70, .origin = STRED} { prepocitej(); }
    void prepocitej();  // after the view has turned

    // What one px along the axle, across the machine and down looks like.
    Point POSUN_Z, POSUN_X, POSUN_Y;
    // A point of a circle around the axle stands at an angle that grows from the right side
    // downwards. Here, and 180 degrees on, is the outline of everything round along the axle; the
    // half between them through the bottom is turned away.
    double UHELXY_Z0 = 0;  // degrees

    Point obraz(Point3 p) const { return POSUN_Z * p.x + POSUN_X * p.y + POSUN_Y * p.z; }
    double hloubka(Point3 p) const { return turned(p).z; }

    // Flat art laid across the axle (its x axis down, its y axis to the right), lying, and upright
    // along the axle.
    void napric(stage::Item& item, Point3 p) const {
        item.setMatrix(plane(p, {0, 0, 1}, {0, 1, 0}));
    }
    void lezi(stage::Item& item, Point3 p) const { item.setMatrix(plane(p, {1, 0, 0}, {0, 1, 0})); }
    void podel(stage::Item& item, Point3 p) const {
        item.setMatrix(plane(p, {1, 0, 0}, {0, 0, 1}));
    }
};

// The line about which something turns, parallel to the axle.
struct Osa {
    double y = 0, z = 0;
    Point3 bod(double x, double r, double uhel) const {
        return {x, y + r * std::cos(stage::radians(uhel)), z + r * std::sin(stage::radians(uhel))};
    }
};

// Half a cylinder's wall between x1 and x2, from an angle on: from the outline on that is the half
// turned away, seen from inside; from the opposite outline on the near half.
struct Valec {
    Osa osa;
    double polomer;
    double x1, x2;
};

// Half a turn in steps so small that nobody sees the corners.
int krokuPulkruhu(double polomer);
void pas(stage::Drawing&, const Pohled&, const Valec&, double od);
inline void blizkaPulka(stage::Drawing& pen, const Pohled& pohled, const Valec& valec) {
    pas(pen, pohled, valec, pohled.UHELXY_Z0 + 180);
}
inline void dalekaPulka(stage::Drawing& pen, const Pohled& pohled, const Valec& valec) {
    pas(pen, pohled, valec, pohled.UHELXY_Z0);
}

// The near half of a polished rod.
void tyc(stage::Drawing&, const Pohled&, const Valec&, stage::Colour obrys, stage::Colour kraj);

// A line through points of the machine.
class Pero {
public:
    Pero(stage::Drawing& pen, const Pohled& pohled) : pen(pen), pohled(pohled) {}
    Pero& od(Point3 p) {
        const Point b = pohled.obraz(p);
        pen.moveTo(b);
        return *this;
    }
    Pero& k(Point3 p) {
        const Point b = pohled.obraz(p);
        pen.lineTo(b);
        return *this;
    }
    Pero& obloukem(Point3 pres, Point3 p) {
        const Point a = pohled.obraz(pres), b = pohled.obraz(p);
        pen.curveTo(a, b);
        return *this;
    }
    void stena(stage::Colour barva, std::initializer_list<Point3> rohy);  // a flat face

private:
    stage::Drawing& pen;
    const Pohled& pohled;
};

}  // namespace ele_wimshurst
