#include "sims/gravitation/gp_geostacionarni/scenery.h"

#include "common/art.h"
#include "sims/gravitation/gp_geostacionarni/model.h"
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

}  // namespace

void nakresliKarty(Drawing& art) {
    kit::card(art, kartaVzdalenosti);
    kit::card(art, kartaSklonu);
    art.add(stage::formula("[km]/[s]", 28, palette::ink), stage::at(852, 62));

    // From the ground to far out, and the orbit that takes a day.
    const auto [x, y] = drahaVzdalenosti;
    const double geo = x + geoStred - nejbliz;
    malaZeme(art, x - 26, y + 3, 12);
    art.line(2.5, barvaGeo).moveTo(geo, y + 22).lineTo(geo, y + 31).noLine();
    art.add(stage::outlines("24 h", {.size = 18, .colour = palette::ink}),
            stage::at(geo - 17, y + 33));

    // Where the viewer's eye can be.
    art.line(1.5, palette::rule).moveTo(pohledNa.x, pohledNa.y - pohledZ);
    art.arc(pohledNa.x, pohledNa.y, pohledZ, -90, 90).noLine();
    malaZeme(art, pohledNa.x, pohledNa.y, 28);
    art.add(stage::outlines("°", {.size = 28, .colour = palette::ink}),
            stage::at(1036, pohledNa.y - 18));
}

void nakresliOko(Drawing& art) {
    Drawing oko;
    oko.line(1.5, palette::ink).fill(palette::card).path("M-14 0Q0 -15 14 0Q0 15 -14 0Z").endFill();
    oko.noLine().fill(palette::accent).circle(-3, 0, 5.5).endFill();
    oko.fill(palette::ink).circle(-4.5, 0, 2.5).endFill();
    art.add(oko, stage::at(pohledZ, 0));
}

void nakresliPriklad(Drawing& art) {
    kit::card(art, {0, 0, kartaPrikladu.width, kartaPrikladu.height});
    struct {
        const char* vzorec;
        double y;
        stage::Colour barva = palette::ink;
    } const radky[] = {{"T = 24 [h]", 18},
                       {"G {M m}/{r^2} = m {4 pi^2}/{T^2} r", 66},
                       {"r ~= [42 000 km]", 122, palette::accent},
                       {"h = r - R ~= [36 000 km]", 160, palette::accent},
                       {"v = {2 pi r}/{T} ~= 3.1 [km]/[s]", 206, palette::accent}};
    for (const auto& [vzorec, y, barva] : radky)
        art.add(stage::formula(vzorec, 20, barva), stage::at(22, y));
}

void znakPrikladu(Drawing& art) {
    art.line(0.12, palette::card).moveTo(-0.5, 0.08).lineTo(-0.32, -0.02).lineTo(-0.12, 0.42);
    art.lineTo(0.12, -0.42).lineTo(0.52, -0.42).noLine();
}

void nakresliDrahu(Drawing& pen, double polomer, double splosteni, int od, bool jeGeostacionarni) {
    pen.clear();
    pen.line(jeGeostacionarni ? 2 : 1.25, jeGeostacionarni ? barvaGeo : 0x9CCBF2, 0.7);
    for (int stupen = od; stupen <= od + 180; stupen += 2) {
        const double u = stage::radians(stupen);
        const double x = polomer * std::cos(u), y = polomer * splosteni * std::sin(u);
        stupen == od ? pen.moveTo(x, y) : pen.lineTo(x, y);
    }
}

}  // namespace gp_geostacionarni
