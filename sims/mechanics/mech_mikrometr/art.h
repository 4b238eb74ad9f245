// The micrometer's parts, drawn around the spindle's axis (y = 0).
#pragma once

#include "stage/drawing.h"

namespace mech_mikrometr::art {

// Px: radii of the thimble, of its edge over the scale, and of the two grips.
constexpr double polomerBubinku = 38, polomerHrany = 33, polomerDrzaku1 = 34, polomerDrzaku2 = 22;

void ram(stage::Drawing&);      // the frame with the anvil, whose face is at x = 72
void vreteno(stage::Drawing&);  // the spindle, from x = 72 on
void objimka(stage::Drawing&);  // the sleeve
void bubinek(stage::Drawing&);  // the thimble, from x = 0 on
void drzak(stage::Drawing&, double delka, double polomer);
// A nut around (0, 0), so wide across its flats, standing on a corner.
void matice(stage::Drawing&, double sirka);

}  // namespace mech_mikrometr::art
