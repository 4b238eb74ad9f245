#include "sims/thermodynamics/mf_carnot/engine.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"

namespace mf_carnot {

using stage::Drawing;
namespace motor = kit::engine;
namespace palette = stage::palette;

Klikovka klikovka(double uhel) {
    const double vyska = klika * std::sin(uhel);
    return {klika * std::cos(uhel) + std::sqrt(ojnice * ojnice - vyska * vyska),
            stage::degrees(std::asin(vyska / ojnice))};
}

namespace {

constexpr double stena = 6;         // px: the cylinder's wall
constexpr double konecValce = 527;  // x of its open end
constexpr double podstavec = 335;   // y of the bed that carries the engine

// Four legs under something that stands at the height of the cylinder.
void kresliNohy(Drawing& art, double vlevo, double vpravo, double od) {
    for (const double x : {vlevo, vpravo})
        kit::plate(art, {x - 1.5, od, 3, stul - kolo.y - od}, 0.5, palette::rubber);
}

}  // namespace

void kresliStojan(Drawing& art) {
    // The bearing.
    motor::odlitek(art, motor::litina, "M564 336 L571 290 A7.5 7.5 0 0 1 585 290 L592 336 Z");
    for (const double x : {dno + 8, konecValce - 16.0})
        motor::odlitek(art, motor::litina, "M" + std::to_string(x - 4) + " 318 h8 l5 18 h-18 Z");
    kit::plate(art, {dno - 4, podstavec, kolo.x + 42 - dno, stul - podstavec}, 2, motor::litina);
    art.fill(0x39434E).rect(dno, kolo.y - vrtani, konecValce - dno, 2 * vrtani).endFill();
}

void kresliPlyn(Drawing& art) {
    art.fill(0xFFFFFF).rect(0, -vrtani, nejmene + 2 * klika + 2, 2 * vrtani).endFill();
}

void kresliProudeniTepla(Drawing& art) {
    art.line(1.5, 0xFFA733);
    for (double x = 2.5; x < 50; x += 8) {
        art.moveTo(x, -20);
        for (double y = -20; y < 20; y += 10)
            art.curveTo(x + 3, y + 2.5, x, y + 5).curveTo(x - 3, y + 7.5, x, y + 10);
    }
    art.noLine();
}

void kresliPist(Drawing& art) {
    constexpr double pul = vrtani - 0.75;
    motor::valec(art, motor::hlinik, {-koruna, -pul, koruna + plast, 2 * pul}, 1.5, motor::lezici);
    art.line(kit::thin, kit::tone(motor::hlinik).edge).fill(0x6C7986);  // hollow, for the rod
    art.path("M22 -15 H-4 Q-12 -15 -12 -7 V7 Q-12 15 -4 15 H22 Z").endFill();
    art.line({.width = 2, .colour = motor::pryz, .cap = stage::Cap::flat});
    for (const double x : {-24.0, -20.0, -16.0}) art.moveTo(x, -pul).lineTo(x, pul);
    art.noLine();
}

void kresliValec(Drawing& art) {
    const double delka = konecValce - dno + stena, nad = kolo.y - vrtani - stena;
    motor::plocha(art, motor::litina, {dno - stena, nad, stena, 2 * (vrtani + stena)});
    for (const double y : {nad, kolo.y + vrtani})
        kit::plate(art, {dno - stena, y, delka, stena}, 1, motor::litina);
    art.line(kit::thin, kit::tone(motor::litina).edge);
    art.moveTo(dno, kolo.y - vrtani).lineTo(dno, kolo.y + vrtani);
    art.moveTo(dno - stena, nad + 1).lineTo(dno - stena, kolo.y + vrtani + stena - 1).noLine();
}

void kresliKolo(Drawing& art) {
    constexpr double obvod = 38, venec = 9;  // px: a heavy rim keeps it turning
    const kit::Tone t = kit::tone(motor::litina);
    for (const auto& [sirka, barva] : {std::pair{6.5, t.edge}, {4.5, t.lit}})
        art.line(sirka, barva).rays({}, 0, 30, 5, 36);
    art.line(kit::edge, t.edge).fill(stage::mix(t.lit, t.shine, 0.3));
    art.circle(0, 0, obvod).circle(0, 0, obvod - venec).endFill().noLine();
    motor::odlitek(art, motor::ocel, "M0 -7 L-23.5 -5.5 A5.5 5.5 0 0 0 -23.5 5.5 L0 7 Z");
    kit::ball(art, 0, 0, 4, palette::brass);
}

void kresliOjnici(Drawing& art) {
    motor::odlitek(art, motor::ocel,
                   "M0 -5.5 A5.5 5.5 0 0 0 0 5.5 L10 3 H90 L99.85 6.5 A6.5 6.5 0 0 0 99.85 -6.5 "
                   "L90 -3 H10 Z");
    kit::ball(art, 0, 0, 3.2, palette::steel);
    kit::ball(art, ojnice, 0, 4, palette::brass);
}

void kresliOhrev(Drawing& art) {
    constexpr double sirka = 30, vyska = 18;
    kresliNohy(art, -sirka + 3, -3, vyska);
    kit::plate(art, {-sirka + 6, 44, 18, 10}, 3, palette::blueButton);  // a spirit burner
    art.fill(stage::Gradient{.stops = {{0, 0xFF7A1A}, {0.6, 0xFFC23A}, {1, 0xFFF3B8}},
                             .box = {-22, vyska, 14, 26},
                             .turn = 90})
        .path("M-15 46C-24 38 -19 30 -15 17C-11 30 -6 38 -15 46Z")
        .endFill();
    art.line(kit::edge, 0x8E2A12);
    art.fill(stage::Gradient{.stops = {{0, 0xE5482A}, {1, 0xFF8A3A}},
                             .box = {-sirka, -vyska, sirka, 2 * vyska},
                             .turn = 90});
    art.roundRect(-sirka, -vyska, sirka, 2 * vyska, 2).endFill().noLine();
    kit::arrow(art, {-25, 0}, {-3, 0}, palette::card, 4);
}

void kresliChlazeni(Drawing& art) {
    constexpr double sirka = 30, vyska = 18;
    kresliNohy(art, -sirka + 3, -3, vyska);
    kit::plate(art, {-sirka - 2, vyska, sirka + 2, 4}, 1, palette::steel);
    art.line(kit::edge, 0x6FA9C9);
    art.fill(stage::Gradient{.stops = {{0, 0xF4FBFF}, {1, 0xA9D8F2}},
                             .box = {-sirka, -vyska, sirka, 2 * vyska},
                             .turn = 60});
    art.roundRect(-sirka, -vyska, sirka, 2 * vyska, 3).endFill();
    art.line(kit::thin, 0xFFFFFF).polyline({{-27, 12}, {-20, 7}, {-22, -2}}).noLine();
    kit::arrow(art, {-3, 0}, {-25, 0}, palette::halt, 4);
}

}  // namespace mf_carnot
