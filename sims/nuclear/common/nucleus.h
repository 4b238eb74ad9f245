// Nucleons, the nuclei that they make up, and what flies out of these. Sizes in px.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "stage/drawing.h"

namespace kit {

// Neutrons are grey, since blue is the electron.
constexpr stage::Colour protonColour = 0xE0483E, neutronColour = 0x9AA9B8;
void proton(stage::Drawing&, stage::Point, double radius);
void neutron(stage::Drawing&, stage::Point, double radius);

// Around (0, 0).
void alphaParticle(stage::Drawing&, double nucleonRadius = 5);
void electron(stage::Drawing&, double radius = 4.5);
void antineutrino(stage::Drawing&, double radius = 3.5);

// A heavy nucleus is drawn from a sample of 43 nucleons on four rings, the outermost first and
// lowest.
struct NucleusRing {
    int nucleons;
    double radius;  // of the ring, where a nucleon's own is `ringNucleonRadius`
};
constexpr std::array<NucleusRing, 4> nucleusRings{{{16, 16}, {13, 14}, {10, 9}, {4, 4}}};
constexpr int nucleonsDrawn = 43;  // on all rings
constexpr double ringNucleonRadius = 4.6;
std::vector<stage::Point> nucleusPlaces();

// A round heap of nucleons, the outermost first and lowest. `spread`: how many diameters they lie
// apart, more or less; below 1 they hide each other in part.
std::vector<stage::Point> heap(int nucleons, double nucleonRadius, double spread = 0.85);

// A nuclide's symbol behind its two numbers, A above Z; the symbol's middle lies at (0, 0).
stage::Drawing nuclide(const std::string& symbol, int A, int Z, double size, stage::Colour);

}  // namespace kit
