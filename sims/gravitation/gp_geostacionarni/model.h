// The turning Earth and the satellite's orbit in the plane of the equator.
#pragma once

#include <algorithm>

#include "sims/gravitation/common/globe.h"

namespace gp_geostacionarni {

constexpr int polomerZeme = 60;  // px
constexpr double tocit = 3;      // degrees: the Earth's turn in a step
constexpr int geoStred = 196;    // px: the orbit's radius on which the satellite keeps pace with it
// px on the scene that an orbit may reach to each side of the Earth: one seen from any height, and
// one seen so flat that it leaves room above and below.
constexpr double widest = 312, widestFlat = 500;
constexpr double nearest = 66, farthest = 326;  // px: the narrowest and the widest orbit

struct Model {
    kit::Globe globe{.radius = polomerZeme, .otocenoX = 80, .otocenoZ = 180};
    double vzdalenost = geoStred;  // px: the orbit's radius
    double pohyb = tocit;          // degrees: the satellite's way in a step
    double closeness = 1;          // 0 to 1: the orbit may reach from `widest` to `widestFlat`

    // How much larger than px everything is seen. Beyond the geostationary orbit one steps back, so
    // that the whole orbit stays in the picture.
    double magnification() const {
        const double reach = widest + (widestFlat - widest) * closeness;
        return reach / std::max<double>(vzdalenost, geoStred);
    }

    void setDistance(double px);  // near the geostationary orbit: just there
    bool isGeostationary() const { return vzdalenost == geoStred; }
    int height() const;    // km above the ground
    double speed() const;  // km/s
};

}  // namespace gp_geostacionarni
