#include "sims/thermodynamics/mf_vnitrni_energie/wall.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/lamps.h"
#include "stage/palette.h"

namespace mf_vnitrni_energie {

using stage::Drawing;
namespace palette = stage::palette;

void kresliCiselnik(Drawing& art) {
    constexpr double r = polomerCiselniku, stupnice = 0.72 * r;
    const kit::Tone ocel = kit::tone(palette::steel);
    art.line(kit::edge, ocel.edge).fill(ocel.lit).circle(0, 0, r).endFill();
    art.fill(palette::card).circle(0, 0, 0.88 * r).endFill().noLine();
    constexpr int dilku = 12;  // from cold to hot
    for (int i = 0; i < dilku; ++i) {
        const double od = 150 + 240.0 * i / dilku, po = od + 240.0 / dilku;
        const double a = stage::radians(od);
        art.line({.width = 0.2 * r,
                  .colour = stage::mix(0x2F6FD0, 0xD8322B, i / (dilku - 1.0)),
                  .cap = stage::Cap::flat});
        art.moveTo(stage::polar(stupnice, a));
        art.arc(0, 0, stupnice, od, po).noLine();
    }
}

void kresliRucicku(Drawing& art) {
    constexpr double r = polomerCiselniku;
    art.fill(palette::ink).polygon({{-3, 6}, {3, 6}, {0.8, -0.72 * r}, {-0.8, -0.72 * r}});
    art.endFill().fill(palette::ink).circle(0, 0, 5).endFill();
}

namespace {

void kresliPapir(Drawing& art) {
    art.fill(palette::ink, 0.12).rect(-53, -62, 112, 132).endFill();
    art.line(kit::thin, 0xCDBB8F).fill(0xFBF5E3).rect(-56, -66, 112, 132).endFill().noLine();
    kit::ball(art, 0, -57, 4, 0xB9583C);
}

// The body from its front, so wide and so high, its foot at this y.
void kresliTelesoZepredu(Drawing& art, double sirka, double vyska, double dole) {
    art.line(kit::edge, kit::tone(palette::copper).edge).fill(palette::copper, 0.25);
    art.rect(-sirka / 2, dole - vyska, sirka, vyska).endFill().noLine();
    for (int i = -1; i <= 1; ++i) {
        for (int j = -1; j <= 1; ++j)
            kit::ball(art, 0.3 * sirka * i, dole - vyska / 2 + 0.3 * vyska * j, 4.5, 0xE88B3A);
    }
}

}  // namespace

void kresliTeplo(Drawing& art) {
    kresliPapir(art);
    kresliTelesoZepredu(art, 58, 58, 12);
    for (const double x : {-16.0, 0.0, 16.0}) {
        Drawing plamen;
        kit::candleFlame(plamen, 85, false);
        art.add(plamen, stage::at(x, 40));
    }
}

void kresliPraci(Drawing& art) {
    kresliPapir(art);
    kresliTelesoZepredu(art, 70, 36, 36);
    kit::plate(art, {-44, -12, 88, 12}, 2, palette::steel);
    kit::plate(art, {-44, 36, 88, 12}, 2, palette::steel);
    kit::arrow(art, {0, -46}, {0, -13}, palette::force, 5);
}

}  // namespace mf_vnitrni_energie
