#include "sims/gravitation/gp_sourad_geol/scenery.h"

#include "common/art.h"
#include "stage/text.h"

namespace gp_sourad_geol {

using stage::Colour;
using stage::Drawing;
using stage::Point;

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
            stage::at(stred.x + 20, stred.y - 9));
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
