// The field of a point charge at a distance: phi = Q / (4 pi eps R), E = phi / R.
#pragma once

#include <cmath>

#include "stage/geometry.h"

namespace elpole_el_pole {

constexpr double vacuumPermittivity = 8.854e-12;  // F/m

struct Field {
    double potential, intensity;  // V, V/m
};
inline Field field(double Q, double permittivity, double R) {  // C, relative, m
    const double potential = Q / (4 * stage::pi * permittivity * vacuumPermittivity * R);
    return {potential, potential / R};
}

// Scientific notation: the exponent and the mantissa of v. The quotient of the logarithms lies just
// below some powers of ten: 1000 is 10 * 10^2.
inline int vedeckyE(double v) {
    constexpr double ln10 = 2.302585092994046;
    return v == 0 ? 0 : int(std::floor(std::log(std::abs(v)) / ln10));
}
inline double vedeckyZ(double v) { return v == 0 ? 0 : v / std::pow(10.0, vedeckyE(v)); }

}  // namespace elpole_el_pole
