#include "common/sun.h"

namespace kit {

void sun(stage::Drawing& art, double radius, double glow) {
    using stage::Gradient;
    const double reach = glow * radius;
    art.fill(Gradient{
        .kind = Gradient::radial,
        .stops = {{0.8 / glow, 0xFFE88A, 0.95}, {1.5 / glow, 0xFFE680, 0.4}, {1, 0xFFF3B0, 0}},
        .box = {-reach, -reach, 2 * reach, 2 * reach}});
    art.circle(0, 0, reach).endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFBE0}, {0.6, 0xFFE071}, {1, 0xFFB638}},
                      .box = {-radius, -radius, 2 * radius, 2 * radius}});
    art.circle(0, 0, radius).endFill();
}

}  // namespace kit
