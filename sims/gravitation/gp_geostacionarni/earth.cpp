#include "sims/gravitation/gp_geostacionarni/earth.h"

#include <vector>

namespace gp_geostacionarni {

using kit::Point3;

namespace {

constexpr stage::Colour barva_cervena = 0xFF0000, gridColour = 0xCCCCCC, barva_zluta = 0xFFFF00;
constexpr double thick = 1;  // px: the equator and the prime meridian

// The point of the spot's edge that lies `lambda` degrees along it.
Point3 nastavStopu(const kit::Globe& globe, double angle, double lambda) {
    constexpr double spotRadius = stage::radians(10);  // of arc
    const double R = globe.radius, r = R * std::sin(spotRadius), l = stage::radians(lambda);
    const Point3 aroundPole{r * std::cos(l), -r * std::sin(l), R * std::cos(spotRadius)};
    const Point3 beneathSatellite = kit::turnedY(aroundPole, stage::degrees(angle) + 90);
    return kit::turnedX(beneathSatellite, globe.otocenoX - 90);
}

}  // namespace

void nakresliZemi(stage::Drawing& pen, const kit::Globe& globe) {
    pen.clear();
    globe.drawLand(pen);
    globe.drawParallels({30, -30, 60, -60}, pen, gridColour);
    globe.vytvorRovnobezku(0, pen, barva_cervena, thick);
    globe.drawMeridians(30, pen, gridColour);
    globe.vytvorPolednik(0, pen, barva_cervena, thick);
    globe.drawCoast(pen);
}

void nakresliStopu(stage::Drawing& pen, const kit::Globe& globe, double angle) {
    pen.clear();
    std::vector<stage::Point> rim;
    int seen = 0;
    for (int lambda = -180; lambda <= 180; ++lambda) {
        const Point3 p = nastavStopu(globe, angle, lambda);
        // What lies on the far side is drawn to the globe's rim.
        const double k = kit::isHidden(p) ? globe.radius / std::hypot(p.x, p.y) : 1;
        rim.push_back({k * p.x, k * p.y});
        seen += !kit::isHidden(p);
    }
    if (seen >= 4) pen.fill(barva_zluta, 0.6).polygon(rim).endFill();
}

}  // namespace gp_geostacionarni
