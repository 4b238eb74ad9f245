// The Sun in a sky by day.
#pragma once

#include "stage/drawing.h"

namespace kit {

// Around (0, 0); its glow reaches so many radii.
void sun(stage::Drawing&, double radius, double glow = 2.6);

}  // namespace kit
