#include "sims/electricity/elplyn_zarivka/mercury.h"

#include <cmath>
#include <string>

#include "common/art.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace elplyn_zarivka {

using stage::Drawing;
using stage::Point;
using stage::share;

namespace {

constexpr Point atom{150, 47};            // px of the view
constexpr double sklo = 302, vrstva = 8;  // px: the tube's wall, and what coats it inside
constexpr double drahy[] = {16, 25, 36};  // px: of its shells; the last one is free as a rule

Point naDraze(double polomer, double uhel) { return atom + stage::polar(polomer, uhel); }

void elektron(Drawing& art, Point p) {
    Drawing e;
    kit::freeElectron(e, 0, 0);
    art.add(e, {1.2, 0, 0, 1.2, p.x, p.y});
}

void foton(Drawing& art, Point odkud, double stav) {
    art.line(2.5, 0xB884FF);
    for (int i = 0; i <= 36; ++i) {
        const double x = -i;
        const double y = 7 * std::sin(i * stage::pi / 36) * std::sin((i + stav) * 0.7);
        i ? art.lineTo(odkud.x + x, odkud.y + y) : art.moveTo(odkud);
    }
    art.noLine();
    art.fill(0xB884FF).polygon(
        {{odkud.x + 9, odkud.y}, {odkud.x - 2, odkud.y - 5}, {odkud.x - 2, odkud.y + 5}});
    art.endFill();
}

// The tube's glass with its coat, which turns the atom's invisible light into white.
void kresliStenu(Drawing& art, double svit) {
    art.fill(0x8FB3C7, 0.45).rect(sklo, 0, 9, pohled.height).endFill();
    art.fill(stage::mix(0x93A1AE, 0xFFFFFF, svit)).rect(sklo - vrstva, 0, vrstva, pohled.height);
    art.endFill();
    if (svit == 0) return;
    constexpr double r = 46;  // px
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 0.9 * svit}, {1, 0xF2FAFF, 0}},
                             .box = {sklo - r, atom.y - r, 2 * r, 2 * r}});
    art.circle(sklo, atom.y, r).endFill();
}

}  // namespace

void kresliAtom(Drawing& art, const Srazka& s, int stav) {
    const bool vKlidu = stav > s.predani;
    const double celo = atom.x + 30 + 6.5 * (stav - s.pad - 2);  // px: the light's front
    const bool dopadlo = celo > sklo - vrstva - 9;
    kresliStenu(art, dopadlo && !vKlidu ? 1 - share(stav, s.predani - 8, s.predani) : 0);
    art.line(1, 0x6F8598, 0.8);
    for (const double r : drahy) art.circle(atom, r);
    art.noLine();
    kit::ball(art, atom.x, atom.y, 11, 0xE2604F);
    const double sirka = stage::formulaWidth("[Hg]", 12);
    art.add(stage::formula("[Hg]", 12, 0xFFFFFF), stage::at(atom.x - sirka / 2, atom.y - 7.5));
    for (int i = 0; i < 4; ++i) elektron(art, naDraze(drahy[0], 0.09 * stav + i * stage::pi / 2));

    // The outer electron waits where the other one will strike.
    const double uhel = s.shora ? -stage::pi * 0.75 : stage::pi;
    const double nahoru =
        vKlidu ? 0 : share(stav, s.naraz, s.naraz + 6) - share(stav, s.pad, s.pad + 5);
    const double polomer = drahy[1] + (drahy[2] - drahy[1]) * nahoru;
    elektron(art, naDraze(polomer, uhel + 0.02 * (stav > s.naraz && !vKlidu ? stav - s.naraz : 0)));
    if (vKlidu) return;

    const Point misto = naDraze(drahy[1] + 11, uhel), odkud{-10, s.shora ? -8.0 : atom.y};
    const double let = share(stav, 1, s.naraz), odraz = share(stav, s.naraz, s.naraz + 34);
    if (let < 1)
        elektron(art, odkud + (misto - odkud) * let);
    else if (odraz < 1)
        elektron(art, misto + Point{-70, s.shora ? 90.0 : 70.0} * odraz);
    if (stav > s.pad + 2 && !dopadlo) foton(art, {celo, atom.y}, stav);
}

// --- The spectroscope: an instrument whose screen is dark until the lamp burns

namespace {

constexpr stage::Rect spektroskop{384, 240, 244, 150};
constexpr stage::Rect stinitko{396, 252, 220, 90};

double naStinitku(double nm) {
    constexpr double od = 390, po = 710;  // nm
    return stinitko.x + stinitko.width * share(nm, od, po);
}

}  // namespace

void kresliSpektroskop(Drawing& art) {
    constexpr stage::Colour cisla = 0xDCE6EE;
    constexpr double pismo = 14;
    kit::shadow(art, {spektroskop.x + spektroskop.width / 2, spektroskop.bottom()},
                spektroskop.width);
    kit::plate(art, spektroskop, 10, 0x4A5663);
    art.line(1, 0x1B232B).fill(0x0B0F14);
    art.rect(stinitko.x, stinitko.y, stinitko.width, stinitko.height).endFill();
    art.line(1, cisla);
    for (int nm = 400; nm <= 700; nm += 50) {
        const double delka = nm % 100 == 0 ? 6 : 3;
        art.moveTo(naStinitku(nm), stinitko.bottom() + 1)
            .lineTo(naStinitku(nm), stinitko.bottom() + 1 + delka);
    }
    art.noLine();
    for (int nm = 400; nm <= 700; nm += 100) {
        const std::string cislo = std::to_string(nm);
        art.add(stage::formula(cislo, pismo, cisla),
                stage::at(naStinitku(nm) - stage::formulaWidth(cislo, pismo) / 2,
                          stinitko.bottom() + 9));
    }
    const double sirka = stage::formulaWidth("lambda [(nm)]", pismo);
    art.add(stage::formula("lambda [(nm)]", pismo, cisla),
            stage::at(naStinitku(550) - sirka / 2, stinitko.bottom() + 26));
}

// The lines of mercury on the glow of what coats the tube.
void kresliSpektrum(Drawing& art) {
    art.fill(stage::Gradient{.stops = {{0, 0x2A0845, 0.7},
                                       {0.15, 0x2B2BFF, 0.55},
                                       {0.32, 0x00B7D8, 0.45},
                                       {0.5, 0x2FD84A, 0.55},
                                       {0.62, 0xF4E12E, 0.6},
                                       {0.72, 0xFF8A1E, 0.6},
                                       {0.85, 0xE0261B, 0.45},
                                       {1, 0x4A0505, 0.4}},
                             .box = stinitko});
    art.rect(stinitko.x, stinitko.y, stinitko.width, stinitko.height).endFill();
    const struct {
        double nm, sirka;
        stage::Colour barva;
    } cary[] = {{404.7, 2, 0x9A5CFF},
                {435.8, 4, 0x5A6BFF},
                {546.1, 5, 0x6BFF5A},
                {578, 3, 0xFFE94A},
                {611, 4, 0xFF7A2E}};
    for (const auto& c : cary) {
        art.line({.width = c.sirka, .colour = c.barva, .cap = stage::Cap::flat});
        art.moveTo(naStinitku(c.nm), stinitko.y).lineTo(naStinitku(c.nm), stinitko.bottom());
    }
    art.noLine();
}

}  // namespace elplyn_zarivka
