#include "sims/gravitation/common/hills.h"

namespace kit {

void hills(stage::Module& scene, double horizonY) {
    const double w = scene.size.width, s = w / 960;
    stage::Drawing far, near;
    far.fill(stage::Gradient{
                 .stops = {{0, 0xA9CCDF}, {1, 0xDDEDF2}}, .box = {0, -210, 960, 170}, .turn = 90})
        .path(
            "M-1 0V-112H0C60-112 104-196 168-196C226-196 262-116 330-104C404-92 440-168 506-172"
            "C584-176 616-92 700-92C790-92 850-112 960-112H961V0Z")
        .endFill();
    near.fill(0xA9CFA0)
        .path("M-1 0V-34H0C120-34 190-62 310-58C440-54 480-84 600-78C720-72 810-44 960-44H961V0Z")
        .endFill();
    // The hills, and on both sides the same ones again, every other time mirrored: also an upright
    // scene may stand on a wide screen. They end level, so that they go on without a kink, and are
    // a little longer than needed, so that no gap shows.
    for (const stage::Drawing* ridge : {&far, &near})
        for (const double x : {-2 * w, 0.0, 2 * w}) {
            scene.backdrop.add(*ridge, {s, 0, 0, s, x, horizonY});
            scene.backdrop.add(*ridge, {-s, 0, 0, s, x, horizonY});
        }
}

}  // namespace kit
