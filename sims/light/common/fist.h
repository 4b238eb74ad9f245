#pragma once

#include "stage/drawing.h"

namespace kit {

// A fist held up, its forefinger at (0, 0). Its arm comes from below any scene.
void drawFist(stage::Drawing&);

}  // namespace kit
