#include "sims/gravitation/gp_tihove_zrychleni/picture.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "stage/formula.h"

namespace gp_tihove_zrychleni {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
namespace palette = stage::palette;

namespace {

constexpr Colour barva_obratnik = 0x009900, barva_seda = 0x999999, barva_site = 0x0099FF;
constexpr double tlusta = 0.75 * jemnost;  // lines that have a meaning of their own

// The axis that the Earth turns about, and its turn towards the east.
void nakresliOsu(Drawing& art) {
    constexpr double carka = 9, mezera = 4;  // px
    constexpr Colour osa = 0xDCE8F5;
    art.line(0.75, 0xFFFFFF, 0.7);
    for (double y = 2; y < 2 * scena.height; y += carka + mezera)
        art.moveTo(stred.x, y).lineTo(stred.x, y + carka);

    constexpr double y = 11, r = 15;  // px: above the head of a student on the pole
    art.line(1.5, osa).moveTo(stred.x + 4, y - 4.8);
    art.cubicTo(stred.x - r, y - 7, stred.x - 1.6 * r, y + 5, stred.x, y + 5);
    art.curveTo(stred.x + 0.7 * r, y + 5, stred.x + r, y + 1).noLine();
    Drawing hrot;
    kit::arrowHead(hrot, osa, -42, 8);
    art.add(hrot, stage::at(stred.x + r + 3, y - 2));
}

// How long the forces are drawn: the centrifugal one 200 times as long as the other.
void nakresliMeritko(Drawing& art) {
    constexpr double delka = 40.7;  // px
    kit::solidCard(art, {12, 302, 116, 46});
    const auto radek = [&art](double y, const char* sila, Colour barva) {
        kit::arrow(art, {22, y}, {22 + delka, y}, barva, 1);
        art.add(stage::formula(sila, 12, barva), stage::at(30 + delka, y - 8));
    };
    radek(316, "200 [N]", modra);
    radek(334, "1 [N]", cervena);
}

}  // namespace

void nakresliPozadi(Drawing& art) {
    nakresliOsu(art);
    nakresliMeritko(art);
    kit::airGlow(art, stred, polomer);
}

void nakresliZemi(Drawing& pen, kit::Globe zeme) {
    pen.clear();
    zeme.polomer *= jemnost;
    zeme.vytvorPevninu(pen);
    for (const double sirka : {23.45, -23.45})
        zeme.vytvorRovnobezku(sirka, pen, barva_obratnik, tlusta);
    for (const double sirka : {66.55, -66.55})
        zeme.vytvorRovnobezku(sirka, pen, barva_seda, tlusta);
    for (const int sirka : {10, -10, 40, -40, 70, -70})
        zeme.vytvorRovnobezku(sirka, pen, barva_site);
    zeme.vytvorRovnobezku(0, pen, cervena, tlusta);
    for (int delka = 30; delka <= 330; delka += 30) zeme.vytvorPolednik(delka, pen, barva_site);
    zeme.vytvorPolednik(0, pen, cervena, tlusta);
    zeme.vytvorPobrezi(pen);
}

void nakresliStudenta(Drawing& art) {
    constexpr Colour svetr = 0xF2A33A, dziny = 0x3E5F8F, boty = 0x4A5563, vlasy = 0x6B4426;
    const auto latka = [&art](Colour barva, const char* tvar) {
        const kit::Tone t = kit::tone(barva);
        art.line(0.6, t.edge)
            .fill(Gradient{.stops = {{0, t.lit}, {1, t.shaded}}, .box = {-12, -52, 24, 50}})
            .path(tvar)
            .endFill()
            .noLine();
    };
    latka(boty, "M-9 0Q-10-4-6-4L-1-4V0ZM9 0Q10-4 6-4L1-4V0Z");
    latka(dziny, "M-7.5-30H7.5L7-3.5H1.2L0-22L-1.2-3.5H-7Z");
    latka(palette::skin, "M-14.8-27A2.5 2.5 0 1 0-9.8-27ZM9.8-27A2.5 2.5 0 1 0 14.8-27Z");
    latka(svetr,
          "M-5-50Q-11-50-12-44L-14.5-28H-10.2L-8-40L-7.6-28.5H7.6L8-40L10.2-28H14.5L12-44Q11-50 "
          "5-50Z");
    latka(palette::skin, "M-2.5-53V-50Q0-47.5 2.5-50V-53Z");
    latka(palette::skin, "M-7.5-58A7.5 7.8 0 1 1 7.5-58A7.5 7.8 0 1 1-7.5-58Z");
    latka(vlasy, "M-8-57Q-10-67 0-67.5Q10-67 8-57Q6.5-61.5 3-62Q-3-61-5-62.5Q-7-60-8-57Z");
    art.fill(palette::ink).circle(-2.7, -57.5, 0.9).circle(2.7, -57.5, 0.9).endFill();
    art.line(0.8, 0x9A4B3C).moveTo(-2.4, -54.3).curveTo(0, -52.4, 2.4, -54.3).noLine();
}

void nakresliOvladac(Drawing& art) {
    art.fill(0, 0).roundRect(-22, -70, 44, 76, 12).endFill();
    kit::handle(art, kit::Ways::aside, {.middle = {-28, -11}});
}

}  // namespace gp_tihove_zrychleni
