// An atom of mercury, magnified: an electron strikes it, one of its own is lifted, falls back and
// gives off light. And the spectrum of the whole lamp.
#pragma once

#include "stage/drawing.h"

namespace elplyn_zarivka {

constexpr stage::Rect view{12, 240, 325, 94};  // px of the scene: where it is seen

// What happens in the frames of its films.
struct Collision {
    int strike;      // the electron strikes
    int fall;        // the lifted one falls back
    int dark;        // the light has gone
    int end;         // at rest until here
    bool fromAbove;  // where the electron comes from
};
constexpr Collision collision1{23, 67, 100, 124, false}, collision2{27, 66, 100, 120, true};

void drawAtom(stage::Drawing&, const Collision&, int frame);
void drawSpectroscope(stage::Drawing&);
void drawSpectrum(stage::Drawing&);  // on its screen

}  // namespace elplyn_zarivka
