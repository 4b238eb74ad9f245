// The orbits as ellipses with the Sun in one focus: r = a (1 - e^2) / (1 + e cos(L - perihelion)).
#pragma once

#include <cmath>
#include <vector>

#include "sims/gravitation/common/bodies.h"
#include "stage/geometry.h"

namespace gp_soustavy {

struct Orbit {
    double a = 0;           // au: half the long axis
    double e = 0;           // eccentricity
    double perihelion = 0;  // degrees: longitude of the point nearest to the Sun
};

inline stage::Point placeAt(double r, double angle) { return stage::polar(r, angle); }

inline std::vector<stage::Point> ellipse(const Orbit& orbit, double pxPerAu) {
    constexpr int steps = 180;
    std::vector<stage::Point> points;
    for (int i = 0; i < steps; ++i) {
        const double L = 360.0 * i / steps;
        const double r = orbit.a * (1 - orbit.e * orbit.e) /
                         (1 + orbit.e * std::cos(stage::radians(L - orbit.perihelion)));
        points.push_back(placeAt(r * pxPerAu, kit::sceneAngle(L)));
    }
    return points;
}

}  // namespace gp_soustavy
