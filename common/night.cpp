#include "common/night.h"

namespace kit {

using stage::Gradient;

void nightSky(stage::Drawing& art, double sceneHeight) {
    constexpr double far = 2000;  // px
    art.fill(Gradient{
        .stops = {{0, 0x2A4870}, {1, 0x13223A}}, .box = {0, 0, 800, sceneHeight}, .turn = 90});
    art.rect(-far, -far, 2 * far, 2 * far).endFill();
}

void airGlow(stage::Drawing& art, stage::Point middle, double radius) {
    const double glow = 1.1 * radius;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0.9, 0x9CCBF2, 0.45}, {0.94, 0x9CCBF2, 0.16}, {1, 0x9CCBF2, 0}},
                      .box = {middle.x - glow, middle.y - glow, 2 * glow, 2 * glow}});
    // A ring: nothing is painted where the globe will hang.
    art.circle(middle, glow).circle(middle, radius - 1).endFill();
}

}  // namespace kit
