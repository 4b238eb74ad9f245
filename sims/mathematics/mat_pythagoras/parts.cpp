#include "sims/mathematics/mat_pythagoras/parts.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mat_pythagoras {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

stage::Colour plocha(stage::Colour barva) { return stage::mix(barva, bila, 0.15); }
stage::Colour hrana(stage::Colour barva) { return stage::mix(barva, palette::ink, 0.55); }

void mnohouhelnik(Drawing& art, const std::vector<Point>& rohy, stage::Colour vypln,
                  stage::Colour obrys) {
    art.line(1, obrys).fill(plocha(vypln)).polygon(rohy).endFill().noLine();
}
void mnohouhelnik(Drawing& art, const std::vector<Point>& rohy, stage::Colour vypln) {
    mnohouhelnik(art, rohy, vypln, hrana(vypln));
}

std::vector<Point> ctverec(double strana, double vpravo, double dolu) {
    const double x = strana * vpravo, y = strana * dolu;
    return {{0, 0}, {x, 0}, {x, y}, {0, y}};
}

Drawing vzorec(const std::string& zapis, double pismo, stage::Colour barva) {
    Drawing art;
    art.addCentred(stage::formula(zapis, pismo, barva), {});
    return art;
}

Item& pridejPopis(Item& kam, const std::string& jmeno, const std::string& zapis, double pismo,
                  stage::Colour barva) {
    Item& popis = kam.add(jmeno);
    popis.art = vzorec(zapis, pismo, barva);
    popis.finger = stage::Finger::through;
    return popis;
}

std::array<Point, 3> mistaPismen(Point A, Point B, Point C, double odC, double odAB) {
    const Point stred = (A + B + C) * (1.0 / 3);
    const auto uStrany = [&](Point p, Point q, double dalka) {
        const Point pul = (p + q) * 0.5;
        const double doStredu = distance(pul, stred);
        return pul + (stred - pul) * (std::min(dalka, 0.8 * doStredu) / doStredu);
    };
    return {uStrany(B, C, odAB), uStrany(A, C, odAB), uStrany(A, B, odC)};
}

void popisStrany(Drawing& art, Point A, Point B, Point C, double pismo, double odStran) {
    constexpr double plochy = 45;  // px: an altitude below which the letters have no room
    if (std::abs(C.y - A.y) < plochy) return;
    const std::array<Point, 3> mista = mistaPismen(A, B, C, odStran, odStran);
    const char* pismena[] = {"a", "b", "c"};
    for (std::size_t i = 0; i < mista.size(); ++i)
        art.add(vzorec(pismena[i], pismo, cerna), stage::at(mista[i]));
}

Item& pridejUchyt(Item& kam, const std::string& jmeno, kit::Ways kudy) {
    Item& uchyt = kam.add(jmeno);
    uchyt.handCursor = true;
    kit::handle(uchyt.art, kudy, {.size = 42, .finger = 46});
    return uchyt;
}

Vrchol::Vrchol(double c, Point uchyt) {
    const double r = c / 2;
    const double smer = stage::pi + std::atan2(uchyt.y, uchyt.x - r);
    fi = stage::degrees(smer);
    C = {r - r * std::cos(smer), -r * std::sin(smer)};
    b = std::hypot(C.x, C.y);
    a = std::sqrt(c * c - b * b);
    alfa = std::asin(a / c);
    beta = stage::pi / 2 - alfa;
    venA = stage::polar(a, -alfa);
    venB = {-b * std::cos(beta), -b * std::sin(beta)};
}

// --- The speed control

namespace {

constexpr double pomerMin = 1, pomerMax = 100;
constexpr double krok = 2.5;                           // how many times as fast, or as slow
constexpr double chuzeOd = 50;                         // slower than this it walks
constexpr double tlacitko = 51, drahaRychlosti = 150;  // px

// A figure seen from the side, 44 px high, its feet at (0, 0).
struct Postava {
    Point hlava;
    const char* koncetiny;  // an outline of its arms and legs
};

void kresliPostavu(Drawing& art, const Postava& p) {
    art.line({.width = 5, .colour = palette::accent}).path(p.koncetiny).noLine();
    art.fill(palette::accent).circle(p.hlava, 5.5).endFill();
}

constexpr Postava chodec{{1, -39}, "M0-30L-1-17L6-9L5 0M-1-17L-6-8L-10-1M0-29L-6-19M0-29L6-22"};
constexpr Postava bezec{
    {8, -38}, "M4-29L-2-16L8-12L5-2M-2-16L-10-10L-17-13M4-28L-7-26L-9-19M4-28L9-20L15-23"};

void kresliMinus(Drawing& art) { art.fill(bila).rect(-0.42, -0.1, 0.84, 0.2).endFill(); }

void kresliPlus(Drawing& art) {
    kresliMinus(art);
    art.fill(bila).rect(-0.1, -0.42, 0.2, 0.32).rect(-0.1, 0.1, 0.2, 0.32).endFill();
}

}  // namespace

Rychlost::Rychlost(Item& dukaz, Point p)
    : karta(dukaz.add("kartaRychlosti")),
      bInterval1(kit::addRoundButton(dukaz, "bInterval1", palette::accent, kresliMinus, p.x + 6,
                                     p.y + 6, tlacitko)),
      bInterval2(kit::addRoundButton(dukaz, "bInterval2", palette::accent, kresliPlus,
                                     p.x + 6 + tlacitko + drahaRychlosti, p.y + 6, tlacitko)),
      MCchodec(dukaz.add("MCchodec")),
      MCbezec(dukaz.add("MCbezec")) {
    kit::card(karta.art, {p.x, p.y, 2 * tlacitko + drahaRychlosti + 12, tlacitko + 12});
    kresliPostavu(MCchodec.art, chodec);
    kresliPostavu(MCbezec.art, bezec);
    const double zeme = p.y + 54;
    MCchodec.moveTo(p.x + 6 + tlacitko + 18, zeme);
    MCbezec.moveTo(p.x + 6 + tlacitko + drahaRychlosti - 24, zeme);
    const double trasa[] = {MCchodec.x, MCbezec.x};
    k = (trasa[1] - trasa[0]) / (pomerMin - pomerMax);
    q = trasa[1] - k * pomerMin;
    bInterval1.onTap =
        bInterval2.onTap = [this](const stage::Touch& t) { tlacitkoKlikRychlost(t.here); };
    nastaveniRychlost();
}

void Rychlost::tlacitkoKlikRychlost(const Item& tlacitko) {
    pomer = tlacitko.name() == "bInterval1" ? pomer * krok : pomer / krok;
    nastaveniRychlost();
}

void Rychlost::nastaveniRychlost() {
    bInterval1.visible = pomer < pomerMax;
    bInterval2.visible = pomer > pomerMin;
    pomer = std::clamp(pomer, pomerMin, pomerMax);
    MCchodec.visible = pomer > chuzeOd;
    MCbezec.visible = !MCchodec.visible;
    MCchodec.x = MCbezec.x = k * pomer + q;
    pomerRychlost = 20 / pomer;
}

}  // namespace mat_pythagoras
