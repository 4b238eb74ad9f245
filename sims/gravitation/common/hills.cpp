#include "sims/gravitation/common/hills.h"

namespace kit {

void hills(stage::Module& scene, double ground) {
    const double w = scene.size.width, s = w / 960;
    stage::Drawing ridge;
    ridge.fill(0xA9CFA0).path("M0 0V-20C120-90 260-30 400-62C560-100 700-20 960-70V0Z").endFill();
    // On both sides the same ones mirrored, so that they go on without a step.
    scene.backdrop.add(ridge, {s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 2 * w, ground});
}

}  // namespace kit
