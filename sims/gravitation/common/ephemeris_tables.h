// The periodic terms by which the ephemeris places the planets and the Moon.
#pragma once

#include <span>

namespace kit {

enum class Body { Earth, Mercury, Venus, Mars, Jupiter, Saturn, Uranus, Neptune, Sun, Moon };

// A cos(B + C tau), tau in thousands of Julian years since 2000.
struct Term {
    double A;  // 1e-8 rad; 1e-8 au in the distances
    double B;  // rad
    double C;  // rad in a thousand years
};
using Series = std::span<const Term>;

// The sum of each series is multiplied by the power of tau that is its place in the list. All is
// told of the ecliptic and equinox of the date.
struct Planet {
    Body body;
    std::span<const Series> L;  // longitude, seen from the Sun
    std::span<const Series> B;  // latitude
    std::span<const Series> R;  // distance from the Sun
};
extern const std::span<const Planet> planetTables;

// The argument d D + m M + m_ M' + f F, of the Moon's mean elongation, the Sun's mean anomaly, the
// Moon's mean anomaly and its argument of latitude.
struct MoonTerm {
    int d, m, m_, f;
    double sine;        // 1e-6 degrees of longitude or latitude
    double cosine = 0;  // 1e-3 km of distance
};
extern const std::span<const MoonTerm> moonLongitudeAndDistance;
extern const std::span<const MoonTerm> moonLatitude;

}  // namespace kit
