// The hydrogen atom's levels, and the light of a jump between two of them.
#pragma once

#include <array>

#include "stage/colour.h"

namespace atom_vodik {

// The ladder is true to scale but for its lowest step, which has half its length.
struct Level {
    double y;              // px: its line on the ladder
    double polomer;        // px: its orbit, 5 n^2
    stage::Colour colour;  // of the way to its button
    const char* series;    // of the lines that end here
};
constexpr int levelCount = 6;
constexpr std::array<Level, levelCount> hladiny{{{395, 5, 0xFF0000, "lyman_series"},
                                                 {157, 20, 0xDBDB00, "balmer_series"},
                                                 {68, 45, 0xFF9900, "paschen_series"},
                                                 {37, 80, 0x009900, "brackett_series"},
                                                 {23, 125, 0x0000FF, "pfund_series"},
                                                 {15, 180, 0xFF00FF, ""}}};
constexpr const Level& level(int L) { return hladiny[L]; }  // n = L + 1

// 1 / lambda = R (1 / n1^2 - 1 / n2^2), for the levels with the indices L = n1 - 1 and n2 - 1.
double wavelength(int upper, int lower);  // m
// As the eye sees it; what it doesn't see is black.
stage::Colour lightColour(int upper, int lower);

}  // namespace atom_vodik
