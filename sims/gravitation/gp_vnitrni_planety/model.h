// The running date, and the moons of Mars and the asteroids, which turn by a counter of their own.
#pragma once

#include <array>
#include <cmath>
#include <cstdint>

namespace gp_vnitrni_planety {

constexpr double okolik = 60690;  // s that a frame adds to the date
constexpr double delta = 0.05;    // that a frame adds to the counter
constexpr double day = 86400;     // s

constexpr int pocetAsteroidu = 10;                          // rings of them
constexpr double ringRadius(int i) { return 210 + 2 * i; }  // px

// How long ring i takes for a turn, in periods of Mercury, which circles at 40 px: by Kepler's
// third law.
inline double ringPeriod(int i) { return std::pow(ringRadius(i) / 40, 1.5); }

// The first midnight after an instant, in universal time.
inline double nextMidnight(double cas) { return std::floor(cas / day) * day + day; }

}  // namespace gp_vnitrni_planety
