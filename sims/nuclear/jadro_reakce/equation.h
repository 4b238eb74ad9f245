// The equation of a reaction, written from left to right.
#pragma once

#include <initializer_list>

#include "stage/drawing.h"

namespace jadro_reakce {

struct Clen {
    const char* znak;
    int A = 0, Z = 0;  // no nuclide: a sign, or how many
};

struct Rovnice {
    stage::Drawing leva, prava;  // what goes in; the arrow and what comes out
};
// Around the middle of the lower edge, on the scene.
Rovnice rovnice(std::initializer_list<Clen> leva, std::initializer_list<Clen> prava);

}  // namespace jadro_reakce
