// The turning Earth and the satellite's orbit in the plane of the equator.
#pragma once

#include <algorithm>

#include "sims/gravitation/common/globe.h"

namespace gp_geostacionarni {

constexpr int polomerZeme = 60;  // px
constexpr double tocit = 3;      // degrees: the Earth's turn in a step
constexpr int geoStred = 196;    // px: the orbit's radius on which the satellite keeps pace with it
// px from the Earth to the farthest that the picture shows: of any orbit, and of one that is seen
// so flat that it leaves room above and below.
constexpr double nejsirsi = 312, nejsirsiPlocha = 500;
constexpr double nejbliz = 66, nejdal = 326;  // px: the narrowest and the widest orbit

struct Model {
    kit::Globe zeme{.polomer = polomerZeme, .otocenoX = 80, .otocenoZ = 180};
    double vzdalenost = geoStred;  // px: the orbit's radius
    double pohyb = tocit;          // degrees: the satellite's way in a step
    double zblizka = 1;            // 0 to 1: how much of that room the picture takes

    // How much larger than px everything is seen. Beyond the geostationary orbit one steps back, so
    // that the whole orbit stays in the picture.
    double priblizeni() const {
        const double vidime = nejsirsi + (nejsirsiPlocha - nejsirsi) * zblizka;
        return vidime / std::max<double>(vzdalenost, geoStred);
    }

    void nastavVzdalenost(double px);  // near the geostationary orbit: just there
    bool jeGeostacionarni() const { return vzdalenost == geoStred; }
    int vyska() const;        // km above the ground
    double rychlost() const;  // km/s, to one decimal
};

}  // namespace gp_geostacionarni
