// The machines that hope for weights: hammers, a chain, and rolling balls.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// From 0 to 1 while x runs from one value to another, ever faster, as things fall.
static double pad(double od, double po, double x) {
    const double t = stage::share(x, od, po);
    return t * t;
}

// --- Hammers

constexpr int kladiv = 8;
constexpr double zavesKladiva = 150;  // px from the axle to their hinges
constexpr double rameno = 76;         // px
constexpr double sklopeno = 75;       // degrees: a hammer lies back by as much at most

// How far a hammer lies back, at so many degrees from the top: it falls outward soon after that,
// is held there, hangs down below, and lies on the wheel on its way up.
static double sklopeni(double uhel) {
    uhel = std::fmod(uhel, 360);
    if (uhel < 180) return sklopeno * (1 - pad(50, 84, uhel));
    return std::min(uhel - 180, sklopeno);
}

void kresliStojanKladiv(Drawing& art) {
    stojan(art, stred, 120);
    sipkaKolem(art, stred, 236, -62, -22);
}

void kresliKladiva(Drawing& art, double faze) {
    const double otoceni = faze * 2 * 360 / kladiv;  // two hammers in a loop
    drevenyKruh(art, stred, 162, 24, kladiv, otoceni);
    for (int i = 0; i < kladiv; ++i) {
        const double uhel = otoceni + 360.0 * i / kladiv, smer = uhel - sklopeni(uhel);
        const Point cep = naKruhu(stred, zavesKladiva, uhel), hlava = naKruhu(cep, rameno, smer);
        tram(art, cep, hlava, 10);
        Drawing palice;
        kit::plate(palice, {-26, -15, 52, 30}, 5, palette::steel);
        const double a = stage::radians(smer);
        art.add(palice, stage::turnedAt(hlava, a));
        kit::ball(art, cep.x, cep.y, 6, palette::brass);
    }
}

// --- The chain

constexpr double polomerPerly = 19, roztecPerel = 52;                 // px
constexpr Point vlevo{236, 330}, vrchol{608, 110}, vpravo{708, 330};  // the wedge

// Once around the wedge: down the long slope, through below it, and up the short one.
static Cara drahaRetezu() {
    const auto kolmo = [](Point od, Point kam) {  // degrees, to the right of the way
        const double smer = stage::degrees(std::atan2(kam.y - od.y, kam.x - od.x));
        return smer > 0 ? smer - 180 : smer + 180;
    };
    constexpr double provis = 130;
    const double konec = stage::degrees(std::atan(4 * provis / (vpravo.x - vlevo.x + 30)));
    Cara cara;
    pridejOblouk(cara, vrchol, polomerPerly, kolmo(vpravo, vrchol), kolmo(vrchol, vlevo));
    pridejOblouk(cara, vlevo, polomerPerly, kolmo(vrchol, vlevo), -90 - (90 - konec));
    const Point a = cara.back();
    const Point b{vlevo.x + vpravo.x - a.x, a.y};
    for (int i = 1; i < 40; ++i) {
        const double t = i / 40.0;
        cara.push_back({a.x + (b.x - a.x) * t, a.y + 4 * provis * t * (1 - t)});
    }
    pridejOblouk(cara, vpravo, polomerPerly, 90 + (90 - konec), kolmo(vpravo, vrchol));
    cara.push_back(cara.front());
    return cara;
}

void kresliKlin(Drawing& art) {
    const kit::Tone t = kit::tone(palette::wood);
    tram(art, {495, stul - 12}, {495, 300}, 30);
    kit::shadow(art, {495, stul + 4}, 190, stin);
    kit::plate(art, {400, stul - 16, 190, 20}, 4, palette::wood);
    art.line(kit::strong, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                              .box = {vlevo.x, vrchol.y, vpravo.x - vlevo.x, vlevo.y - vrchol.y},
                              .turn = 60})
        .polygon({vlevo, vrchol, vpravo})
        .endFill()
        .noLine();
    art.line(4, 0x5B6670).polyline(drahaRetezu()).noLine();
    kit::arrow(art, {500, 112}, {352, 200}, palette::velocity, 9);
}

void kresliRetez(Drawing& art, double faze) {
    const Cara draha = drahaRetezu();
    const double delka = delkaCary(draha);
    const int perel = int(std::round(delka / roztecPerel));
    for (int i = 0; i < perel; ++i) {
        const Point p = naCare(draha, (i + faze) * delka / perel);
        kit::ball(art, p.x, p.y, polomerPerly, palette::brass);
    }
}

// --- Balls in grooves

constexpr double polomerKoule = 14, polomerKotouce = 212;  // px

// A groove's ends and the bend between them, from the axle, while it stands at the top.
static std::array<Point, 3> zlabek() {
    return {naKruhu({}, 100, -20), naKruhu({}, 145, 0), naKruhu({}, 186, 20)};
}

void kresliKotouc(Drawing& art) {
    stojan(art, stred, 130);
    drevenyKruh(art, stred, polomerKotouce + 10, 22, 0, 0);
    art.fill(0xE9CBA0).circle(stred, polomerKotouce - 11).endFill();
    kit::ball(art, stred.x, stred.y, 15, palette::brass);
    sipkaKolem(art, stred, 250, -62, -24);
}

void kresliZlabek(Drawing& art) {
    const auto [a, b, c] = zlabek();
    for (const auto& [okraj, barva] : {std::pair{6, 0x5D4128}, {2, 0x8F6A44}}) {
        art.line(2 * polomerKoule + okraj, stage::Colour(barva));
        art.moveTo(a).curveTo(b, c).noLine();
    }
}

void kresliKouli(Drawing& art) { kit::ball(art, 0, 0, polomerKoule, palette::steel); }

Point kouleVeZlabku(double otoceni) {
    const double uhel = std::fmod(otoceni + 360, 360);
    // It rolls once the groove leads down that way.
    const double s = pad(54, 86, uhel) - pad(212, 246, uhel);
    const auto [a, b, c] = zlabek();
    const Point p = a * ((1 - s) * (1 - s)) + b * (2 * s * (1 - s)) + c * (s * s);
    const double sinus = std::sin(stage::radians(uhel)), kosinus = std::cos(stage::radians(uhel));
    return {p.x * kosinus - p.y * sinus, p.x * sinus + p.y * kosinus};
}

}  // namespace mf_perpetuum_mobile
