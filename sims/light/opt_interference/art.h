// The pictures that the light uncovers on the screen, and the signs on the buttons.
#pragma once

#include "stage/drawing.h"

namespace opt_interference {

constexpr int pictureCount = 9;
constexpr double pictureWidth = 150;  // px

void drawPicture(stage::Drawing&, int number);  // from 1

// Around (0, 0), some 50 px wide: waves, rays, both, the measured path difference.
void drawMode(stage::Drawing&, int mode, stage::Colour);
void drawRubber(stage::Drawing&);
void drawExchange(stage::Drawing&);

}  // namespace opt_interference
