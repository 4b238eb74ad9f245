// The orbits as ellipses with the Sun in one focus: r = a (1 - e^2) / (1 + e cos(L - perihelion)).
#pragma once

#include <cmath>
#include <vector>

#include "stage/geometry.h"

namespace gp_soustavy {

struct Draha {
    double a = 0;           // au: half the long axis
    double e = 0;           // eccentricity
    double perihelium = 0;  // degrees: longitude of the point nearest to the Sun
};

// Longitude 0 lies to the left of the Sun and grows against the clock.
inline double uhelNaScene(double delka) { return stage::pi - stage::radians(delka); }

inline stage::Point misto(double r, double uhel) { return stage::polar(r, uhel); }

inline std::vector<stage::Point> elipsa(const Draha& d, double pxNaAu) {
    constexpr int dilku = 180;
    std::vector<stage::Point> body;
    for (int i = 0; i < dilku; ++i) {
        const double L = 360.0 * i / dilku;
        const double r =
            d.a * (1 - d.e * d.e) / (1 + d.e * std::cos(stage::radians(L - d.perihelium)));
        body.push_back(misto(r * pxNaAu, uhelNaScene(L)));
    }
    return body;
}

}  // namespace gp_soustavy
