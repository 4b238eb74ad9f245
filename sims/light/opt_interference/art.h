// The pictures that the light uncovers on the screen, and the signs on the buttons.
#pragma once

#include "stage/drawing.h"

namespace opt_interference {

constexpr int pictureCount = 9;
constexpr double pictureWidth = 150;  // px

void drawPicture(stage::Drawing&, int number);  // from 1

// What the scene shows of the light; the last one measures how much longer one way is.
enum Mode { wavefronts = 1, rays, both, measuring };

// Signs around (0, 0), some 50 px wide.
void drawMode(stage::Drawing&, Mode, stage::Colour);
void drawRubber(stage::Drawing&);
void drawExchange(stage::Drawing&);

}  // namespace opt_interference
