#include "sims/thermodynamics/mf_teplotni_stupnice/examples.h"

#include "common/art.h"
#include "stage/palette.h"

namespace mf_teplotni_stupnice {

namespace palette = stage::palette;

void drawNitrogen(stage::Drawing& art) {
    art.fill(0xC4D9E9).circle(-7, -27, 4).circle(0, -29, 5).circle(7, -27, 4).endFill();
    kit::plate(art, {-9, -23, 18, 23}, 4, palette::steel);
    art.fill(0x0000FF, 0.55).rect(-8, -14, 16, 6).endFill();
}

void drawIce(stage::Drawing& art) {
    art.line(kit::thin, 0x5E9CC4).fill(0xD9EFFB).polygon({{-11, -16}, {5, -16}, {5, 0}, {-11, 0}});
    art.endFill().fill(0xF4FBFF).polygon({{-11, -16}, {-5, -22}, {11, -22}, {5, -16}}).endFill();
    art.fill(0xA9D4EC).polygon({{5, -16}, {11, -22}, {11, -6}, {5, 0}}).endFill().noLine();
}

void drawPot(stage::Drawing& art) {
    art.line(1.5, 0x7D93A6);
    for (const double x : {-5.0, 0.0, 5.0})
        art.moveTo(x, -17).cubicTo(x - 4, -21, x + 4, -25, x, -29);
    art.line(2.5, 0x5B6670).moveTo(-15, -11).lineTo(15, -11).noLine();
    kit::plate(art, {-11, -15, 22, 15}, 3, palette::steel);
}

void drawBread(stage::Drawing& art) {
    art.line(kit::thin, 0x7A4A1E).fill(0xC98645);
    art.path("M-15 0C-20 -20 20 -20 15 0Z").endFill();
    art.line(1.5, 0xF0CD94);
    for (const double x : {-7.0, 0.0, 7.0}) art.moveTo(x - 2, -5).lineTo(x + 2, -11);
    art.noLine();
}

void drawHorseshoe(stage::Drawing& art) {
    art.line(10, 0xFF7A33, 0.25).path("M-7 -4C-16 -28 16 -28 7 -4");
    art.line(6, 0x8E1F12).path("M-7 -4C-16 -28 16 -28 7 -4");
    art.line(4, 0xF2552C).path("M-7 -4C-16 -28 16 -28 7 -4").noLine();
}

void drawFire(stage::Drawing& art) {
    art.line(4, 0x6B4226).moveTo(-12, -2).lineTo(12, -5).moveTo(-12, -5).lineTo(12, -2).noLine();
    art.fill(0xF58A1F).path("M-9 -5C-16 -17 -4 -19 -3 -31C6 -25 15 -14 9 -5Z").endFill();
    art.fill(0xFFD84D).path("M-4 -5C-8 -12 -1 -14 0 -21C5 -15 8 -10 4 -5Z").endFill();
}

}  // namespace mf_teplotni_stupnice
