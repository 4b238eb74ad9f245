#include "sims/gravitation/gp_geostacionarni/earth.h"

#include <vector>

namespace gp_geostacionarni {

using kit::Point3;

namespace {

constexpr stage::Colour barva_cervena = 0xFF0000, barva_site = 0xCCCCCC, barva_zluta = 0xFFFF00;
constexpr double tlusta = 1;  // px: the equator and the prime meridian

// The point of the spot's edge that lies `lambda` degrees along it.
Point3 nastavStopu(const kit::Globe& zeme, double uhel, double lambda) {
    constexpr double polomerStopy = stage::radians(10);  // of arc
    const double R = zeme.polomer, r = R * std::sin(polomerStopy), l = stage::radians(lambda);
    const double x0 = r * std::cos(l), y0 = -r * std::sin(l), z0 = R * std::cos(polomerStopy);

    // From the pole to the place beneath the satellite, then into the view.
    const double b = uhel + stage::pi / 2, c = stage::radians(zeme.otocenoX - 90);
    const double x = x0 * std::cos(b) + z0 * std::sin(b), z = -x0 * std::sin(b) + z0 * std::cos(b);
    return {x, y0 * std::cos(c) - z * std::sin(c), y0 * std::sin(c) + z * std::cos(c)};
}

}  // namespace

void nakresliZemi(stage::Drawing& pen, const kit::Globe& zeme) {
    pen.clear();
    zeme.vytvorPevninu(pen);
    for (const int sirka : {30, -30, 60, -60}) zeme.vytvorRovnobezku(sirka, pen, barva_site);
    zeme.vytvorRovnobezku(0, pen, barva_cervena, tlusta);
    for (int delka = 30; delka <= 330; delka += 30) zeme.vytvorPolednik(delka, pen, barva_site);
    zeme.vytvorPolednik(0, pen, barva_cervena, tlusta);
    zeme.vytvorPobrezi(pen);
}

void nakresliStopu(stage::Drawing& pen, const kit::Globe& zeme, double uhel) {
    pen.clear();
    std::vector<stage::Point> okraj;
    int videt = 0;
    for (int lambda = -180; lambda <= 180; ++lambda) {
        const Point3 p = nastavStopu(zeme, uhel, lambda);
        // What lies on the far side is drawn to the globe's rim.
        const double k = kit::isHidden(p) ? zeme.polomer / std::hypot(p.x, p.y) : 1;
        okraj.push_back({k * p.x, k * p.y});
        videt += !kit::isHidden(p);
    }
    if (videt >= 4) pen.fill(barva_zluta, 0.6).polygon(okraj).endFill();
}

}  // namespace gp_geostacionarni
