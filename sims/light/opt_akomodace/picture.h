// What is to be seen: a butterfly over a meadow, and a girl who looks at it.
#pragma once

#include "stage/module.h"

namespace opt_akomodace {

constexpr double motylW = 42, motylH = 35;  // px: the butterfly
constexpr double bodyY = 24;                // px: its body, which stays where it is as it flaps

// The butterfly flies to the right, its left upper corner at (0, 0). Picture 1 has its wings up;
// all six make a beat.
constexpr int butterflyPictures = 6;
void drawButterfly(stage::Drawing&, int picture);

// Her eye's middle lies at this place; the eye itself is not drawn.
void drawGirl(stage::Drawing&, stage::Point eye);
// The meadow in front of her, from this y down.
void drawMeadow(stage::Module&, double y);
void drawFlower(stage::Drawing&, stage::Point foot, double height, stage::Colour);

}  // namespace opt_akomodace
