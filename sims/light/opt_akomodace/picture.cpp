#include "sims/light/opt_akomodace/picture.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace opt_akomodace {

using stage::Drawing;
using stage::Matrix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// One pair of wings, spread upwards from their root at (0, 0).
void kresliKridla(Drawing& art, stage::Colour barva) {
    const kit::Tone t = kit::tone(barva);
    art.line(0.8, 0x2A2320);
    art.fill(t.shaded)  // the hind wing
        .moveTo(0, 0)
        .cubicTo(-4, -10, -13, -14, -15, -9)
        .cubicTo(-16, -4, -12, 1, -8, 2)
        .cubicTo(-5, 3, -2, 2, 0, 0)
        .endFill();
    art.fill(t.lit)  // the fore wing
        .moveTo(0, 0)
        .cubicTo(-5, -8, -9, -17, -3, -18.5)
        .cubicTo(4, -19, 7, -8, 2, 0)
        .endFill();
    art.line(0.5, 0x2A2320, 0.8);  // veins
    art.moveTo(0, 0).curveTo(-3, -9, -4, -16).moveTo(1, 0).curveTo(2, -9, 0, -17);
    art.moveTo(-1, 0).lineTo(-13, -10).moveTo(-1, 0).lineTo(-12, -3).noLine();
    art.fill(0xFFF3D6);
    for (const Point skvrna : {Point{-13, -8}, {-12, -4.5}, {-3.5, -16.5}, {0.5, -16.5}, {3, -12}})
        art.circle(skvrna, 0.9);
    art.endFill();
}

}  // namespace

void kresliMotyla(Drawing& obraz, int obrazek) {
    constexpr double sirka = 36;  // px in which it is drawn here
    Drawing art;
    // How far the wings are up; below 0 they are down.
    constexpr double zdvih[obrazkuMotyla] = {1, 0.75, 0.35, -0.4, -0.3, 0.45};
    const double z = zdvih[obrazek - 1];
    const Point koren{19, 20};
    art.fill(0, 0).rect(0, 0, sirka, 30).endFill();  // all pictures are of one size
    Drawing vzdalena, blizka;
    kresliKridla(vzdalena, 0xC96A1E);
    kresliKridla(blizka, 0xFF9F2E);
    art.add(vzdalena, Matrix{0.92, 0, -0.22, 0.9 * z, koren.x + 2, koren.y - 0.5});
    art.line(0.6, 0x2A2320).fill(0x4A3A33).ellipse(17.5, 20.5, 9, 2.1).endFill();
    art.fill(0x3A2D28).circle(27.5, 19.5, 2.4).endFill();
    art.line(0.6, 0x2A2320).moveTo(28, 18).curveTo(30, 13, 34, 12);
    art.moveTo(28.5, 18.5).curveTo(32, 15, 35, 15.5).noLine();
    art.add(blizka, Matrix{1, 0, 0.12, z, koren.x, koren.y});
    obraz.add(art, {motylW / sirka, 0, 0, motylH / 30, 0, 0});
}

void kresliDivku(Drawing& art, Point oko) {
    const kit::Tone kuze = kit::tone(palette::skin), vlasy = kit::tone(0x7A4A2B);
    const auto tvar = [&](const char* obrys, stage::Colour barva, stage::Colour okraj,
                          double sirka = kit::edge) {
        art.line(sirka, okraj).fill(barva).path(obrys, oko.x, oko.y).endFill().noLine();
    };
    tvar("M110 60 C190 120 340 190 360 700 L-60 700 C-60 320 20 240 40 190 Z", palette::accent,
         kit::tone(palette::accent).edge);
    tvar("M60 -215 C190 -235 300 -140 290 20 C285 120 330 200 270 300 C200 330 130 250 120 150 Z",
         vlasy.shaded, vlasy.edge);  // the hair behind
    tvar("M30 120 L150 60 L190 240 C140 290 60 270 34 230 Z", kuze.shaded, kuze.edge);  // neck
    tvar(
        "M60 -215 C-10 -190 -26 -130 -27 -80 C-28 -58 -36 -48 -34 -36 C-32 -24 -20 -16 -20 -2"
        " C-22 16 -44 34 -56 52 C-60 62 -50 70 -36 70 C-34 76 -40 82 -46 88 C-48 94 -38 98 -36 100"
        " C-42 104 -42 112 -34 116 C-30 130 -38 138 -36 152 C-30 176 0 184 40 176"
        " C90 160 130 120 150 60 L170 -120 Z",
        palette::skin, kuze.edge, 1.5);  // the face
    art.fill(0xE79A86, 0.35).ellipse(oko.x + 22, oko.y + 66, 24, 17).endFill();
    art.fill(0xC9665C)
        .path("M-46 88 C-38 84 -26 88 -16 95 C-26 104 -38 114 -42 107 L-36 100 Z", oko.x, oko.y)
        .endFill();  // lips
    art.line(1.5, kuze.edge)
        .moveTo(oko.x - 38, oko.y + 62)
        .curveTo(oko.x - 30, oko.y + 52, oko.x - 24, oko.y + 62)
        .noLine();
    art.line({.width = 6, .colour = vlasy.shaded, .cap = stage::Cap::round})
        .moveTo(oko.x - 28, oko.y - 40)
        .curveTo(oko.x - 4, oko.y - 54, oko.x + 24, oko.y - 38)
        .noLine();  // the brow
    tvar(
        "M60 -215 C0 -200 -22 -150 -24 -112 C20 -96 70 -84 84 -20 C92 30 96 60 108 92"
        " C140 130 160 190 200 260 C300 240 300 120 290 20 C300 -140 190 -235 60 -215 Z",
        vlasy.lit, vlasy.edge);
    art.line(2, vlasy.shaded, 0.7);  // strands
    for (const double s : {0.0, 1.0, 2.0, 3.0})
        art.moveTo(oko.x + 10 + 30 * s, oko.y - 165 - 8 * s)
            .cubicTo(oko.x + 80 + 35 * s, oko.y - 130, oko.x + 105 + 38 * s, oko.y - 20,
                     oko.x + 130 + 36 * s, oko.y + 150);
    art.noLine();
    tvar("M92 -6 C112 -20 130 -4 124 20 C120 38 108 50 100 40 C94 26 90 10 92 -6 Z", palette::skin,
         kuze.edge);  // the ear
    art.line(1.5, kuze.edge)
        .moveTo(oko.x + 101, oko.y + 4)
        .curveTo(oko.x + 118, oko.y + 2, oko.x + 108, oko.y + 28)
        .noLine();
}

void kresliKvetinu(Drawing& art, Point pata, double vyska, stage::Colour barva) {
    const double r = 0.15 * vyska;
    const Point kvet{pata.x + 0.08 * vyska, pata.y - vyska + r};
    art.line(std::max(1.25, vyska / 32), 0x3F7A34).moveTo(pata);
    art.curveTo(pata.x, pata.y - vyska / 2, kvet.x, kvet.y).noLine();
    for (const double s : {-1.0, 1.0}) {  // its leaves
        const double y = pata.y - (s < 0 ? 0.18 : 0.3) * vyska;
        art.fill(s < 0 ? 0x4F9A45 : 0x5FAE50).moveTo(pata.x, y);
        art.curveTo(pata.x + s * 0.1 * vyska, y - 0.16 * vyska, pata.x + s * 0.3 * vyska,
                    y - 0.16 * vyska);
        art.curveTo(pata.x + s * 0.2 * vyska, y + 0.02 * vyska, pata.x, y).endFill();
    }
    const kit::Tone t = kit::tone(barva);
    for (int i = 0; i < 9; ++i) {
        const double uhel = stage::radians(40.0 * i);
        art.line(vyska / 140, t.edge, 0.5).fill(i % 2 ? t.lit : stage::mix(t.lit, t.shaded, 0.4));
        art.circle(kvet + stage::polar(0.68 * r, uhel), 0.36 * r);
        art.endFill().noLine();
    }
    kit::ball(art, kvet.x, kvet.y, 0.4 * r, 0xF0B429);
}

void kresliLouku(stage::Module& scena, double y) {
    kit::outdoors(scena, y);
    const stage::Colour barvy[] = {0xFFFFFF, 0xF7D54A, 0xE98AB0};
    for (int i = 0; i < 40; ++i) {  // scattered without an order that one sees
        const double x = -600 + 37 * i + 13 * std::sin(2.4 * i);
        const double blizko = std::abs(std::sin(1.7 * i));  // 1: nearer, larger
        kresliKvetinu(scena.backdrop, {x, y + 12 + 22 * blizko}, 14 + 14 * blizko, barvy[i % 3]);
    }
}

}  // namespace opt_akomodace
