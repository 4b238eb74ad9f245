// The marks of a diagram on dark ground.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double focusLetterSize = 13;  // px
constexpr stage::Colour focusColour = 0xE8EEF5;

// A focus at (0, 0). Its letters have their left upper corner at `where`, clear of the rays.
void drawFocus(stage::Drawing&, const char* letters, stage::Point where,
               double size = focusLetterSize);

}  // namespace kit
