// The machines that hope for water: a wheel with its own pump, a belt of floats, a cup that fills
// itself.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/circles.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// --- The wheel and its pump

constexpr Point kolo{660, 300};
constexpr int korecku = 12;
constexpr double buben = 84, okraj = 116;                 // px: the buckets lie between these radii
constexpr double klika = 42, ojnice = 216, rameno = 180;  // px: of the crank, the rod, the beam
constexpr Point vahadlo{480, 86};
constexpr double valecX = kolo.x - 2 * rameno, valecSirka = 46, valecNahore = 146;
constexpr double hladinaDole = 452;
constexpr double tahlo = 250;  // px from the beam to the pump's piston

void kresliVodniStroj(Drawing& art) {
    const kit::Face kad = kit::beaker({226, 424, 590, stul - 10 - 424}, 8);
    kit::shadow(art, {521, stul}, 590, stin);
    tram(art, {vahadlo.x, stul - 12}, vahadlo, 24);
    tram(art, {kolo.x, stul - 12}, kolo, 24);
    kit::liquid(art, kad, hladinaDole);

    // The pump stands in the water, its spout leads into the trough.
    const stage::Rect valec{valecX - valecSirka / 2, valecNahore, valecSirka, 330};
    art.fill(palette::water, 0.85).rect(valec.x, 172, valec.width, valec.bottom() - 172).endFill();
    art.fill(palette::water);
    art.polygon({{valec.right() - 2, 164}, {654, 174}, {654, 183}, {valec.right() - 2, 183}})
        .endFill();
    tram(art, {valec.right(), 186}, {652, 188}, 9);
    for (const double x : {valec.x - 5, valec.right()}) {
        const bool vlevo = x < valec.x;
        kit::plate(art, {x, valec.y, 5, vlevo ? valec.height : 16}, 1, palette::glass);
        if (!vlevo) kit::plate(art, {x, 190, 5, valec.bottom() - 190}, 1, palette::glass);
    }
    kit::metalWall(art, kad, 9, palette::wood);
    sipkaKolem(art, kolo, 150, 38, 84);
}

void kresliVodniKolo(Drawing& art, double faze) {
    const double otoceni = 360 * faze;

    // The crank moves the beam, the beam the pump.
    const Point cep = naKruhu(kolo, klika, otoceni);
    const Point konec =
        kit::prusecikKruznic(vahadlo.x, vahadlo.y, cep.x, cep.y, rameno, ojnice, true);
    const Point druhy = vahadlo * 2 - konec;
    const Point pist{valecX, druhy.y + tahlo};
    art.line(5, 0x6C7884).moveTo(druhy).lineTo(pist).noLine();
    kit::plate(art, {pist.x - valecSirka / 2 + 1, pist.y, valecSirka - 2, 20}, 3, palette::brass);

    art.line(2, kit::tone(palette::wood).edge, 0.6);
    art.fill(0xEBD3AE).circle(kolo, okraj).endFill().noLine();

    // Water fills each bucket at the top and runs out where it tips.
    for (int i = 0; i < korecku; ++i) {
        const double uhel = std::fmod(otoceni + 360.0 * i / korecku, 360);
        const auto bod = [&](double r, double posun) { return naKruhu(kolo, r, uhel + posun); };
        const kit::Face korecek{bod(buben, -13), bod(buben, 0), bod(buben, 13), bod(okraj, 15),
                                bod(okraj + 3, 2)};
        if (uhel > 12 && uhel < 170) {
            const double obsah = 620 * stage::share(uhel, 12, 34);
            const double prepad = std::max(korecek.front().y, korecek.back().y);
            kit::liquid(art, korecek, std::max(kit::levelOf(korecek, obsah), prepad));
        }
        art.line(5, kit::tone(palette::wood).edge).polyline({korecek[2], korecek[3], korecek[4]});
        art.line(2.4, palette::wood).polyline({korecek[2], korecek[3], korecek[4]}).noLine();
    }
    drevenyKruh(art, kolo, buben, 14, 6, otoceni);
    kit::stream(art, {652, 178}, naKruhu(kolo, 98, 26), 9);
    kit::stream(art, {kolo.x + 88, 392}, {kolo.x + 92, hladinaDole}, 9);

    tram(art, druhy, konec, 16);
    tram(art, cep, konec, 10);
    for (const Point p : {cep, konec, druhy, vahadlo}) kit::ball(art, p.x, p.y, 7, palette::brass);
}

// --- The belt of floats

constexpr Point horni{480, 112}, dolni{480, 394};
constexpr double kladka = 62, drahaPlovaku = 78, plovak = 20;  // px: radii
constexpr int plovaku = 15;
constexpr stage::Rect voda{256, 162, 190, 178};  // inside the tank

static Cara kolemKladek(double polomer) {
    Cara cara{{dolni.x - polomer, dolni.y}};
    pridejOblouk(cara, horni, polomer, -90, 90);
    pridejOblouk(cara, dolni, polomer, 90, 270);
    return cara;
}

void kresliNadrz(Drawing& art) {
    for (const double x : {272.0, 362.0}) {
        kit::shadow(art, {x, stul + 4}, 16, stin);
        tram(art, {x, stul + 3}, {x, voda.bottom()}, 14);
    }
    tram(art, {480, stul - 12}, {480, horni.y}, 26);
    kit::shadow(art, {480, stul + 4}, 160, stin);
    kit::plate(art, {400, stul - 16, 160, 20}, 4, palette::wood);
    kit::liquid(art, kit::beaker(voda, 4), voda.y + 14);
    kit::arrow(art, {620, 190}, {620, 330}, palette::velocity, 9);
}

void kresliPlovaky(Drawing& art, double faze) {
    const Cara remen = kolemKladek(kladka), draha = kolemKladek(drahaPlovaku);
    const double delka = delkaCary(draha);
    constexpr int paprsku = 6;  // one of them passes in a loop, as one float does
    for (const Point p : {horni, dolni})
        drevenyKruh(art, p, kladka - 3, 14, paprsku, 360.0 / paprsku * faze);
    art.line(9, 0x4F3B2C).polyline(remen).noLine();
    for (int i = 0; i < plovaku; ++i) {
        const Point p = naCare(draha, (i + faze) * delka / plovaku);
        kit::ball(art, p.x, p.y, plovak, palette::flame);
    }
    const kit::Face nadrz = kit::beaker(voda, 4);
    art.fill(palette::water, 0.16);
    art.rect(voda.x, voda.y + 14, voda.width, voda.height - 14).endFill();
    kit::glassWall(art, nadrz, 7);
    // The floats come in through lips of rubber.
    kit::plate(art, {dolni.x - drahaPlovaku - 27, voda.bottom() - 2, 54, 13}, 5, palette::rubber);
}

// --- The cup that fills itself

constexpr double hladina = 190;
static const char* const stenyPoharu =
    "M262 140 C262 300 330 350 388 384 L388 420 M412 420 L412 384 C470 350 538 300 538 140";

static Cara trubka() {
    Cara cara{{400, 404}};
    pridejOblouk(cara, {440, 430}, 40, 270, 180);
    pridejOblouk(cara, {616, 430}, 40, 180, 90);
    pridejOblouk(cara, {616, 112}, 40, 90, 0);
    pridejOblouk(cara, {500, 112}, 40, 0, -90);
    return cara;
}

void kresliPohar(Drawing& art) {
    // A ring on a post holds it.
    tram(art, {190, stul - 8}, {190, 236}, 22);
    kit::shadow(art, {330, stul + 4}, 420, stin);
    kit::plate(art, {120, stul - 14, 420, 18}, 4, palette::wood);
    kit::plate(art, {186, 252, 366, 14}, 6, palette::steel);

    const Cara cesta = trubka();
    art.line({.width = 32, .colour = 0x6F9BB5, .cap = stage::Cap::flat}).polyline(cesta);
    art.line({.width = 28, .colour = 0xE3F2F9, .cap = stage::Cap::flat}).polyline(cesta);
    art.line({.width = 21, .colour = palette::water, .cap = stage::Cap::flat})
        .polyline(cesta)
        .noLine();

    art.fill(0xEAF5FB, 0.8).rect(263, 140, 274, hladina - 138).endFill();
    art.fill(stage::Gradient{.stops = {{0, 0xA5D4EF}, {1, palette::water}},
                             .box = {262, hladina, 276, 230},
                             .turn = 90});
    art.path("M267 190 C280 305 338 352 390 386 L390 424 H410 L410 386 C462 352 520 305 533 190 Z")
        .endFill();
    art.line(3, 0x3F7FA8).moveTo(267, hladina).lineTo(533, hladina);
    art.line(8, 0x6F9BB5).path(stenyPoharu).line(4, 0xE3F2F9).path(stenyPoharu).noLine();
    art.line(6, 0xFFFFFF, 0.7).moveTo(290, 215).curveTo(300, 270, 330, 305).noLine();
    kit::arrow(art, {706, 340}, {706, 190}, palette::velocity, 9);
}

void kresliPreliv(Drawing& art, double faze) {
    kit::stream(art, {460, 110}, {460, hladina}, 19);
    const Cara cesta = trubka();
    const double delka = delkaCary(cesta);
    constexpr int bublin = 20, zaSmycku = 2;
    art.fill(0xFFFFFF, 0.85);
    for (int i = 0; i < bublin; ++i) {
        const double s = std::fmod(i + zaSmycku * faze, bublin) / bublin;
        const Point p = naCare(cesta, s * delka);
        art.circle(p.x + 3 * std::sin(5.0 * i), p.y + 3 * std::cos(7.0 * i), 4);
    }
    art.endFill();
    art.line(3, 0xFFFFFF, 0.8);
    for (const double r : {0.0, 0.5}) {  // rings spread from where it falls in
        const double vlna = std::fmod(faze * 2 + r, 1);
        art.ellipse(460, hladina, 14 + 44 * vlna, 3 + 4 * vlna);
    }
    art.noLine();
}

}  // namespace mf_perpetuum_mobile
