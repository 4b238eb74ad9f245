// What the ends of the sliders mean, as small pictures around a point; sizes in px.
#pragma once

#include "stage/drawing.h"

namespace kv_pohyb_po_kruznici {

void kresliZajice(stage::Drawing&, stage::Point, double sirka);  // a hare: quick
void kresliZelvu(stage::Drawing&, stage::Point, double sirka);   // a tortoise: slow
// The disc, seen from the front (1) to edge-on (0).
void kresliKotouc(stage::Drawing&, stage::Point, double polomer, double zepredu);
void kresliSlunce(stage::Drawing&, stage::Point, double polomer);
void kresliMesic(stage::Drawing&, stage::Point, double polomer);

}  // namespace kv_pohyb_po_kruznici
