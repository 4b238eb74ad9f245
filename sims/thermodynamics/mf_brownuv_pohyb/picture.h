// What one looks at, and through: a grain of pollen in a drop of water, under a microscope.
#pragma once

#include "stage/drawing.h"

namespace mf_brownuv_pohyb {

void kresliDulky(stage::Drawing&, double polomer);  // the dimples of a grain around (0, 0)
// Its drop lies at (0, 0); it stands this far below.
void kresliMikroskop(stage::Drawing&);
constexpr double podstavec = 134;

}  // namespace mf_brownuv_pohyb
