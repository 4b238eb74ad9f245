#include "sims/gravitation/gp_mesic_geol/solar_view.h"

#include <cmath>
#include <utility>

#include "sims/gravitation/common/bodies.h"

namespace gp_mesic_geol {

using stage::Item;

namespace {

constexpr double vzdalenostZemeSoustava = 110,
                 vzdalenostMesicSoustava = 40;  // px: Sun to Earth, Earth to Moon
constexpr double scale = 0.79;                  // of the whole view on the scene
constexpr double polomerZeme = 28;              // px
constexpr double day = 86400;                   // s
constexpr double rotaceSlunce = 24.96;          // days that the Sun's surface takes for a turn
constexpr double axisTilt = 23.45;              // degrees
constexpr stage::Colour barvaCar = 0x0000FF, barvaCarDole = 0x999999;  // the near and the far half

// How far something has turned that takes `period` s for a turn: degrees.
double turnedAt(double cas, double period) { return 360 * std::fmod(cas, period) / period; }

}  // namespace

SolarView::SolarView(stage::Item& scene, stage::Point middle)
    : earth{.radius = polomerZeme - 1, .otocenoX = axisTilt, .otocenoZ = 0, .step = 10},
      MCsoustava(scene.add("MCsoustava")),
      MCslunce(MCsoustava.add("MCslunce")),
      MCslunce2(MCslunce.add("MCslunce2")),
      MCzeme(MCslunce.add("MCzeme")),
      MCpaprsekZeme(MCzeme.add("MCpaprsekZeme")),
      MCmesic(MCsoustava.add("MCmesic")) {
    MCsoustava.moveTo(middle);
    MCsoustava.setScale(scale);
    constexpr double sunRadius = 36;  // px
    MCsoustava.art.line(1.25, 0x7C97B8, 0.8).circle(0, 0, vzdalenostZemeSoustava).noLine();
    kit::sunDisc(MCsoustava.art, sunRadius);
    kit::sunSpots(MCslunce2.art, sunRadius);
    Item& moonOrbit = MCslunce.add("moonOrbit");
    moonOrbit.x = vzdalenostZemeSoustava;
    moonOrbit.art.line(1.25, 0x7C97B8, 0.8).circle(0, 0, vzdalenostMesicSoustava).noLine();
    MCzeme.x = vzdalenostZemeSoustava;
    // A globe of glass, so that the far half of its grid shows.
    MCzeme.art.fill(
        stage::Gradient{.stops = {{0, 0xF4FAFF}, {0.44, 0xD8EBFB}, {0.56, 0x9DB6D0}, {1, 0x8CA6C2}},
                        .box = {-polomerZeme, -polomerZeme, 2 * polomerZeme, 2 * polomerZeme}});
    MCzeme.art.circle(0, 0, polomerZeme).endFill();
    kit::litGlobe(MCmesic.art, 8, 0xE9E4D2);
}

// Longitude 0 lies to the left and grows against the clock.
void SolarView::nakresli(double L, double lambda, double cas, kit::Place place) {
    const double earthAngle = stage::radians(L), moonAngle = stage::radians(lambda);
    const double viewTurn = 180 - L;
    MCslunce.rotation = viewTurn;
    MCpaprsekZeme.rotation = L;  // with `viewTurn` always half a turn: the axis keeps its direction
    MCmesic.moveTo(-vzdalenostZemeSoustava * std::cos(earthAngle) -
                       vzdalenostMesicSoustava * std::cos(moonAngle),
                   vzdalenostZemeSoustava * std::sin(earthAngle) +
                       vzdalenostMesicSoustava * std::sin(moonAngle));
    MCmesic.rotation = stage::degrees(std::atan2(MCmesic.y, MCmesic.x));
    MCslunce2.rotation = 360 - turnedAt(cas, rotaceSlunce * day) - viewTurn;
    drawGrid(L, cas, place);
}

void SolarView::drawGrid(double L, double cas, kit::Place place) {
    earth.otocenoZ = 360 - turnedAt(cas, day);
    // Universal time goes by the Sun, round which the Earth has come by L.
    const double greenwich = L;
    stage::Drawing& pen = MCpaprsekZeme.pen;
    pen.clear();
    for (const kit::Half half : {kit::Half::far, kit::Half::near}) {
        const bool isFar = half == kit::Half::far;
        const stage::Colour colour = isFar ? barvaCarDole : barvaCar;
        const double lineWidth = isFar ? 0.15 : 0.4;  // px: the far half stays behind
        earth.drawParallels({-60, -30, 30, 60}, pen, colour, lineWidth, half);
        for (int longitude = 30; longitude <= 180; longitude += 30) {
            earth.vytvorPolednik(greenwich + longitude, pen, colour, lineWidth, half);
            if (longitude < 180)
                earth.vytvorPolednik(greenwich - longitude, pen, colour, lineWidth, half);
        }
    }
    earth.vytvorRovnobezku(0, pen, 0xFF0000, 0.8);
    earth.vytvorPolednik(greenwich, pen, 0xFF0000, 0.8);
    earth.vytvorRovnobezku(place.latitude, pen, 0xFFFF00, 0.8, kit::Half::far);
    earth.vytvorPolednik(greenwich + place.longitude, pen, 0xFFFF00, 0.8, kit::Half::far);
    // On the near half the place's lines stand out from the grid by a dark edge.
    for (const auto& [colour, lineWidth] : {std::pair{0x3B3500, 2.2}, std::pair{0xFFFF00, 1.2}}) {
        earth.vytvorRovnobezku(place.latitude, pen, colour, lineWidth, kit::Half::near);
        earth.vytvorPolednik(greenwich + place.longitude, pen, colour, lineWidth, kit::Half::near);
    }
}

}  // namespace gp_mesic_geol
