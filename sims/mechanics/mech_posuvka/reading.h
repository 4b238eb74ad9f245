// What a vernier caliper reads at a given opening.
#pragma once

namespace mech_posuvka {

constexpr double pomer = 13.15;       // px for a millimetre of the main scale
constexpr double delkaPosunu = 2104;  // px: the slide's travel, 160 mm
// mm between two lines of the vernier; each is worth 0.05 mm more.
constexpr double dilekNonia = 1.95;

struct Cteni {
    int milimetry;  // whole ones, on the main scale
    int setiny;     // hundredths, in steps of 5, on the vernier
    int desitky() const { return milimetry - milimetry % 10; }
    int jednotky() const { return milimetry % 10; }
};

Cteni precti(double posunuto);  // px

}  // namespace mech_posuvka
