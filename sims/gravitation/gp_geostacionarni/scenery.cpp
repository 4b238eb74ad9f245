#include "sims/gravitation/gp_geostacionarni/scenery.h"

#include <cmath>

#include "common/art.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace gp_geostacionarni {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

// The Earth as a small ball, seen along the equator.
void malaZeme(Drawing& art, double x, double y, double r) {
    art.line(1.5, palette::softInk).moveTo(x, y - 1.3 * r).lineTo(x, y + 1.3 * r);
    kit::ball(art, x, y, r, palette::water);
    art.line(1, 0xFF0000).moveTo(x - r, y).lineTo(x + r, y).noLine();
}

// An eye that looks to the left.
void oko(Drawing& art, double x, double y) {
    Drawing tvar;
    tvar.line(1.5, palette::ink).fill(palette::card).path("M-14 0Q0 -15 14 0Q0 15 -14 0Z");
    tvar.endFill().noLine().fill(palette::accent).circle(-3, 0, 5.5).endFill();
    tvar.fill(palette::ink).circle(-4.5, 0, 2.5).endFill();
    art.add(tvar, stage::at(x, y));
}

// How much lower than wide the orbit is seen.
double splosteni(const Model& model) { return std::cos(stage::radians(180 - model.zeme.otocenoX)); }

}  // namespace

void nakresliKartu(Drawing& art) {
    kit::solidCard(art, karta, 17);

    // From the ground to far out, and the orbit that takes a day.
    const auto [x, y] = drahaVzdalenosti;
    const double geo = x + geoStred - nejbliz;
    malaZeme(art, x - 34, y, 9);
    art.line(2.5, barvaGeo).moveTo(geo, y + 25).lineTo(geo, y + 35).noLine();
    art.add(stage::outlines("24 h", {.size = 20, .colour = palette::ink}),
            stage::at(geo + 8, y + 25));

    // Where the viewer's eye can be.
    art.line(1.5, palette::rule).moveTo(pohledNa.x, pohledNa.y - pohledZ);
    art.arc(pohledNa.x, pohledNa.y, pohledZ, -90, 90).noLine();
    malaZeme(art, pohledNa.x, pohledNa.y, 20);
    oko(art, sloupecUdaju + 15, karta.y + 30 + 2 * radek);  // before the angle that it is lifted by
}

void nakresliOko(Drawing& art) { oko(art, pohledZ, 0); }

void nakresliPriklad(Drawing& art) {
    kit::solidCard(art, {0, 0, kartaPrikladu.width, kartaPrikladu.height}, 17);
    struct {
        const char* vzorec;
        double y;
        stage::Colour barva = palette::ink;
    } const radky[] = {{"T = 24 [h]", 18},
                       {"G {M m}/{r^2} = m {4 pi^2}/{T^2} r", 66},
                       {"r ~= [42 000 km]", 122, palette::accent},
                       {"h = r - R ~= [36 000 km]", 160, palette::accent},
                       {"v = {2 pi r}/{T} ~= 3.1 [km/s]", 206, palette::accent}};
    for (const auto& [vzorec, y, barva] : radky)
        art.add(stage::formula(vzorec, 20, barva), stage::at(22, y));
}

void znakPrikladu(Drawing& art) {
    art.line(0.12, palette::card).moveTo(-0.5, 0.08).lineTo(-0.32, -0.02).lineTo(-0.12, 0.42);
    art.lineTo(0.12, -0.42).lineTo(0.52, -0.42).noLine();
}

void nakresliKuzel(Drawing& pen, stage::Point sputnik) {
    pen.clear();
    const double daleko = std::hypot(sputnik.x, sputnik.y);
    if (daleko <= polomerZeme) return;  // before the globe or behind it
    const double smer = std::atan2(sputnik.y, sputnik.x), a = std::acos(polomerZeme / daleko);
    const auto naOkraji = [](double uhel) { return stage::polar(polomerZeme, uhel); };
    pen.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFE680, 0.6}, {1, 0xFFE680, 0.16}},
                        .box = {sputnik.x - daleko, sputnik.y - daleko, 2 * daleko, 2 * daleko}});
    pen.polygon({sputnik, naOkraji(smer - a), naOkraji(smer + a)}).endFill();
}

void nakresliDrahu(Drawing& pen, const Model& model, double pul) {
    pen.clear();
    if (pul == 0) return;
    pen.line(2.5 / model.priblizeni(), model.jeGeostacionarni() ? barvaGeo : 0x9CCBF2, 0.8);
    constexpr int dilku = 180;
    for (int i = 0; i <= dilku; ++i) {
        const double u = stage::radians(270 + pul * (2.0 * i / dilku - 1));
        const double x = model.vzdalenost * std::cos(u),
                     y = model.vzdalenost * splosteni(model) * std::sin(u);
        i == 0 ? pen.moveTo(x, y) : pen.lineTo(x, y);
    }
}

double predZemi(const Model& model) {
    const double k = splosteni(model), zeme = polomerZeme / model.vzdalenost;
    if (std::abs(k) >= zeme) return 0;
    return stage::degrees(std::asin(std::sqrt((zeme * zeme - k * k) / (1 - k * k))));
}

}  // namespace gp_geostacionarni
