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
    // Lower satellites are faster; the factor 2 makes the difference plain to see.
    vzdalenost = px;
    pohyb = 42 / std::sqrt(px) * (px < geoStred ? 2 : 0.5);
}

int Model::height() const {
    return stage::cut(stage::onLine(vzdalenost, {66, 0}, {geoStred, 35850}));
}

double Model::speed() const {
    constexpr double G = 6.67408e-11, M = 5.972e24;               // N m2/kg2, kg
    constexpr double R = 6378;                                    // km
    const double v = std::sqrt(G * M / ((height() + R) * 1000));  // m/s
    return stage::rounded(v / 100) / 10;
}

}  // namespace gp_geostacionarni
