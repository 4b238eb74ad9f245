#include "sims/gravitation/common/hills.h"

namespace kit {

void hills(stage::Module& scene, double ground) {
    const double w = scene.size.width, s = w / 960;
    stage::Drawing ridge;
    ridge
        .fill(stage::Gradient{
            .stops = {{0, 0xA9CCDF}, {1, 0xDDEDF2}}, .box = {0, -210, 960, 170}, .turn = 90})
        .path(
            "M0 0V-112C60-112 104-196 168-196C226-196 262-116 330-104C404-92 440-168 506-172"
            "C584-176 616-92 700-92C790-92 850-112 960-112V0Z")
        .endFill();
    ridge.fill(0xA9CFA0)
        .path("M0 0V-34C120-34 190-62 310-58C440-54 480-84 600-78C720-72 810-44 960-44V0Z")
        .endFill();
    // On both sides the same ones mirrored. Level at their ends, so that they go on without a kink.
    scene.backdrop.add(ridge, {s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 0, ground});
    scene.backdrop.add(ridge, {-s, 0, 0, s, 2 * w, ground});
}

}  // namespace kit
