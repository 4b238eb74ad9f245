#include "sims/electricity/elplyn_ionizace/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/lamps.h"
#include "stage/palette.h"

namespace elplyn_ionizace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Rect skrin{252, 86, 176, 136};  // the electroscope's case
constexpr double polomerKoule = 9;
constexpr double delkaListku = 84, krajStupnice = 95;
constexpr Point stredDesky[] = {{176, 264}, {288, 264}};
constexpr double sirkaDesky = 14, vyskaDesky = 40;  // half axes of the plates' ellipses

void podstavec(Drawing& art, double x, double vyska) {
    kit::shadow(art, {x, lavice + 1}, 32);
    kit::plate(art, {x - 3.5, lavice - vyska, 7, vyska}, 3, 0xE9C77B);  // it insulates
    kit::plate(art, {x - 16, lavice - 7, 32, 8}, 3, 0x5A4636);
}

void drat(Drawing& art, Point od, Point pres1, Point pres2, Point po, stage::Colour barva) {
    art.line(4, stage::mix(barva, palette::ink, 0.4)).moveTo(od);
    art.cubicTo(pres1.x, pres1.y, pres2.x, pres2.y, po.x, po.y);
    art.line(2.5, barva).moveTo(od);
    art.cubicTo(pres1.x, pres1.y, pres2.x, pres2.y, po.x, po.y).noLine();
}

// The sign of the charge whose colour a thing wears. Bare metal has none.
void znamenko(Drawing& art, Point p, stage::Colour barva) {
    if (barva != kladny && barva != zaporny) return;
    constexpr double r = 4.5;  // px
    art.line(2.2, 0xFFFFFF).moveTo(p.x - r, p.y).lineTo(p.x + r, p.y);
    if (barva == kladny) art.moveTo(p.x, p.y - r).lineTo(p.x, p.y + r);
    art.noLine();
}

}  // namespace

// --- Electroscope

void kresliElektroskop(Drawing& art) {
    const double x = koule.x;
    kit::shadow(art, {x, lavice + 1}, 66);
    kit::plate(art, {x - 13, skrin.bottom(), 26, lavice - skrin.bottom()}, 4, 0x8A5A33);
    kit::plate(art, {x - 33, lavice - 10, 66, 11}, 4, 0x8A5A33);
    kit::plate(art, skrin, 14, 0x77838F);
    art.fill(0xF4F9FC).roundRect(skrin.x + 9, skrin.y + 9, skrin.width - 18, skrin.height - 18, 8);
    art.endFill();
    art.line(1, palette::softInk);  // the scale behind the leaves
    for (int a = -50; a <= 50; a += 10) {
        const double u = stage::radians(a), od = delkaListku + (a % 50 ? 5 : 2);
        const Point smer{std::sin(u), std::cos(u)};
        const Point kde = Point{x, zaves} + smer * od, kam = Point{x, zaves} + smer * krajStupnice;
        art.moveTo(kde).lineTo(kam);
    }
    art.noLine();
}

void kresliSklo(Drawing& art) {
    art.line(4, 0xFFFFFF, 0.8)
        .moveTo(skrin.x + 19, skrin.y + 28)
        .lineTo(skrin.x + 19, skrin.y + 70);
    art.noLine();
    kit::plate(art, {koule.x - 12, 66, 24, 24}, 4, 0xE9C77B);  // it insulates the stem
}

void kresliKatodu(Drawing& art, stage::Colour barva) {
    art.line(5, stage::mix(barva, palette::ink, 0.4)).moveTo(koule).lineTo(koule.x, zaves + 2);
    art.line(3, barva).moveTo(koule).lineTo(koule.x, zaves + 2).noLine();
    kit::ball(art, koule.x, koule.y, polomerKoule, barva);
    znamenko(art, koule, barva);
}

void kresliListky(Drawing& art, int stav, stage::Colour barva) {
    const double a = stage::radians(1.6 * (stav - 1));
    for (const double strana : {-1.0, 1.0}) {
        const Point od{koule.x + 1.5 * strana, zaves},
            po = od + Point{strana * std::sin(a), std::cos(a)} * delkaListku;
        art.line(
            {.width = 6, .colour = stage::mix(barva, palette::ink, 0.35), .cap = stage::Cap::flat});
        art.moveTo(od).lineTo(po);
        art.line({.width = 4, .colour = barva, .cap = stage::Cap::flat});
        art.moveTo(od).lineTo(po).noLine();
        if (barva != zaporny) continue;
        const Point vedle = od + (po - od) * 0.5 + Point{12 * strana, -4};
        art.fill(barva).circle(vedle, 7.5).endFill();
        znamenko(art, vedle, barva);
    }
}

// --- Plates

void kresliStojany(Drawing& art) {
    for (const Point p : stredDesky) podstavec(art, p.x, lavice - p.y - vyskaDesky + 4);
    // The right one's wire goes to the earth.
    drat(art, svorkaE2 + Point{0, 20}, {288, 338}, {240, 322}, {240, lavice + 6}, 0x8C98A3);
    art.line(3, 0xE8EDF1);
    for (int i = 0; i < 3; ++i)
        art.moveTo(240 - 13 + 4 * i, lavice + 8 + 5 * i)
            .lineTo(240 + 13 - 4 * i, lavice + 8 + 5 * i);
    art.noLine();
}

void kresliNastavec(Drawing& art, stage::Colour barva) {
    art.line(5, stage::mix(barva, palette::ink, 0.4))
        .moveTo(koule.x - 8, koule.y)
        .lineTo(svorkaE1.x - 6, koule.y);
    art.line(3, barva).moveTo(koule.x - 8, koule.y).lineTo(svorkaE1.x - 6, koule.y).noLine();
    drat(art, {svorkaE1.x - 18, svorkaE1.y}, {220, 46}, {176, 90}, {svorkaC.x, svorkaC.y - 18},
         barva);
}

// Its jaws bite at this place.
void kresliSvorku(Drawing& art, Point p, double degrees, stage::Colour barva) {
    Drawing svorka;
    kit::plate(svorka, {-22, -5, 14, 10}, 3, barva);
    svorka.line(1, stage::mix(barva, palette::ink, 0.5)).fill(stage::mix(barva, 0xFFFFFF, 0.25));
    svorka.polygon({{-10, -5}, {2, -1}, {-2, 0}, {2, 1}, {-10, 5}}).endFill().noLine();
    art.add(svorka, stage::turnedAt(p, stage::radians(degrees)));
}

void kresliDesku(Drawing& art, bool pravou, stage::Colour barva) {
    const Point p = stredDesky[pravou];
    const kit::Tone t = kit::tone(barva);
    art.line(kit::edge, t.edge)
        .fill(t.shaded)
        .ellipse(p.x + 4, p.y, sirkaDesky, vyskaDesky)
        .endFill();
    art.fill(
        stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                        .box = {p.x - sirkaDesky, p.y - vyskaDesky, 2 * sirkaDesky, 2 * vyskaDesky},
                        .turn = 60});
    art.ellipse(p.x, p.y, sirkaDesky, vyskaDesky).endFill().noLine();
    for (const double y : {-20.0, 0.0, 20.0}) znamenko(art, p + Point{0, y}, barva);
}

// --- Comb

namespace {
constexpr Point uchyt{361, 66};              // the ball that the rod touches
constexpr double hrbet = 382, spicky = 405;  // x of the comb's back and points
}  // namespace

void kresliHreben(Drawing& art, stage::Colour barva) {
    art.line(5, stage::mix(barva, palette::ink, 0.4))
        .moveTo(koule)
        .lineTo(uchyt)
        .lineTo(hrbet, uchyt.y);
    art.line(3, barva).moveTo(koule).lineTo(uchyt).lineTo(hrbet, uchyt.y).noLine();
    const kit::Tone t = kit::tone(barva);
    art.line(0.75, t.edge).fill(t.lit);
    for (double y = uchyt.y - 14; y <= uchyt.y + 14; y += 7)
        art.polygon({{hrbet + 2, y - 2.2}, {spicky, y}, {hrbet + 2, y + 2.2}});
    art.endFill().noLine();
    kit::plate(art, {hrbet - 4, uchyt.y - 17, 8, 34}, 3, barva);
    kit::ball(art, uchyt.x, uchyt.y, 7, barva);
}

void kresliHroty(Drawing& art, stage::Colour barva) {
    for (double y = uchyt.y - 14; y <= uchyt.y + 14; y += 7) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, barva, 0.7}, {1, barva, 0}},
                                 .box = {spicky - 6, y - 6, 12, 12}});
        art.circle(spicky, y, 6).endFill();
    }
}

// --- In the hand

void kresliTyc(Drawing& art, double vpredu) {
    kit::plate(art, {-vpredu, -5.5, vpredu + zaRukou, 11}, 5.5, 0xA86F3F);
    art.line(1.8, 0xFFFFFF, 0.5).moveTo(-vpredu + 6, -2.2).lineTo(zaRukou - 6, -2.2).noLine();
}

void kresliKonecTyce(Drawing& art) {
    kit::plate(art, {zaRukou - 14, -7, 16, 14}, 4, palette::rubber);
}

// It is folded around the rod, and moves in its folds.
void kresliHadr(Drawing& art, int stav) {
    const double posun = stav % 2 ? 0 : 3;
    const double zvlneni = stav > 2 ? 3 : 0;
    const kit::Tone t = kit::tone(0xF2B6A0);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                             .box = {-84, -24, 56, 64},
                             .turn = 70});
    art.moveTo(-82 + posun, -13);
    art.curveTo(-70, -24 - zvlneni, -58, -17).curveTo(-44, -25 + zvlneni, -32 - posun, -13);
    art.curveTo(-27, 4, -34, 22 + zvlneni)
        .curveTo(-42, 38, -54, 27)
        .curveTo(-66, 42 - zvlneni, -78, 25);
    art.curveTo(-89, 8, -82 + posun, -13).endFill();
    art.line(1, t.edge, 0.6).moveTo(-68 + posun, -14).curveTo(-64, 4, -70, 22);
    art.moveTo(-52 - posun, -15).curveTo(-47, 4 + zvlneni, -53, 23).noLine();
}

void kresliRukuSHadrem(Drawing& art) {
    Drawing ruka;
    kit::hand(ruka, 50);
    art.add(ruka, {-1, 0, 0, 1, -62, 9});
}

void kresliRuku(Drawing& art, int stav) {
    if (stav == 1) {  // it waits for a finger
        art.fill(palette::accent, 0.16).circle(2, 0, 34).endFill();
        art.line(2, palette::accent, 0.6).circle(2, 0, 34).noLine();
    }
    kit::hand(art, 62);
}

void kresliVosk(Drawing& art) { kit::candle(art, 72, false); }

void kresliPlamen(Drawing& art, int stav) {
    const double k = 1 + 0.06 * std::sin(stav * 1.9), naklon = 1.2 * std::sin(stav * 0.8);
    Drawing plamen;
    kit::candleFlame(plamen, 90);
    art.add(plamen, {1, 0, -naklon / 20, k, 0, 0});
}

}  // namespace elplyn_ionizace
