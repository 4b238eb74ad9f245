// What is to be seen: a butterfly over a meadow, and a girl who looks at it.
#pragma once

#include "stage/module.h"

namespace opt_akomodace {

constexpr double motylW = 42, motylH = 35;  // px

// The butterfly flies to the right in a box of that size from (0, 0). Picture 1 has its wings up;
// six make a beat.
constexpr int obrazkuMotyla = 6;
void kresliMotyla(stage::Drawing&, int obrazek);

// Her eye's middle lies at this place; the eye itself is not drawn.
void kresliDivku(stage::Drawing&, stage::Point oko);
// The meadow in front of her, from this y down.
void kresliLouku(stage::Module&, double y);
void kresliKvetinu(stage::Drawing&, stage::Point pata, double vyska, stage::Colour);

}  // namespace opt_akomodace
