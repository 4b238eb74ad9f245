#include "sims/mechanics/mech_newton2/art.h"

#include "common/arrow.h"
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
constexpr Colour podlahaBarva = 0xD9DEE4, lak = 0x5E83A8;
constexpr double jamaX = kladka.x + polomerKladky, jamaSirka = 22, jamaVyska = 7;

// A metre in tenths, from `x` to the right.
void metrovka(Drawing& art, double x, double y, double vyskaPasu) {
    art.line(kit::thin, 0xC9BE93)
        .fill(0xFFFBE6)
        .roundRect(x - 22, y, metr + 32, vyskaPasu, 4)
        .endFill();
    art.line(kit::edge, palette::ink);
    for (int i = 0; i <= 20; ++i) {
        const double carka = i % 10 == 0 ? 13 : i % 2 == 0 ? 9 : 5;
        art.moveTo(x + metr * i / 20, y).lineTo(x + metr * i / 20, y + carka);
    }
    art.noLine();
}

constexpr double visi = 404;  // px: the load's x in the scheme

// A quantity of the scheme, its middle at (x, y).
void pis(Drawing& art, const char* velicina, double x, double y, Colour barva) {
    constexpr double pismo = 30;  // px
    art.add(stage::formula(velicina, pismo, barva),
            stage::at(x - stage::formulaWidth(velicina, pismo) / 2, y - 0.6 * pismo));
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
    // The bench: plain and open, so that cart and load are what one sees
    constexpr double noha = 26, police = 582, chodidlo = 606;  // px
    art.fill(palette::ink, 0.12).ellipse(284, chodidlo + 3, 300, 10).endFill();
    art.fill(palette::ink, 0.05).rect(40, stul + deskaVyska, 490, police - stul).endFill();
    kit::plate(art, {30, police, 510, 14}, 3, palette::wood);
    for (const double x : {24.0, 520.0}) {
        kit::plate(art, {x, stul + deskaVyska, noha, chodidlo - stul - deskaVyska}, 3, lak);
        art.fill(palette::ink, 0.15).rect(x, stul + deskaVyska, noha, 7).endFill();
    }

    // The board with the scheme hangs from the table.
    art.line(2, palette::softInk);
    for (const double x : {schemaMisto.x + 40, schemaMisto.x + schemaMeritko * tabule.width - 40})
        art.moveTo(x, stul + deskaVyska).lineTo(x, schemaMisto.y);
    art.noLine();

    // The cart's way, and the load's: a metre each
    const double mericiPas = stul + deskaVyska + 8;
    metrovka(art, start, mericiPas, 34);
    const struct {
        double x;
        const char* text;
    } cisla[] = {{start, "0 [m]"}, {start + metr / 2, "0.5 [m]"}, {konec - 9, "1 [m]"}};
    for (const auto& [x, text] : cisla)
        art.add(stage::formula(text, 18, palette::ink),
                stage::at(x - stage::formulaWidth(text, 18) / 2, mericiPas + 12));
    Drawing svisla;
    metrovka(svisla, 0, 0, 40);
    art.add(svisla, {0, 1, -1, 0, jamaX + 20, podlaha - 3 - metr});

    // The hole in the floor
    art.line(kit::edge, 0x8793A0)
        .fill(0x39434E)
        .ellipse(jamaX, podlaha, jamaSirka, jamaVyska)
        .endFill()
        .noLine();
}

void schema(Drawing& art, int frame) {
    constexpr Colour vozik = 0xFF0000, naklad = 0x0000FF;
    constexpr double deska = 122, provaz = 92, r = 18, osaX = visi - r;  // px
    art.line(4, palette::steel).fill(palette::card);
    art.roundRect(0, 0, tabule.width, tabule.height, 8).endFill();

    art.line(3, palette::softInk).moveTo(60, deska).lineTo(osaX - 22, deska);
    art.line(1.5, palette::softInk).moveTo(osaX - 22, deska).lineTo(osaX, provaz + r);
    art.line(2, palette::ink).moveTo(206, provaz).lineTo(osaX, provaz);
    art.arc(osaX, provaz + r, r, -90, 0).lineTo(visi, 158).noLine();
    art.line(2, palette::softInk).fill(palette::card).circle(osaX, provaz + r, r - 2).endFill();
    art.circle(osaX, provaz + r, 2);

    art.line(2, vozik).fill(mix(vozik, palette::card, 0.9)).roundRect(110, 64, 96, 46, 5);
    art.endFill().fill(palette::card).circle(130, 112, 9).circle(186, 112, 9).endFill();
    art.line(2, naklad).fill(mix(naklad, palette::card, 0.9)).roundRect(visi - 32, 158, 64, 40, 5);
    art.endFill().noLine();
    pis(art, "m_1", 158, 84, vozik);
    pis(art, "m_2", visi, 177, naklad);

    kit::arrow(art, {206, provaz}, {262, provaz}, palette::ink, 5);
    pis(art, "F", 240, provaz - 26, palette::ink);
    kit::arrow(art, {visi, 158}, {visi, 158 - 40}, palette::ink, 5);
    pis(art, "F", visi + 24, 134, palette::ink);
    kit::arrow(art, {visi, 198}, {visi, 248}, naklad, 5);
    pis(art, "F_G", visi + 34, 226, naklad);
    if (frame == 2) {
        kit::arrow(art, {110, 104}, {70, 104}, vozik, 5);
        pis(art, "F_t", 84, 80, vozik);
    }
}

void schemaZrychleni(Drawing& art) {
    constexpr Colour zrychleni = 0xFF00FF;
    kit::arrow(art, {128, 40}, {188, 40}, zrychleni, 4);
    pis(art, "a", 112, 36, zrychleni);
    kit::arrow(art, {visi - 52, 158}, {visi - 52, 214}, zrychleni, 4);
    pis(art, "a", visi - 72, 178, zrychleni);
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
    art.fill(sklo.lit, 0.45).rect(-delka, plosina - 18, delka, 18).endFill();  // the far side
    art.line(kit::thin, sklo.edge, 0.6)
        .moveTo(-delka, plosina - 18)
        .lineTo(0, plosina - 18)
        .noLine();
    const Gradient svetlo{.stops = {{0, kov.shine}, {0.3, kov.lit}, {1, kov.shaded}},
                          .box = {0, plosina, 1, -4 - plosina},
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
    art.line(kit::thin, guma.edge).fill(guma.lit).circle(0, 0, polomerKola).endFill().noLine();
    art.fill(frame == 2 ? mix(kov.lit, guma.lit, 0.35) : kov.shine)
        .circle(0, 0, polomerKola - 3)
        .endFill();
    if (frame == 2)
        art.line(0.8, kov.shine, 0.8).circle(0, 0, 4.5).noLine();
    else
        art.line(1.5, guma.edge)
            .moveTo(-6.6, 0)
            .lineTo(6.6, 0)
            .moveTo(0, -6.6)
            .lineTo(0, 6.6)
            .noLine();
    art.fill(guma.edge).circle(0, 0, 2).endFill();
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

void spodek(Drawing& art) { kit::plate(art, {-18, 0, 36, 12}, 3, palette::steel); }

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
        rohy.push_back(stage::polar(34, a));
        vnitrni.push_back(stage::polar(30, a));
    }
    art.fill(palette::card).line(1, palette::rule).polygon(rohy).endFill().noLine();
    art.fill(palette::halt).polygon(vnitrni).endFill();
    const stage::TextFormat pismo{.size = 19, .colour = palette::card, .bold = true};
    const stage::TextSize napis = stage::measure("STOP", pismo);
    art.add(stage::outlines("STOP", pismo), stage::at(-napis.width / 2, -napis.height / 2));
}

}  // namespace mech_newton2::art
