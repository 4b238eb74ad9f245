#include "sims/gravitation/gp_foucalt/stars.h"

#include <cmath>

#include "sims/gravitation/gp_foucalt/model.h"

namespace gp_foucalt {

namespace {

void drawStar(stage::Drawing& art) {
    art.fill(0xFFFFFF, 0.1).circle(0, 0, 2.8).endFill();
    art.fill(0xFFFFFF, 0.2).circle(0, 0, 1.5).endFill();
    art.fill(0xFFFFFF).star(0, 0, 4, 2.6, 0.8).endFill();
}

}  // namespace

Stars::Stars(stage::Item& layer) {
    for (const Star& s : starTable) {
        auto& star = layer.add<ChvezdaFoucaltExterni>("star" + std::to_string(hvezdy.size()));
        star.uhelVyska = stage::radians(s.rightAscension);
        star.uhelSirka = stage::radians(s.declination);
        drawStar(star.art);
        hvezdy.push_back(&star);
    }
}

void Stars::otocitHvezdy(double step, double otocenoX) {
    for (ChvezdaFoucaltExterni* star : hvezdy) {
        star->uhelVyska -= stage::radians(step);
        const double delta = star->uhelSirka, alpha = star->uhelVyska;
        const kit::Point3 point = kit::turnedX(
            {skyRadius * std::cos(delta) * std::cos(alpha),
             skyRadius * std::cos(delta) * std::sin(alpha), skyRadius * std::sin(delta)},
            180 - otocenoX);
        if (star->uhelVyska <= 0) star->uhelVyska += 2 * stage::pi;
        star->moveTo(point.x, point.y);
        const bool isBehindEarth = point.z > 0 && std::hypot(point.x, point.y) < polomerZeme;
        star->visible = !isBehindEarth;
    }
}

}  // namespace gp_foucalt
