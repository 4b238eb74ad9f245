// The wire to scale, 1 px for 1.2 mm, in rows across the scene as long as they fit.
#pragma once

#include "stage/drawing.h"

namespace ele_odpor {

constexpr double milimetrPx = 1.2;

struct Drat {
    double polomer;  // px
    double delka;    // px
    stage::Colour barva;
    double zacatek;  // px: where it begins on its first row

    bool tenky() const { return polomer <= 0.5; }
    double radek() const { return 2 * polomer + 3; }  // px from row to row
    double zalomeni() const;                          // how often it goes on in the next row
};

// False: it is too long for the height.
bool nakresliDrat(stage::Drawing&, const Drat&, double vyska);

}  // namespace ele_odpor
