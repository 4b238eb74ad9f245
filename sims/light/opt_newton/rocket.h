#pragma once

#include "stage/drawing.h"

namespace opt_newton {

// A rocket that flies upwards, its tip at (0, 0).
constexpr double rocketHeight = 62;  // px, with its flame
void drawRocket(stage::Drawing&);

}  // namespace opt_newton
