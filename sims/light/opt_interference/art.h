// The pictures that the light uncovers on the screen, and the signs on the buttons.
#pragma once

#include "stage/drawing.h"

namespace opt_interference {

constexpr int pocetObrazku = 9;
constexpr double sirkaObrazku = 150;  // px

void kresliObrazek(stage::Drawing&, int cislo);  // from 1

// Around (0, 0), some 50 px wide: waves, rays, both, the measured path difference.
void kresliRezim(stage::Drawing&, int rezim, stage::Colour);
void kresliGumu(stage::Drawing&);
void kresliVymenu(stage::Drawing&);

}  // namespace opt_interference
