#include "sims/gravitation/gp_sourad_geol/scenery.h"

#include "common/art.h"
#include "stage/text.h"

namespace gp_sourad_geol {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Point;

void nakresliNoc(Drawing& art, Point stred, double polomer) {
    constexpr double daleko = 2000;  // px
    art.fill(
        Gradient{.stops = {{0, 0x2A4870}, {1, 0x13223A}}, .box = {0, 0, 784, 500}, .turn = 90});
    art.rect(-daleko, -daleko, 2 * daleko, 2 * daleko).endFill();

    const double zare = 1.1 * polomer;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0.9, 0x9CCBF2, 0.45}, {0.94, 0x9CCBF2, 0.16}, {1, 0x9CCBF2, 0}},
                      .box = {stred.x - zare, stred.y - zare, 2 * zare, 2 * zare}});
    art.circle(stred.x, stred.y, zare).circle(stred.x, stred.y, polomer - 1).endFill();  // a ring
}

void spojnice(Drawing& art, Point stred, double delka, Colour prvni, Colour druhy, Colour cara,
              Colour pismo) {
    constexpr double mezera = 60, kulicka = 5;  // px from the middle, px
    for (const double strana : {-1.0, 1.0}) {
        const double konec = stred.x + strana * delka / 2;
        art.line(1.5, cara)
            .moveTo(stred.x + strana * mezera, stred.y)
            .lineTo(konec, stred.y)
            .noLine();
        kit::ball(art, konec, stred.y, kulicka, strana < 0 ? prvni : druhy);
    }
    art.add(stage::outlines("km", {.size = 15, .colour = pismo}),
            {1, 0, 0, 1, stred.x + 20, stred.y - 9});
}

void draha(Drawing& art, double delka) {
    art.fill(0x6F8CB0).roundRect(0, 0, delka, 6, 3).endFill();
    art.line(2.5, 0x9FB7D3).moveTo(-8, -4).lineTo(-15, 3).lineTo(-8, 10);
    art.moveTo(delka + 8, -4).lineTo(delka + 15, 3).lineTo(delka + 8, 10).noLine();
}

void znakSpendliku(Drawing& art) {
    art.fill(bila)
        .circle(0, -0.28, 0.26)
        .endFill()
        .line(0.12, bila)
        .moveTo(0, -0.1)
        .lineTo(0, 0.55);
}

}  // namespace gp_sourad_geol
