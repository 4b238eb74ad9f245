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
constexpr stage::Colour barvaAnteny = 0x6C6C6C;

// Where the antennas stand on the ball: x points away from the Earth, y along the orbit.
constexpr Point3 smery[] = {{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}};

}  // namespace

CsputnikGeostac::CsputnikGeostac(const Model& model) : model(model) {
    kit::ball(koule.art, 0, 0, polomerSputnik + 1, 0xE6ECF2);
    setScale(zvetseni);
    for (int i = 0; i < 4; ++i) antena[i] = &add("antena" + std::to_string(i));
}

stage::Point CsputnikGeostac::otoc() {
    const double d = model.vzdalenost, r = d * std::cos(uhelSirka);
    const Point3 misto{r * std::cos(uhelVyska), r * std::sin(uhelVyska), d * std::sin(uhelSirka)};
    if (uhelVyska >= 2 * stage::pi) uhelVyska -= 2 * stage::pi;
    nakresliTykadla();
    const Point3 videt = kit::dejSouradnice({.x = 180 - model.zeme.otocenoX}, misto);
    return {videt.x, videt.y};
}

void CsputnikGeostac::nakresliTykadla() {
    const Point3 pohled{.x = 180 - model.zeme.otocenoX, .z = stage::degrees(uhelVyska)};
    struct Hloubka {
        double z;
        std::size_t cislo;
    };
    std::array<Hloubka, 4> poradi;  // the nearest first
    for (std::size_t i = 0; i < 4; ++i) {
        const auto [x, y, z] = smery[i];
        const double pata = polomerSputnik, konec = roztazeni * polomerSputnik;
        const Point3 od = kit::dejSouradnice(pohled, {x * pata, 0, z * pata});
        const Point3 po = kit::dejSouradnice(pohled, {x * konec, -delkaAnteny, z * konec});
        stage::Drawing& pen = antena[i]->pen;
        pen.clear();
        pen.line(1.8, 0xFFFFFF, 0.5).moveTo(od.x, od.y).lineTo(po.x, po.y);  // shines in the dark
        pen.line(0.8, barvaAnteny).moveTo(od.x, od.y).lineTo(po.x, po.y);
        poradi[i] = {od.z, i};
    }
    // Two antennas before the ball, two behind it.
    std::stable_sort(poradi.begin(), poradi.end(),
                     [](const Hloubka& a, const Hloubka& b) { return a.z < b.z; });
    const auto [nizsi, vyssi] = std::minmax({poradi[2].cislo, poradi[3].cislo});
    setOrder(
        {antena[vyssi], antena[nizsi], &koule, antena[poradi[1].cislo], antena[poradi[0].cislo]});
}

}  // namespace gp_geostacionarni
