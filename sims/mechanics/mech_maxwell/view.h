// How the apparatus is seen. Its model space begins in the middle of the base's top face: x runs
// from the viewer to the back, y to the right, z down. The viewer always stands before, above and
// to the right of it.
#pragma once

#include "common/view3d.h"

namespace mech_maxwell {

using kit::Point3;
using stage::Point;

constexpr double sirkaSceny = 400, vyskaSceny = 640;  // px of the scene
constexpr double tloustkaCary = 0.1;                  // px: hairlines

struct Pohled : kit::View {
    Pohled() : View{.otoceniX = -50, .otoceniZ = -52, .origin = {200, 521}} {}

    // The base sinks as the view tips, so that the apparatus stays in the middle of the scene.
    double pokles() const { return -33.0 / 13 * (otoceniX + 50); }  // px, from the first view on
    void polozPodstavu() { origin.y = podstava + pokles(); }

    double podstava = 521;  // px: where the base stands at first

    // Flat art lies on the floor, or stands upright across y or across x.
    stage::Matrix podlaha(Point3 bod) const { return plane(bod, {0, 1, 0}, {-1, 0, 0}); }
    stage::Matrix bok(Point3 bod) const { return plane(bod, {0, 0, 1}, {-1, 0, 0}); }
    stage::Matrix celo(Point3 bod) const { return plane(bod, {0, 1.25, 0}, {0, 0, 1}); }
};

}  // namespace mech_maxwell
