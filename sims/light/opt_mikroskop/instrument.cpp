#include "sims/light/opt_mikroskop/instrument.h"

#include "common/art.h"
#include "sims/light/common/eye.h"
#include "sims/light/opt_mikroskop/ant.h"

namespace opt_mikroskop {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr Colour lak = 0x3D4A58;              // the lacquer of arm and foot
constexpr double tloustka = tloustkaSklicka;  // the stage begins below the slide
constexpr double jemna = 0.16;                // mm: lines that are seen 18 times as large
constexpr double cara = 0.7;                  // mm: the others

// A round part that stands upright, with one soft shine along it.
void valec(Drawing& art, const Rect& r, Colour material, double roh = 1, double sirkaCary = cara) {
    const kit::Tone t = kit::tone(material);
    const Gradient lesk{.stops = {{0, t.shaded},
                                  {0.2, t.lit},
                                  {0.34, t.shine},
                                  {0.5, t.lit},
                                  {1, stage::mix(t.shaded, t.edge, 0.35)}},
                        .box = r};
    art.line(sirkaCary, t.edge).fill(lesk).roundRect(r.x, r.y, r.width, r.height, roh);
    art.endFill().noLine();
}

// A bar through these places, lit along its upper left side.
void tyc(Drawing& art, const char* cesta, double sirka, Colour material) {
    const kit::Tone t = kit::tone(material);
    art.line(sirka, t.edge).path(cesta);
    art.line(sirka - 1.6, t.lit).path(cesta);
    art.line(sirka * 0.22, t.shine, 0.55).path(cesta, -sirka * 0.17, -sirka * 0.1).noLine();
}

}  // namespace

void kresliStojan(Drawing& art) {
    const kit::Tone t = kit::tone(lak);
    art.line(cara, t.edge)
        .fill(Gradient{.stops = {{0, t.shine}, {0.3, t.lit}, {1, t.shaded}},
                       .box = {31, 20, 34, 104}})
        .path("M39 18 L32 124 L66 124 L55 18 Z")
        .endFill();
    art.fill(Gradient{.stops = {{0, stage::mix(t.lit, t.shine, 0.5)}, {0.4, t.lit}, {1, t.shaded}},
                      .box = {-48, 118, 150, 16},
                      .turn = 90})
        .path(
            "M-40 120 L92 120 Q102 120 102 128 L102 134 L78 134 L78 130 L-22 130 L-22 134 L-48 134"
            " L-48 128 Q-48 120 -40 120 Z")
        .endFill()
        .noLine();
    kit::plate(art, {0, 122.5, 30, 5}, 2, palette::brass);
}

void kresliRameno(Drawing& art) {
    // Below the stage: the bar that holds the mirror, the condenser.
    tyc(art, "M45 22 C38 30 30 42 28 56 C26 76 14 82 0 75", 7, lak);
    valec(art, {-11, 7, 22, 9}, palette::brass, 1, jemna);
    valec(art, {-8, 16, 16, 7}, palette::steel, 1, jemna);

    // The stage, with a window for the light under the slide.
    const kit::Tone t = kit::tone(lak);
    const Rect stolek{-48, tloustka, 108, 6};
    art.line(jemna, t.edge)
        .fill(Gradient{
            .stops = {{0, t.shine}, {0.12, t.lit}, {1, t.shaded}}, .box = stolek, .turn = 90})
        .roundRect(stolek.x, stolek.y, stolek.width, stolek.height, 0.8)
        .endFill();
    art.line(jemna, 0x5E93B3)
        .fill(Gradient{.stops = {{0, 0xE8F7FF}, {1, 0x7FA9C2}}, .box = {-5, tloustka, 10, 6}})
        .path("M-5 1.1 C-3 0.9 3 0.9 5 1.1 L5 7.1 L-5 7.1 Z")
        .endFill()
        .noLine();

    // The arm, from the stage around to the tube.
    tyc(art, "M47 20 C84 8 92 -50 72 -84 C66 -96 56 -106 40 -106", 17, lak);
    valec(art, {11, -120, 30, 28}, lak, 4);
    kit::ball(art, kloub.x, kloub.y, 11, palette::brass);
    art.line(1.4, kit::tone(palette::brass).edge)
        .moveTo(kloub.x - 5, kloub.y + 4)
        .lineTo(kloub.x + 5, kloub.y - 4)
        .noLine();
}

// Springs that press on the slide, each on its own post.
void kresliSvorky(Drawing& art) {
    const kit::Tone ocel = kit::tone(palette::steel);
    for (const double strana : {-1.0, 1.0}) {
        const double sloupek = strana * 25, dotek = strana * 14.5;
        valec(art, {sloupek - 1.2, -3, 2.4, 4.4}, palette::brass, 0.4, jemna);
        for (const auto& [sirka, barva] : {std::pair{0.95, ocel.edge}, {0.68, ocel.lit}}) {
            art.line(sirka, barva).moveTo(sloupek + strana * 1.5, -2.4);
            art.lineTo(sloupek - strana * 2, -2.4);
            art.cubicTo(sloupek - strana * 5, -2.4, dotek + strana * 3.5, -0.5,
                        dotek + strana * 0.8, -0.5);
            art.curveTo(dotek, -0.5, dotek - strana * 0.9, -1.3).noLine();
        }
        kit::ball(art, sloupek, -3, 1.5, palette::brass);
    }
}

void kresliTubus(Drawing& art) {
    valec(art, {-11, revolver - 118, 22, 114}, palette::brass);
    art.line(0.5, kit::tone(palette::brass).edge, 0.8);  // the rack on which the screw rolls
    for (double y = revolver - 86; y < revolver - 22; y += 2.4) art.moveTo(8.6, y).lineTo(11, y);
    art.noLine();
    valec(art, {-12.5, revolver - 8, 25, 6}, palette::steel);
    valec(art, {-12.5, revolver - 121, 25, 5}, palette::steel);
    valec(art, {-8.5, konecTubusu + 4, 17, revolver - 121 - konecTubusu - 4}, lak);
    valec(art, {-11, konecTubusu, 22, 5}, lak, 2);
}

void kresliRevolver(Drawing& art) {
    const kit::Tone t = kit::tone(palette::steel);
    art.line(cara, t.edge)
        .fill(Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                       .box = {-20, -4, 40, 14}})
        .path("M-11 -4 L11 -4 L19 5 Q20 9 14 9 L-14 9 Q-20 9 -19 5 Z")
        .endFill()
        .noLine();
}

void kresliObjektiv(Drawing& art, int kolikaty) {
    constexpr double delky[] = {35, 27, 20};
    constexpr Colour prouzky[] = {0x2F6FD0, 0xE9BE2E, 0xD2453B};
    const double d = delky[kolikaty - 1], kuzel = 0.3 * d;
    valec(art, {-6, 0, 12, d - kuzel}, palette::brass, 0.6, 0.4);
    art.fill(prouzky[kolikaty - 1]).rect(-6, 0.45 * d, 12, 2.2).endFill();
    const kit::Tone t = kit::tone(palette::steel);
    art.line(jemna, t.edge)
        .fill(Gradient{.stops = {{0, t.shaded}, {0.33, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                       .box = {-5, 0, 10, 1}})
        .polygon({{-5, d - kuzel}, {5, d - kuzel}, {2.6, d - 0.5}, {-2.6, d - 0.5}})
        .endFill();
    art.fill(0xBFE3F3).moveTo(-2, d - 0.5).curveTo(0, d + 0.6, 2, d - 0.5).endFill().noLine();
}

void kresliZrcatko(Drawing& art) {
    kit::plate(art, {-16, 0, 32, 3.4}, 1.5, palette::brass);
    art.line(0.5, 0x5E93B3).fill(0xE2F4FD).rect(-14.5, -1.4, 29, 1.8).endFill().noLine();
    kit::ball(art, 0, 2, 2.4, palette::brass);
}

void kresliSroub(Drawing& art, double r) {
    kit::ball(art, 0, 0, r, palette::brass);
    const kit::Tone t = kit::tone(palette::brass);
    art.line(0.7, t.edge, 0.8);  // grooves: one sees it turn
    for (int i = 0; i < 18; ++i) {
        const double a = stage::radians(20 * i);
        art.moveTo(stage::polar(0.84 * r, a));
        art.lineTo(stage::polar(0.98 * r, a));
    }
    art.noLine().fill(t.edge).circle(0, -0.55 * r, 0.12 * r).endFill();
}

void kresliChodPaprsku(Drawing& art, double delka) {
    constexpr double pul = 5, rOka = 17;
    constexpr double oko = konecTubusu - 14;  // the y of its pupil
    const double y = zrcatko.y;
    // The mirror stands at 45 degrees: light that comes level from the left goes up.
    const std::vector<Point> vlevo{{-delka, y - pul},  {pul, y - pul},  {1.4, 0},
                                   {2, revolver + 38}, {4.5, revolver}, {3.5, konecTubusu + 6},
                                   {1.8, oko}};
    const std::vector<Point> vpravo{
        {-1.8, oko}, {-3.5, konecTubusu + 6}, {-4.5, revolver}, {-2, revolver + 38},
        {-1.4, 0},   {-pul, y + pul},         {-delka, y + pul}};
    std::vector<Point> svetlo = vlevo;
    svetlo.insert(svetlo.end(), vpravo.begin(), vpravo.end());
    art.fill(0xFFF04A, 0.6).polygon(svetlo).endFill();
    art.line(1, 0xFF9900).polyline(vlevo).polyline(vpravo).noLine();

    Drawing hlava;  // it looks down
    kit::wholeEye(hlava, rOka, 0.2);
    art.add(hlava, {0, -1, 1, 0, 0, oko + kit::eyeLensX * rOka});
}

void kresliSlunce(Drawing& art, double r) {
    const double zare = 2.6 * r;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0.31, 0xFFE88A, 0.95}, {0.58, 0xFFE680, 0.4}, {1, 0xFFF3B0, 0}},
                      .box = {-zare, -zare, 2 * zare, 2 * zare}});
    art.circle(0, 0, zare).endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFBE0}, {0.6, 0xFFE071}, {1, 0xFFB638}},
                      .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r).endFill();
}

}  // namespace opt_mikroskop
