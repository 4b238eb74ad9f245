// The micrometer's parts, drawn around the spindle's axis (y = 0).
#pragma once

#include "stage/drawing.h"

namespace mech_mikrometr::art {

// Px: radii of the thimble, of its edge over the scale, and of the two grips.
constexpr double thimbleRadius = 38, rimRadius = 33, grip1Radius = 34, grip2Radius = 22;
// Px: lengths of the thimble and of the two grips behind it.
constexpr double thimbleLength = 72, grip1Length = 91, grip2Length = 34;
constexpr double anvilX = 72;  // px: the anvil's face, which the closed spindle touches

void drawFrame(stage::Drawing&);  // with the anvil
void drawSpindle(stage::Drawing&);
void drawSleeve(stage::Drawing&);
void drawThimble(stage::Drawing&);  // from x = 0 on
void drawGrip(stage::Drawing&, double length, double radius);
// A nut around (0, 0), so wide across its flats, standing on a corner.
void drawNut(stage::Drawing&, double width);

}  // namespace mech_mikrometr::art
