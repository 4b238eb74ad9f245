#include "sims/mechanics/mech_paka/picture.h"

#include <cstdlib>

#include "common/art.h"
#include "sims/mechanics/mech_paka/model.h"
#include "stage/text.h"

namespace mech_paka {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

void napis(Drawing& art, int cislo, double x, double y, const stage::TextFormat& pismo) {
    const std::string text = std::to_string(cislo);
    const stage::TextSize size = stage::measure(text, pismo);
    art.add(stage::outlines(text, pismo), stage::at(x - size.width / 2, y - size.height / 2));
}

stage::Colour material(int hmotnost) {
    return hmotnost == 1 ? palette::brass : hmotnost == 2 ? palette::copper : palette::steel;
}

void nakresliZavazi(Drawing& art, int hmotnost, int snimek) {
    constexpr double sirka = 24;  // px: of the body
    constexpr double zaves = 9;   // px: the hook above it
    constexpr double ocko = 3;    // px: the eye below
    const double vyska = vysky[hmotnost], vrch = -vyska + zaves;
    const kit::Tone tone = kit::tone(material(hmotnost)), ocel = kit::tone(palette::steel);
    art.fill(palette::ink, 0).rect(-sirka / 2, -vyska, sirka, vyska).endFill();  // its whole height

    art.line(1.6, ocel.edge);
    if (snimek == 1)
        art.moveTo(0, -vyska).lineTo(0, vrch);
    else if (snimek == 2)
        art.ellipse(0, -vyska + 4.8, 2.8, 4);
    else
        art.path("M0 9 V6.5 C4.5 6.5 4.5 .8 0 .8 C-2.4 .8 -3.2 2.4 -3 4", 0, -vyska);
    art.noLine().line(1.4, ocel.edge).arc(0, -ocko, 2.8, 0, 180).noLine();

    art.line(kit::thin, tone.edge);
    art.fill(stage::Gradient{
        .stops = {{0, tone.lit}, {0.28, tone.shine}, {0.55, tone.lit}, {1, tone.shaded}},
        .box = {-sirka / 2, vrch, sirka, vyska - zaves - ocko}});
    art.roundRect(-sirka / 2, vrch, sirka, vyska - zaves - ocko, 3.5).endFill().noLine();
    napis(art, hmotnost, 0, (vrch - ocko) / 2, {.size = 15, .colour = palette::ink, .bold = true});
}

}  // namespace

Zavazi::Zavazi(int hmotnost)
    : Film(
          3, [hmotnost](Drawing& art, int snimek) { nakresliZavazi(art, hmotnost, snimek); },
          false),
      m(hmotnost) {
    handCursor = true;
}

void nakresliPaku(Drawing& art) {
    constexpr double presah = 14, horni = -22, vyska = 24;  // px
    const double konec = 10 * dilek + presah;
    kit::plate(art, {-konec, horni, 2 * konec, vyska}, 4, palette::wood);
    const kit::Tone ocel = kit::tone(palette::steel);
    for (int hacek = 0; hacek < pocetHacku; ++hacek) {
        const int k = poloha(hacek);
        const double x = k * dilek;
        art.line(1.4, ocel.edge).circle(x, posunYO, 2.8).noLine();
        napis(art, std::abs(k), x, horni + vyska / 2,
              {.size = 16, .colour = palette::ink, .bold = true});
    }
}

void nakresliStojan(Drawing& art, double vyska) {
    const kit::Tone ocel = kit::tone(palette::steel);
    art.line(kit::edge, ocel.edge);
    art.fill(stage::Gradient{.stops = {{0, ocel.lit}, {0.35, ocel.shine}, {1, ocel.shaded}},
                             .box = {-9, 0, 18, vyska}});
    art.polygon({{-5, 0}, {5, 0}, {9, vyska - 10}, {-9, vyska - 10}}).endFill().noLine();
    kit::plate(art, {-70, vyska - 12, 140, 12}, 5, 0x8E9BA8);
}

void nakresliLozisko(Drawing& art) {
    kit::ball(art, 0, -10, 10, palette::steel);
    art.fill(palette::ink).circle(0, -10, 2.5).endFill();
}

}  // namespace mech_paka
