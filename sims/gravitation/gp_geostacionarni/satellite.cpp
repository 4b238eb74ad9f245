#include "sims/gravitation/gp_geostacionarni/satellite.h"

#include <algorithm>

#include "common/art.h"
#include "common/view3d.h"

namespace gp_geostacionarni {

using kit::Point3;

namespace {

constexpr double polomerSputnik = 6;  // px
constexpr double roztazeni = 2;       // the antennas' spread at their tips, in the ball's radii
constexpr double delkaAnteny = 24;    // px along the orbit
constexpr stage::Colour antennaColour = 0x6C6C6C;

// Where the antennas stand on the ball: x points away from the Earth, y along the orbit.
constexpr Point3 directions[] = {{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}};

}  // namespace

CsputnikGeostac::CsputnikGeostac(const Model& model) : model(model) {
    kit::ball(koule.art, 0, 0, polomerSputnik + 1, 0xE6ECF2);
    setScale(enlargement);
    for (int i = 0; i < 4; ++i) antennas[i] = &add("antenna" + std::to_string(i));
}

stage::Point CsputnikGeostac::otoc() {
    const double d = model.vzdalenost, r = d * std::cos(uhelSirka);
    const Point3 place{r * std::cos(uhelVyska), r * std::sin(uhelVyska), d * std::sin(uhelSirka)};
    if (uhelVyska >= 2 * stage::pi) uhelVyska -= 2 * stage::pi;
    nakresliTykadla();
    const Point3 seen = kit::dejSouradnice({.x = 180 - model.globe.otocenoX}, place);
    return {seen.x, seen.y};
}

void CsputnikGeostac::nakresliTykadla() {
    const Point3 view{.x = 180 - model.globe.otocenoX, .z = stage::degrees(uhelVyska)};
    struct Depth {
        double z;
        std::size_t index;
    };
    std::array<Depth, 4> order;  // the nearest first
    for (std::size_t i = 0; i < 4; ++i) {
        const auto [x, y, z] = directions[i];
        const double foot = polomerSputnik, tip = roztazeni * polomerSputnik;
        const Point3 from = kit::dejSouradnice(view, {x * foot, 0, z * foot});
        const Point3 to = kit::dejSouradnice(view, {x * tip, -delkaAnteny, z * tip});
        stage::Drawing& pen = antennas[i]->pen;
        pen.clear();
        pen.line(1.8, 0xFFFFFF, 0.5)
            .moveTo(from.x, from.y)
            .lineTo(to.x, to.y);  // shines in the dark
        pen.line(0.8, antennaColour).moveTo(from.x, from.y).lineTo(to.x, to.y);
        order[i] = {from.z, i};
    }
    // Two antennas before the ball, two behind it.
    std::stable_sort(order.begin(), order.end(),
                     [](const Depth& a, const Depth& b) { return a.z < b.z; });
    const auto [lower, upper] = std::minmax({order[2].index, order[3].index});
    setOrder({antennas[upper], antennas[lower], &koule, antennas[order[1].index],
              antennas[order[0].index]});
}

}  // namespace gp_geostacionarni
