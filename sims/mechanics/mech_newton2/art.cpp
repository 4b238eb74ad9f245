#include "sims/mechanics/mech_newton2/art.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mech_newton2::art {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

constexpr double hranaStolu = 572;  // px: the table's right end
constexpr double deskaVyska = 22;
constexpr double horizont = 596;  // px: where the wall meets the floor
constexpr double metr = konec - start;
constexpr Colour podlahaBarva = 0xD9DEE4, lak = 0xE3E9EF;
constexpr double jamaX = kladka.x + polomerKladky, jamaSirka = 22, jamaVyska = 7;

void celo(Drawing& art, const stage::Rect& r) {  // of a drawer or a door, with its handle
    const kit::Tone t = kit::tone(lak);
    art.line(1, mix(t.lit, t.edge, 0.28))
        .fill(Gradient{.stops = {{0, 0xF1F4F8}, {1, lak}}, .box = r, .turn = 90});
    art.roundRect(r.x, r.y, r.width, r.height, 5).endFill().noLine();
    art.fill(mix(t.lit, t.edge, 0.45))
        .roundRect(r.x + r.width / 2 - 19, r.y + 10, 38, 5, 2.5)
        .endFill();
}

void banka(Drawing& art, double x, double dno, double height, Colour obsah) {  // a flask half full
    const double r = height * 0.36, hrdlo = height * 0.11, ramena = dno - height * 0.55;
    const double hladina = dno - height * 0.26, pulHladiny = r - (r - hrdlo) * 0.26 / 0.55;
    art.fill(obsah, 0.8)
        .polygon({{x - r, dno}, {x - pulHladiny, hladina}, {x + pulHladiny, hladina}, {x + r, dno}})
        .endFill();
    art.line(kit::edge, kit::tone(palette::glass).edge).fill(palette::glass, 0.35);
    art.polygon({{x - r, dno},
                 {x - hrdlo, ramena},
                 {x - hrdlo, dno - height},
                 {x + hrdlo, dno - height},
                 {x + hrdlo, ramena},
                 {x + r, dno}})
        .endFill()
        .noLine();
}

// A glazed cupboard with what a laboratory keeps.
void vitrina(Drawing& art, const stage::Rect& r) {
    constexpr double ram = 10;  // px
    const stage::Rect sklo{r.x + ram, r.y + ram, r.width - 2 * ram, r.height - 2 * ram};
    const double police = r.y + r.height / 2, dno = sklo.y + sklo.height;
    art.line(1, mix(lak, palette::ink, 0.25))
        .fill(0xF1F4F8)
        .roundRect(r.x, r.y, r.width, r.height, 5)
        .endFill();
    art.fill(0xCDD8E2).rect(sklo.x, sklo.y, sklo.width, sklo.height).endFill().noLine();
    art.fill(mix(palette::wood, 0xFFFFFF, 0.3)).rect(sklo.x, police, sklo.width, 7).endFill();

    const struct { double x, size; } zavazi[] = {{32, 16}, {66, 24}, {112, 34}, {170, 46}};
    for (const auto& [x, size] : zavazi)
        kit::weight(art, sklo.x + x, police - 1.47 * size, size, palette::brass);
    banka(art, sklo.x + 256, police, 84, 0x6DB7E3);
    banka(art, sklo.x + 332, police, 62, 0xE8967A);
    const struct {
        double x, radius;
        Colour barva;
    } koule[] = {{52, 30, palette::halt}, {108, 22, palette::accent}, {149, 15, palette::go}};
    for (const auto& [x, radius, barva] : koule)
        kit::ball(art, sklo.x + x, dno - radius, radius, barva);
    Drawing pruzina;
    kit::spring(pruzina, 110, 28, 11, 2);
    art.add(pruzina, {0, 1, 1, 0, sklo.x + 176, dno - 15});
    kit::pulley(art, sklo.x + 336, dno - 32, 32);

    art.fill(0xFFFFFF, 0.42).rect(sklo.x, sklo.y, sklo.width, sklo.height).endFill();
    for (const double odlesk : {60.0, 110.0}) {
        const double sirkaOdlesku = odlesk > 100 ? 14 : 34, sikmo = 90,
                     od = sklo.x + odlesk + sikmo;
        art.fill(0xFFFFFF, 0.22)
            .polygon({{od, sklo.y},
                      {od + sirkaOdlesku, sklo.y},
                      {od + sirkaOdlesku - sikmo, dno},
                      {od - sikmo, dno}})
            .endFill();
    }
}

}  // namespace

void mistnost(Drawing& art) {
    constexpr double x = -kit::beyond, delka = sirka + 2 * kit::beyond;
    art
        .fill(Gradient{
            .stops = {{0, 0xEAF1F7}, {1, 0xF6F8FB}}, .box = {0, 0, sirka, horizont}, .turn = 90})
        .rect(x, x, delka, horizont - x)
        .endFill();
    art.fill(Gradient{.stops = {{0, 0xC9D0D8}, {1, podlahaBarva}},
                      .box = {0, horizont, sirka, vyska - horizont},
                      .turn = 90})
        .rect(x, horizont, delka, vyska)
        .endFill();
    art.fill(0xFFFFFF, 0.75).rect(x, horizont - 10, delka, 10).endFill();
}

void laborator(Drawing& art) {
    // The bench
    art.fill(palette::ink, 0.12).ellipse(284, 612, 300, 12).endFill();
    art.fill(0xAEB8C3).rect(22, 590, 526, 20).endFill();
    art.line(kit::edge, kit::tone(lak).edge, 0.5)
        .fill(lak)
        .rect(10, stul + deskaVyska, 550, 464)
        .endFill()
        .noLine();
    art.fill(palette::ink, 0.1).rect(10, stul + deskaVyska, 550, 7).endFill();
    for (int i = 0; i < 3; ++i) celo(art, {18, 186.0 + 137 * i, 122, 132});
    vitrina(art, {146, 186, 406, 258});

    // The cart's way: a metre in tenths
    const double mericiPas = stul + deskaVyska + 8;
    art.line(kit::thin, palette::rule)
        .fill(0xFFFDF2)
        .roundRect(start - 22, mericiPas, metr + 32, 32, 4)
        .endFill();
    art.line(kit::edge, palette::ink);
    for (int i = 0; i <= 20; ++i) {
        const double x = start + metr * i / 20;
        art.moveTo(x, mericiPas).lineTo(x, mericiPas + (i % 10 == 0 ? 13 : i % 2 == 0 ? 9 : 5));
    }
    art.noLine();
    const struct {
        double x;
        const char* text;
    } cisla[] = {{start, "0 [m]"}, {start + metr / 2, "0.5 [m]"}, {konec - 6, "1 [m]"}};
    for (const auto& [x, text] : cisla)
        art.add(stage::formula(text, 15, palette::ink),
                stage::at(x - stage::formulaWidth(text, 15) / 2, mericiPas + 13));

    // The hole in the floor
    art.line(kit::edge, 0x8793A0)
        .fill(0x39434E)
        .ellipse(jamaX, podlaha, jamaSirka, jamaVyska)
        .endFill()
        .noLine();
}

void okrajJamy(Drawing& art) {
    art.fill(podlahaBarva).moveTo(jamaX - 30, podlaha).lineTo(jamaX - jamaSirka, podlaha);
    for (int i = 1; i <= 12; ++i) {
        const double a = stage::pi * (1 - i / 12.0);
        art.lineTo(jamaX + jamaSirka * std::cos(a), podlaha + jamaVyska * std::sin(a));
    }
    art.lineTo(jamaX + 30, podlaha).lineTo(jamaX + 30, vyska).lineTo(jamaX - 30, vyska).endFill();
}

void deska(Drawing& art) {
    kit::plate(art, {2, 0, hranaStolu - 2, deskaVyska}, 3, palette::wood);
    art.line(kit::thin, kit::tone(palette::wood).shaded, 0.6);
    for (const double y : {9.0, 15.0})
        art.moveTo(12, y).curveTo(180, y + 3, 300, y).curveTo(420, y - 3, 560, y + 1);
    art.noLine();
}

void drsnost(Drawing& art) {
    art.fill(0x4A3526).roundRect(2, 0, hranaStolu - 2, deskaVyska, 3).endFill();
    art.line(1.5, 0x2B1D13);
    for (double x = 6; x < hranaStolu - 4; x += 6) art.moveTo(x, 1).lineTo(x + 3, 5);
    art.noLine();
}

void pisek(Drawing& art, bool hluboky) {
    const Colour barva = hluboky ? 0x9C6B2E : 0xEACB8B;
    art.fill(barva)
        .moveTo(6, 6)
        .curveTo(8, 0, 16, 0)
        .lineTo(hranaStolu - 16, 0)
        .curveTo(hranaStolu - 6, 0, hranaStolu - 4, 6);
    art.lineTo(hranaStolu - 4, 12).lineTo(6, 12).endFill();
    if (hluboky) return;
    art.fill(0xC79A55);
    for (int i = 0; i < 90; ++i) art.circle(14 + 6.05 * i, 3 + (i * 7 % 5) * 1.6, 0.8);
    art.endFill();
}

void vozik(Drawing& art) {
    constexpr double delka = 118, stena = 4;  // px: between the end walls, their thickness
    const kit::Tone kov = kit::tone(0x4F8FD0), sklo = kit::tone(palette::glass);
    art.fill(sklo.lit, 0.45).rect(-delka, plosina - 16, delka, 16).endFill();  // the far side
    art.line(kit::thin, sklo.edge, 0.6)
        .moveTo(-delka, plosina - 16)
        .lineTo(0, plosina - 16)
        .noLine();
    const Gradient svetlo{.stops = {{0, kov.shine}, {0.3, kov.lit}, {1, kov.shaded}},
                          .box = {0, plosina, 1, 20},
                          .turn = 90};
    art.line(kit::edge, kov.edge)
        .fill(svetlo)
        .roundRect(-delka - stena, plosina, delka + 2 * stena, -4 - plosina, 3)
        .endFill();
    for (const double x : {-delka - stena, 0.0})
        art.fill(kov.lit).roundRect(x, plosina - 30, stena, 32, 1.5).endFill();
    art.noLine();
    kit::ball(art, 2, -12, 2.6, palette::brass);  // the string's eye
}

void piskuKol(Drawing& art) {
    art.fill(0xEACB8B);
    for (int i = 0; i < 5; ++i) art.ellipse(-13 - 23.5 * i, 0.5, 10, 2.6);
    art.endFill();
}

void kolo(Drawing& art, int frame) {
    const kit::Tone guma = kit::tone(palette::rubber), kov = kit::tone(palette::steel);
    art.line(kit::thin, guma.edge).fill(guma.lit).circle(0, 0, sirkaKola).endFill().noLine();
    art.fill(frame == 2 ? mix(kov.lit, guma.lit, 0.35) : kov.shine)
        .circle(0, 0, sirkaKola - 2.2)
        .endFill();
    if (frame == 2)
        art.line(0.8, kov.shine, 0.8).circle(0, 0, 3).noLine();
    else
        art.line(1.5, guma.edge)
            .moveTo(-4.6, 0)
            .lineTo(4.6, 0)
            .moveTo(0, -4.6)
            .lineTo(0, 4.6)
            .noLine();
    art.fill(guma.edge).circle(0, 0, 1.4).endFill();
}

void zarazka(Drawing& art, int frame) {
    const double y = frame == 2 ? 4 : 0;
    const kit::Tone guma = kit::tone(palette::halt);
    kit::plate(art, {9, -26, 8, 26}, 2, palette::steel);
    art.line(kit::edge, guma.edge).fill(guma.lit).roundRect(4, -23 + y, 6, 8, 2).endFill().noLine();
}

void cep(Drawing& art) {
    const double stred = hranaStolu - kladka.x;  // the table's edge, seen from the axle
    kit::plate(art, {stred - 16, -8 + deskaVyska, 20, 7}, 2, palette::steel);
    kit::plate(art, {stred - 2, -12, 7, 34}, 2, palette::steel);
    kit::plate(art, {stred + 2, -4, -stred + 3, 8}, 3, palette::steel);
}

void spodek(Drawing& art) { kit::plate(art, {-15, 0, 30, 5}, 2, palette::steel); }

void zavazi(Drawing& art, int frame) {
    const kit::Tone t = kit::tone(frame == 1 ? palette::brass : palette::rule);
    const Gradient svetlo{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                          .box = {-10, -10, 20, 10}};
    art.line(kit::thin, t.edge).fill(svetlo).roundRect(-10, -10, 20, 10, 1.5).endFill().noLine();
    art.fill(0, 0).rect(-14, -14, 28, 18).endFill();  // fingers are wider than blocks
}

void stopka(Drawing& art) {
    std::vector<stage::Point> rohy, vnitrni;
    for (int i = 0; i < 8; ++i) {
        const double a = stage::radians(22.5 + 45 * i);
        rohy.push_back({34 * std::cos(a), 34 * std::sin(a)});
        vnitrni.push_back({30 * std::cos(a), 30 * std::sin(a)});
    }
    art.fill(palette::card).line(1, palette::rule).polygon(rohy).endFill().noLine();
    art.fill(palette::halt).polygon(vnitrni).endFill();
    const stage::TextFormat pismo{.size = 19, .colour = palette::card, .bold = true};
    const stage::TextSize napis = stage::measure("STOP", pismo);
    art.add(stage::outlines("STOP", pismo), stage::at(-napis.width / 2, -napis.height / 2));
}

}  // namespace mech_newton2::art
