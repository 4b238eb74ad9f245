#include "sims/gravitation/common/hills.h"

namespace kit {

void hills(stage::Module& scene, double ground) {
    const double w = scene.size.width, s = w / 960;
    stage::Drawing ridge;
    ridge.fill(0xA9CFA0)
        .path("M0 0V-34C120-34 190-62 310-58C440-54 480-84 600-78C720-72 810-44 960-44V0Z")
        .endFill();
    // On both sides the same ones mirrored. Level at their ends, so that they go on without a kink.
    scene.backdrop.add(ridge, {s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 2 * w, ground});
}

}  // namespace kit
