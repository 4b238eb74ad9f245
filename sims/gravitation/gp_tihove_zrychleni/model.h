// The forces on a student who stands on the turning Earth.
#pragma once

namespace gp_tihove_zrychleni {

constexpr double mass = 50;                // kg: the student
constexpr double polomerZeme = 6371000;    // m
constexpr double day = 24 * 3600;          // s
constexpr double earthPull = 491.3396499;  // N: taken the same everywhere

struct Forces {
    double centrifugal;  // N: Fs, away from the Earth's axis
    double weight;       // N: FG, what it leaves of the Earth's pull
};

Forces forces(int latitude);                       // degrees of latitude
double acceleration(int latitude, const Forces&);  // m/s2: g, to two decimals

}  // namespace gp_tihove_zrychleni
