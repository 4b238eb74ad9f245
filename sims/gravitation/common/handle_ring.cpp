#include "sims/gravitation/common/handle_ring.h"

#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

void handleRing(stage::Drawing& art, Ways ways) {
    constexpr double radius = 17;
    art.line(4, palette::card, 0.9).fill(palette::card, 0.15).circle(0, 0, radius).endFill();
    art.line(2, palette::accent).circle(0, 0, radius).noLine();
    for (int i = 0; i < 4; ++i) {
        if (ways == Ways::upAndDown && i % 2 == 0) continue;
        const double a = i * stage::pi / 2;
        const stage::Point out{std::cos(a), std::sin(a)}, side{-out.y * 5, out.x * 5};
        art.line(1, palette::card).fill(palette::accent);
        art.polygon({out * 27, out * 20 + side, out * 20 - side}).endFill();
    }
    art.noLine();
}

}  // namespace kit
