// The forces on a student who stands on the turning Earth, at a latitude phi:
// Fs = m (2 pi / T)^2 R cos phi, and by the cosine rule FG^2 = Fg^2 + Fs^2 - 2 Fg Fs cos phi.
#pragma once

namespace gp_tihove_zrychleni {

constexpr double mass = 50;                // kg: m, the student's
constexpr double polomerZeme = 6371000;    // m: R, the Earth's radius
constexpr double day = 24 * 3600;          // s: T
constexpr double earthPull = 491.3396499;  // N: Fg, taken the same everywhere

struct Forces {
    double centrifugal;  // N: Fs, away from the Earth's axis
    double weight;       // N: FG, what it leaves of the Earth's pull
};

Forces forces(int latitude);                       // degrees of latitude
double acceleration(int latitude, const Forces&);  // m/s^2: g = FG / m, to two decimals

}  // namespace gp_tihove_zrychleni
