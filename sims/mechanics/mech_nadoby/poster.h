// Where one meets communicating vessels: a water tower, and what its pipes reach.
#pragma once

#include "stage/drawing.h"

namespace mech_nadoby {

constexpr double sirkaPlakatu = 820;  // px
void kresliPlakat(stage::Drawing&);   // from its upper left corner, 200 px high

}  // namespace mech_nadoby
