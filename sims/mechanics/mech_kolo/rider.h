// The rider in two looks, 1 and 2: a girl and a boy. The body stands where the bike's drawing has
// it; a thigh hangs straight down from the hip at (0, 0); a shoe stands with its ball on the pedal
// at (0, 0) and brings the lower leg with it.
#pragma once

#include "stage/drawing.h"

namespace mech_kolo::rider {

void drawBody(stage::Drawing&, int look);
void drawThigh(stage::Drawing&, int look);
void drawShoe(stage::Drawing&, int look);

}  // namespace mech_kolo::rider
