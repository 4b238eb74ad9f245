// The hydrogen atom's levels, and the light of a jump between two of them.
#pragma once

#include <array>

#include "stage/colour.h"

namespace atom_vodik {

struct Hladina {
    double y;             // px: its line in the diagram of energies
    double polomer;       // px: its orbit
    stage::Colour barva;  // of the way to its button
    const char* serie;    // of the lines that end here
};
constexpr int hladin = 6;
constexpr std::array<Hladina, hladin> hladiny{{{395, 5, 0xFF0000, "lyman_series"},
                                               {157, 20, 0xDBDB00, "balmer_series"},
                                               {68, 45, 0xFF9900, "paschen_series"},
                                               {37, 80, 0x009900, "brackett_series"},
                                               {23, 125, 0x0000FF, "pfund_series"},
                                               {15, 180, 0xFF00FF, ""}}};
constexpr const Hladina& hladina(int L) { return hladiny[L]; }

// 1 / lambda = R (1 / n1^2 - 1 / n2^2), for the levels with the indices n1 - 1 and n2 - 1.
double vlnovaDelka(int horni, int dolni);  // m
// As the eye sees it; what it doesn't see is black.
stage::Colour barvaSvetla(int horni, int dolni);

}  // namespace atom_vodik
