// How the apparatus is seen. Its model space begins in the middle of the base's top face: x runs
// from the viewer to the back, y to the right, z down. The viewer always stands before, above and
// to the right of it.
#pragma once

#include "common/view3d.h"
#include "sims/mechanics/mech_maxwell/model.h"
#include "stage/module.h"

namespace mech_maxwell {

using kit::Point3;
using stage::Point;

constexpr stage::SceneSize sceneSize{400, 640, fps};
constexpr double tloustkaCary = 0.1;  // px: hairlines

struct SceneView : kit::View {
    SceneView() : View{.otoceniX = -50, .otoceniZ = -52, .origin = {200, 521}} {}

    // The base sinks as the view tips, so that the apparatus stays in the middle of the scene.
    double drop() const { return -33.0 / 13 * (otoceniX + 50); }  // px: 0 in the first view
    void placeBase() { origin.y = baseY + drop(); }

    double baseY = origin.y;  // px: where the base stands at first

    // Flat art lies on the floor, or stands upright across y or across x.
    stage::Matrix onFloor(Point3 point) const { return plane(point, {0, 1, 0}, {-1, 0, 0}); }
    stage::Matrix onSide(Point3 point) const { return plane(point, {0, 0, 1}, {-1, 0, 0}); }
    stage::Matrix onFront(Point3 point) const { return plane(point, {0, 1.25, 0}, {0, 0, 1}); }
};

}  // namespace mech_maxwell
