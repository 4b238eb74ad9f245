// How the apparatus is seen. Its model space begins in the middle of the base's top face: x runs
// from the viewer to the back, y to the right, z down. The viewer always stands before, above and
// to the right of it.
#pragma once

#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace mech_maxwell {

using kit::Point3;
using stage::Point;

constexpr double sirkaSceny = 400, vyskaSceny = 640;  // px of the scene
constexpr double tloustkaCary = 0.1;                  // px: hairlines

struct Pohled {
    double otoceniX = -50, otoceniZ = -52;  // degrees, -89 to -1: how far it is tipped and turned
    Point podstava{200, 521};               // where the model's origin stands on the scene

    // The base sinks as the view tips, so that the apparatus stays in the middle of the scene.
    void polozPodstavu() { podstava.y = 394.0769231 - 2.538461538 * otoceniX; }

    Point na(Point3) const;  // where to draw a point, from the base's place
    Point naScene(Point3 p) const { return podstava + na(p); }
    bool jePredOsou(Point3 odOsy) const;  // nearer than the axis that it is measured from

    Point smerY() const;    // the direction on the picture in which y runs
    Point kolmice() const;  // upright to it, towards its upper side

    // Lays flat art into the model: its origin at a point, its axes along two directions.
    stage::Matrix rovina(Point3 bod, Point3 osaU, Point3 osaV) const;
    // They lie on the floor, or stand upright across y or across x.
    stage::Matrix podlaha(Point3 bod) const { return rovina(bod, {0, 1, 0}, {-1, 0, 0}); }
    stage::Matrix bok(Point3 bod) const { return rovina(bod, {0, 0, 1}, {-1, 0, 0}); }
    stage::Matrix celo(Point3 bod) const { return rovina(bod, {0, 1.25, 0}, {0, 0, 1}); }

    void plocha(stage::Drawing&, const std::vector<Point3>& rohy) const;  // a flat face
};

// The light on a round thing that runs along y, `polomer` px to either side of a point.
stage::Gradient lesk(const Pohled&, Point stred, double polomer, const std::vector<stage::Stop>&);

// A cylinder that runs along y between the middles of its ends, as a picture of its own.
void valec(stage::Item&, const Pohled&, Point3 zacatek, Point3 konec, double polomer,
           const std::vector<stage::Stop>&, stage::Colour obrys);

}  // namespace mech_maxwell
