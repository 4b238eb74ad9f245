// A grain of pollen.
#pragma once

#include "stage/drawing.h"

namespace mf_brownuv_pohyb {

void kresliDulky(stage::Drawing&, double polomer);  // the dimples of a grain around (0, 0)

}  // namespace mf_brownuv_pohyb
