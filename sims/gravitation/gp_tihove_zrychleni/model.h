// The forces on a student who stands on the turning Earth.
#pragma once

namespace gp_tihove_zrychleni {

constexpr double hmotnost = 50;             // kg: the student
constexpr double polomerZeme = 6371000;     // m
constexpr double den = 24 * 3600;           // s
constexpr double gravitacni = 491.3396499;  // N: the Earth's pull, taken the same everywhere

struct Sily {
    double odstrediva;  // N: Fs, away from the Earth's axis
    double tihova;      // N: FG, what it leaves of the Earth's pull
};

Sily sily(int sirka);                      // degrees of latitude
double zrychleni(int sirka, const Sily&);  // m/s2: g, to two decimals

}  // namespace gp_tihove_zrychleni
