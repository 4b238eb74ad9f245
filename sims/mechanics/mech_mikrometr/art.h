// The micrometer's parts, drawn around the spindle's axis (y = 0).
#pragma once

#include "stage/drawing.h"

namespace mech_mikrometr::art {

// Px: radii of the thimble, of its edge over the scale, and of the two grips.
constexpr double thimbleRadius = 38, rimRadius = 33, grip1Radius = 34, grip2Radius = 22;

void drawFrame(stage::Drawing&);    // with the anvil, whose face is at x = 72
void drawSpindle(stage::Drawing&);  // from x = 72 on
void drawSleeve(stage::Drawing&);
void drawThimble(stage::Drawing&);  // from x = 0 on
void drawGrip(stage::Drawing&, double length, double radius);
// A nut around (0, 0), so wide across its flats, standing on a corner.
void drawNut(stage::Drawing&, double width);

}  // namespace mech_mikrometr::art
