#include "sims/thermodynamics/mf_wankel/engine.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/mf_wankel/model.h"

namespace mf_wankel {

using namespace kit::engine;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double svetlost = 17;                  // px: half the pipes' width inside
constexpr double tloustka = 36;                  // px: the housing's wall
constexpr double pripojeni = delkaPotrubi - 42;  // px: along a pipe to its flange on the housing

std::vector<Point> obrysSkrine(double dal, double od = 0, double po = 360) {
    std::vector<Point> obrys;
    for (double uhel = od; uhel <= po; uhel += 3) obrys.push_back(stena(uhel, dal));
    return obrys;
}

// A channel through the left wall, open to the chambers: its outer end, its axis, half its width.
std::vector<Point> kanal(double x, double y, double pul) {
    std::vector<Point> obrys{{x, y - pul}, {x, y + pul}};
    for (double uhel = 45; uhel <= 135; uhel += 0.25) {
        const Point p = stena(uhel, -0.7);  // over the edge's line
        if (std::abs(p.y - y) <= pul) obrys.push_back(p);
    }
    return obrys;
}

// Cooling water in the wall.
void kresliVodu(Drawing& art, double od, double po) {
    const auto stred = obrysSkrine(tloustka / 2, od, po);
    art.line(15, kit::tone(litina).edge).polyline(stred);
    art.line(13, palette::water).polyline(stred);
    art.line(3, kit::tone(palette::water).shine, 0.7).polyline(stred).noLine();
}

// A flank: it bulges almost to the housing's waist, with a hollow where the gas burns.
double bok(double x) {
    // px above the line from corner to corner.
    constexpr double vydut = hrot / 2 - 2 * vystrednost - 1;
    constexpr double pulka = hrot * 0.866, hloubka = 17, sirka = 66;
    const double k = x / pulka;
    return hrot / 2 + vydut * (1 - k * k) - hloubka * stage::smooth(std::abs(x), sirka, sirka - 16);
}

std::vector<Point> obrysRotoru() {
    std::vector<Point> obrys;
    for (const double otoceni : {60.0, 180.0, 300.0}) {
        const double u = stage::radians(otoceni);
        for (double x = 147; x >= -147; x -= 3) obrys.push_back(stage::turned({x, bok(x)}, u));
    }
    return obrys;
}

}  // namespace

void kresliVnitrek(Drawing& art) { art.fill(plyn).polygon(obrysSkrine(2)).endFill(); }

void kresliOtvor(Drawing& art) {
    art.fill(0).rect(-400, -400, 800, 800).polygon(obrysSkrine(4)).endFill();
}

void kresliSkrin(Drawing& art) {
    const kit::Tone t = kit::tone(litina);
    art.fill(palette::ink, 0.12).ellipse(0, 264, 150, 6).endFill();  // its shadow on the ground
    odlitek(art, litina, "M-84 200 L-126 262 H126 L84 200 Z");
    art.line(kit::edge, t.edge);
    art.fill(
        stage::Gradient{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {1, mix(t.lit, t.shaded, 0.7)}},
                        .box = {-190, -240, 380, 480},
                        .turn = 50});
    art.polygon(obrysSkrine(0)).polygon(obrysSkrine(tloustka)).endFill().noLine();
    for (const double od : {144.0, 196.0, 286.0, 338.0}) kresliVodu(art, od, od + 40);
    // The spark plug's bore, open to the chamber.
    Drawing otvor;
    otvor.fill(plyn).polygon(kanal(stena(90).x - 13, 0, 9)).endFill();
    art.add(otvor, {-1, 0, 0, 1, 0, 0});
}

void kresliPotrubi(Drawing& art, double y) {
    const double x = stena(90).x - delkaPotrubi;
    Drawing vnitrek;
    vnitrek.fill(plyn).polygon(kanal(x - 20, y, svetlost)).endFill();
    art.add(vnitrek, stage::at(-x, -y));
    for (const double okraj : {-svetlost - 5, svetlost}) {
        valec(art, hlinik, {-20, okraj, pripojeni + 20, 5}, 0, lezici);
        valec(art, litina, {pripojeni - 4, okraj < 0 ? okraj - 8 : okraj, 13, 13}, 2, lezici);
    }
}

void kresliPrislusenstvi(Drawing& art) {
    const double kraj = stena(90).x - delkaPotrubi;  // the pipes' outer ends
    umisti(art, kresliTlumic, {kraj - 36, vyfukY});
    umisti(art, kresliFiltr, {kraj - 28, saniY});
    umisti(art, kresliKarburator, {kraj + 62, saniY});
    art.line(3.5, pryz)
        .moveTo(345, 16)
        .cubicTo(420, 16, 385, -150, 420, -320)
        .lineTo(490, -660)
        .noLine();  // the lead
}

void kresliRotor(Drawing& art) {
    const kit::Tone t = kit::tone(hlinik);
    const auto obrys = obrysRotoru();
    art.line(kit::edge, t.edge).fill(mix(t.lit, t.shine, 0.2)).polygon(obrys).endFill();
    art.line(kit::thin, t.edge, 0.35);
    Drawing vnitrni;
    vnitrni.line(kit::thin, t.edge, 0.45).polygon(obrys);
    art.add(vnitrni, {0.93, 0, 0, 0.93, 0, 0});
    art.noLine();
    for (const double uhel :
         {0.0, 120.0, 240.0}) {  // lightened corners, and the seals at their tips
        const double u = stage::radians(uhel), s = std::sin(u), c = std::cos(u);
        art.fill(t.shaded).circle(-122 * s, 122 * c, 11).endFill();
        art.line(4, t.edge).moveTo(-160 * s, 160 * c).lineTo(-hrot * s, hrot * c).noLine();
    }
}

void kresliVenec(Drawing& art) {
    const kit::Tone t = kit::tone(bronz);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.35));
    art.circle(0, 0, R + 10).polygon(ozubeni(42, R + 0.5, 0.5)).endFill().noLine();
}

void kresliHridel(Drawing& art) {
    const kit::Tone t = kit::tone(palette::accent);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.25));
    art.circle(0, vystrednost, R + 6).endFill();  // the disc
    art.fill(kit::tone(ocel).lit).circle(0, 0, 27).endFill();
    art.fill(t.edge).rect(-4, 15, 8, 12).endFill().noLine();  // the shaft's key
}

void kresliKolecko(Drawing& art) {
    const kit::Tone t = kit::tone(bronz);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.35));
    art.polygon(ozubeni(28, r)).circle(0, 0, 36).endFill().noLine();
}

void kresliPoloviny(Drawing& art, stage::Colour nahore, stage::Colour dole, double alpha) {
    art.fill(nahore, alpha).rect(-190, -260, 190, 260).endFill();
    art.fill(dole, alpha).rect(-190, 0, 190, 260).endFill();
}

void kresliVysec(Drawing& art, stage::Colour barva, double alpha) {
    art.fill(barva, alpha)
        .polygon({{0, 0}, {182, 105}, {110, 238}, {-110, 238}, {-182, 105}})
        .endFill();
}

}  // namespace mf_wankel
