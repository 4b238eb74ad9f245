// An atom of mercury, magnified: an electron strikes it, one of its own is lifted, falls back and
// gives off light. And the spectrum of the whole lamp.
#pragma once

#include "stage/drawing.h"

namespace elplyn_zarivka {

constexpr stage::Rect pohled{12, 240, 325, 94};  // px of the scene

// What happens in the states of its films.
struct Srazka {
    int naraz;    // the electron strikes
    int pad;      // the lifted one falls back
    int predani;  // the light has gone
    int konec;    // at rest until here
    bool shora;   // where the electron comes from
};
constexpr Srazka srazka1{23, 67, 100, 124, false}, srazka2{27, 66, 100, 120, true};

void kresliAtom(stage::Drawing&, const Srazka&, int stav);
void kresliSpektroskop(stage::Drawing&);
void kresliSpektrum(stage::Drawing&);  // on its screen

}  // namespace elplyn_zarivka
