// What a vernier caliper reads at a given opening.
#pragma once

namespace mech_posuvka {

constexpr double pomer = 13.15;  // px for a millimetre of the main scale
constexpr double travel = 2104;  // px: of the slide, 160 mm
// mm between two lines of the vernier; each is worth 0.05 mm more.
constexpr double vernierStep = 1.95;

struct Reading {
    int millimetres;  // whole ones, on the main scale
    int hundredths;   // in steps of 5, on the vernier
    int tens() const { return millimetres - millimetres % 10; }
    int units() const { return millimetres % 10; }
};

Reading read(double displacement);  // px

}  // namespace mech_posuvka
