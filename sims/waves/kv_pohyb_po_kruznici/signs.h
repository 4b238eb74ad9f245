// What the ends of the sliders mean, as small pictures around a point; sizes in px.
#pragma once

#include "stage/drawing.h"

namespace kv_pohyb_po_kruznici {

void drawHare(stage::Drawing&, stage::Point, double width);      // quick
void drawTortoise(stage::Drawing&, stage::Point, double width);  // slow
// The disc, seen from the front (1) to edge-on (0).
void drawDiscSign(stage::Drawing&, stage::Point, double radius, double facing);
void drawSun(stage::Drawing&, stage::Point, double radius);
void drawMoon(stage::Drawing&, stage::Point, double radius);

}  // namespace kv_pohyb_po_kruznici
