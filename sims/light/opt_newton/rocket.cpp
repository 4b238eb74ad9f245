#include "sims/light/opt_newton/rocket.h"

#include "common/art.h"

namespace opt_newton {

using stage::Gradient;

void drawRocket(stage::Drawing& art) {
    const kit::Tone red = kit::tone(0xD9453E);
    const stage::Colour outlineColour = 0x5C6B7B;
    art.fill(Gradient{.stops = {{0, 0xFFF3B0}, {0.45, 0xFFB03A}, {1, 0xF0562A, 0.75}},
                      .box = {-5, 43, 10, 19},
                      .turn = 90});
    art.path("M-5 43H5C6 50 2 56 0 62C-2 56 -6 50 -5 43Z").endFill();
    art.line(kit::thin, red.edge).fill(red.lit);
    art.path("M-8 26C-14 31 -15 38 -14 45L-7 41ZM8 26C14 31 15 38 14 45L7 41Z").endFill();
    art.line(kit::thin, outlineColour);
    art.fill(
        Gradient{.stops = {{0, 0xFFFFFF}, {0.5, 0xE6ECF2}, {1, 0x9DAAB7}}, .box = {-9, 0, 18, 44}});
    art.path("M0 0C7 8 10 18 9 28C8.5 34 7 39 6 43H-6C-7 39 -8.5 34 -9 28C-10 18 -7 8 0 0Z");
    art.endFill().noLine();
    art.fill(red.lit).path("M0 0C3.4 4 5.8 8.4 7.3 13H-7.3C-5.8 8.4 -3.4 4 0 0Z").endFill();
    art.line(kit::edge, outlineColour).fill(0x7CC8EA).circle(0, 22, 4.2).endFill().noLine();
}

}  // namespace opt_newton
