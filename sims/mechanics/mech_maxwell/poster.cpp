#include "sims/mechanics/mech_maxwell/poster.h"

#include "common/arrow.h"
#include "common/art.h"
#include "stage/palette.h"

namespace mech_maxwell {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double sirka = 210, vyska = 300;  // px
constexpr Point ruka{84, 56}, jojo{84, 206};
constexpr double polomer = 46;  // px: of the yo-yo

void kresliJojo(Drawing& art) {
    constexpr stage::Colour barva = 0xD2463C;
    const kit::Tone telo = kit::tone(barva);
    kit::ball(art, jojo.x, jojo.y, polomer, barva);
    art.line(kit::strong, telo.edge).circle(jojo, polomer - 12).noLine();
    kit::ball(art, jojo.x, jojo.y, 9, palette::brass);
}

// It turns as it goes down and up.
void kresliPohyb(Drawing& art) {
    constexpr double r = polomer + 13;  // px
    constexpr double konec = 130;       // degrees
    art.line({.width = 4, .colour = palette::accent, .cap = stage::Cap::flat})
        .arc(jojo.x, jojo.y, r, 50, konec - 4)
        .noLine();
    Drawing hrot;
    kit::arrowHead(hrot, palette::accent, konec + 84, 16);
    const double uhel = stage::radians(konec + 8);
    art.add(hrot, stage::at(jojo + stage::polar(r, uhel)));
    const Point stred{172, 150};
    for (const double s : {-1.0, 1.0})
        kit::arrow(art, stred - Point{0, 4 * s}, stred + Point{0, 52 * s}, palette::accent, 4);
}

}  // namespace

void kresliPlakat(Drawing& art) {
    art.noLine().fill(palette::ink, 0.12).roundRect(4, 4, sirka, vyska, 4).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xFFF1CF}, {1, 0xFFFBF0}}, .box = {0, 0, sirka, vyska}, .turn = 90});
    art.rect(0, 0, sirka, vyska).endFill();
    kit::rope(art, ruka, jojo, 2.5);
    kresliJojo(art);
    kresliPohyb(art);
    Drawing pest;
    kit::hand(pest, 84);
    art.add(pest, stage::at(ruka));
    art.line(4, palette::wood).roundRect(0, 0, sirka, vyska, 4).noLine();
}

}  // namespace mech_maxwell
