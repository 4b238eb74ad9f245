// The pressure in a vessel above that of the air around it, and how a board shows it.
#pragma once

#include <string>

namespace mech_tlak {

constexpr double maxTLAK = 200000, minTLAK = -100000;  // Pa: here the pumps stop

// By how many Pa the pressure p changes: with the hand pump's rod so many px farther down; with a
// step of the vacuum pump, which takes half a percent of the air that is left; in a frame with the
// valve open.
constexpr double pressedIn(double px) { return 100 * px; }
constexpr double drawnOut(double p) { return 0.005 * (p - minTLAK); }
constexpr double vented(double p) { return p / 4; }

struct Unit {
    const char *field, *symbol;
    double perPascal;  // how many of this unit a pascal is
    bool hasDecimals;  // three decimals; else whole
};
constexpr Unit units[] = {{"tlakPA", "Pa", 1, false},
                          {"tlakPSI", "psi", 0.0001450377, true},
                          {"tlakBAR", "bar", 0.00001, true},
                          {"tlakAT", "at", 0.00001019716, true},
                          {"tlakATM", "atm", 0.000009869233, true},
                          {"tlakTORR", "Torr", 0.007500616, true},
                          {"tlakMMHG", "mmHg", 0.00750064, true},
                          {"tlakINHG", "inHg", 0.00750064 / 25.4, true},
                          {"tlakKPM2", "kp/m²", 0.1019716, false}};

std::string prevodPA(double);   // cut to a whole number, "-123 456"
std::string prevodPSI(double);  // rounded to three decimals, "1 500.123"

}  // namespace mech_tlak
