// The Leaning Tower of Pisa, from which bodies fall and whose middle stays above its foot.
#pragma once

#include "stage/drawing.h"

namespace kit {

// Upright, the middle of its foot at (0, 0): whoever draws it lets it lean.
void leaningTower(stage::Drawing&, double radius, double height);

}  // namespace kit
