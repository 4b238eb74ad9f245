#include "sims/light/common/fist.h"

#include "common/art.h"

namespace kit {

namespace palette = stage::palette;

void drawFist(stage::Drawing& art) {
    const Tone skin = tone(palette::skin), sleeve = tone(palette::accent);
    const auto shape = [&](const char* outline, stage::Colour colour, stage::Colour edge) {
        art.line(0.6, edge).fill(colour).path(outline).endFill().noLine();
    };
    shape("M-15 40 L-18 400 L20 400 L15 40 Z", palette::skin, skin.edge);
    shape("M-20 66 L-30 900 L33 900 L21 66 C8 71 -8 71 -20 66 Z", palette::accent, sleeve.edge);
    shape("M-20 66 C-8 71 8 71 21 66 L21.5 74 C8 79 -8 79 -20.5 74 Z", sleeve.shaded, sleeve.edge);
    shape(
        "M-16 46 C-23 32 -25 10 -18 2 C-14 -1 -6 0 2 0 C14 0 24 2 26 10 C27 22 24 33 18 38"
        " C16 41 15 43 15 46 Z",
        palette::skin, skin.edge);
    shape("M26 9 C20 6 9 7 6 12 C4 17 6 19 10 19 L25 19 C27 16 27 12 26 9 Z",
          stage::mix(skin.lit, skin.shaded, 0.2), skin.edge);  // the forefinger, curled
    shape("M25 19 L12 19 C9 21 9 25 12 27 L23 28 C25 25 26 22 25 19 Z",
          stage::mix(skin.lit, skin.shaded, 0.45), skin.edge);  // the next one
    // The thumb: its ball rises softly from the palm.
    const stage::Colour bright = stage::mix(skin.lit, skin.shine, 0.25);
    art.fill(stage::Gradient{.stops = {{0, bright}, {0.3, bright}, {0.65, bright, 0}},
                             .box = {-14, 15, 33, 27},
                             .turn = 90})
        .path("M-14 33 C-9 20 -2 15 8 15 C17 15 20 18 19 21 C18 24 12 24 8 25 C3 27 2 34 -2 42 Z")
        .endFill();
    art.line(0.6, skin.edge)
        .path("M-13 30 C-9 20 -2 15 8 15 C17 15 20 18 19 21 C18 24 12 24 8 25 C4 26.5 3 31 1 36");
    art.path("M14 16 C18 16 18.6 18.6 17.6 20.4").noLine();  // its nail
}

}  // namespace kit
