#include "sims/gravitation/gp_mesic_geol/solar_view.h"

#include <cmath>
#include <utility>

#include "sims/gravitation/common/bodies.h"

namespace gp_mesic_geol {

using stage::Item;

namespace {

constexpr double vzdalenostZemeSoustava = 110, vzdalenostMesicSoustava = 40;  // px
constexpr double meritko = 0.79;        // of the whole view on the scene
constexpr double polomerZeme = 28;      // px
constexpr double den = 86400;           // s
constexpr double rotaceSlunce = 24.96;  // days that the Sun's surface takes for a turn
constexpr double sklonOsy = 23.45;      // degrees
constexpr stage::Colour barvaCar = 0x0000FF, barvaCarDole = 0x999999;  // the near and the far half

}  // namespace

SolarView::SolarView(stage::Item& scene, stage::Point stred)
    : zeme{.polomer = polomerZeme - 1, .otocenoX = sklonOsy, .otocenoZ = 0, .dilek = 10},
      MCsoustava(scene.add("MCsoustava")),
      MCslunce(MCsoustava.add("MCslunce")),
      MCslunce2(MCslunce.add("MCslunce2")),
      MCzeme(MCslunce.add("MCzeme")),
      MCpaprsekZeme(MCzeme.add("MCpaprsekZeme")),
      MCmesic(MCsoustava.add("MCmesic")) {
    MCsoustava.moveTo(stred);
    MCsoustava.setScale(meritko);
    constexpr double polomerSlunce = 36;  // px
    MCsoustava.art.line(1.25, 0x7C97B8, 0.8).circle(0, 0, vzdalenostZemeSoustava).noLine();
    kit::sunDisc(MCsoustava.art, polomerSlunce);
    kit::sunSpots(MCslunce2.art, polomerSlunce);
    Item& drahaMesice = MCslunce.add("drahaMesice");
    drahaMesice.x = vzdalenostZemeSoustava;
    drahaMesice.art.line(1.25, 0x7C97B8, 0.8).circle(0, 0, vzdalenostMesicSoustava).noLine();
    MCzeme.x = vzdalenostZemeSoustava;
    // A globe of glass, so that the far half of its grid shows.
    MCzeme.art.fill(
        stage::Gradient{.stops = {{0, 0xF4FAFF}, {0.44, 0xD8EBFB}, {0.56, 0x9DB6D0}, {1, 0x8CA6C2}},
                        .box = {-polomerZeme, -polomerZeme, 2 * polomerZeme, 2 * polomerZeme}});
    MCzeme.art.circle(0, 0, polomerZeme).endFill();
    kit::litGlobe(MCmesic.art, 8, 0xE9E4D2);
}

// Longitude 0 lies to the left and grows against the clock.
void SolarView::nakresli(double L, double lambda, double cas, kit::Place misto) {
    const double zemeUhel = stage::radians(L), mesicUhel = stage::radians(lambda);
    MCslunce.rotation = 180 - L;
    MCpaprsekZeme.rotation = L;  // all in all always half a turn: the axis keeps its direction
    MCmesic.moveTo(-vzdalenostZemeSoustava * std::cos(zemeUhel) -
                       vzdalenostMesicSoustava * std::cos(mesicUhel),
                   vzdalenostZemeSoustava * std::sin(zemeUhel) +
                       vzdalenostMesicSoustava * std::sin(mesicUhel));
    MCmesic.rotation = stage::degrees(std::atan2(MCmesic.y, MCmesic.x));
    MCslunce2.rotation =
        360 - std::fmod(cas, rotaceSlunce * den) / (240 * rotaceSlunce) - (180 - L);
    nakresliSit(L, cas, misto);
}

void SolarView::nakresliSit(double L, double cas, kit::Place misto) {
    zeme.otocenoZ = 360 - std::fmod(cas, den) / 240;
    const double greenwich = L;
    stage::Drawing& pen = MCpaprsekZeme.pen;
    pen.clear();
    for (const kit::Half pulka : {kit::Half::far, kit::Half::near}) {
        const bool dole = pulka == kit::Half::far;
        const stage::Colour barva = dole ? barvaCarDole : barvaCar;
        const double tloustka = dole ? 0.15 : 0.4;  // px: the far half stays behind
        for (const double sirka : {-60.0, -30.0, 30.0, 60.0})
            zeme.vytvorRovnobezku(sirka, pen, barva, tloustka, pulka);
        for (int delka = 30; delka <= 180; delka += 30) {
            zeme.vytvorPolednik(greenwich + delka, pen, barva, tloustka, pulka);
            if (delka < 180) zeme.vytvorPolednik(greenwich - delka, pen, barva, tloustka, pulka);
        }
    }
    zeme.vytvorRovnobezku(0, pen, 0xFF0000, 0.8);
    zeme.vytvorPolednik(greenwich, pen, 0xFF0000, 0.8);
    zeme.vytvorRovnobezku(misto.sirka, pen, 0xFFFF00, 0.8, kit::Half::far);
    zeme.vytvorPolednik(greenwich + misto.delka, pen, 0xFFFF00, 0.8, kit::Half::far);
    // On the near half the place's lines stand out from the grid by a dark edge.
    for (const auto& [barva, tloustka] : {std::pair{0x3B3500, 2.2}, std::pair{0xFFFF00, 1.2}}) {
        zeme.vytvorRovnobezku(misto.sirka, pen, barva, tloustka, kit::Half::near);
        zeme.vytvorPolednik(greenwich + misto.delka, pen, barva, tloustka, kit::Half::near);
    }
}

}  // namespace gp_mesic_geol
