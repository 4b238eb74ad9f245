#include "sims/gravitation/gp_geostacionarni/model.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace gp_geostacionarni {

void Model::setDistance(double px) {
    constexpr double near = 10;  // px
    if (std::abs(px - geoStred) < near) {
        vzdalenost = geoStred;
        pohyb = tocit;
        return;
    }
    vzdalenost = px;
    // Lower satellites are faster. At `geoStred` 42 / sqrt(px) is `tocit`; the factors 2 and 1/2
    // make the difference plain to see.
    pohyb = 42 / std::sqrt(px) * (px < geoStred ? 2 : 0.5);
}

int Model::height() const {
    return stage::cut(stage::onLine(vzdalenost, {nearest, 0}, {geoStred, 35850}));
}

double Model::speed() const {
    constexpr double G = 6.67408e-11, M = 5.972e24;  // N m^2 / kg^2, kg: the Earth's mass
    constexpr double R = 6378;                       // km: its radius
    return std::sqrt(G * M / ((height() + R) * 1000)) / 1000;
}

}  // namespace gp_geostacionarni
