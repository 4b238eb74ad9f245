// Where one meets communicating vessels: a water tower, and what its pipes reach.
#pragma once

#include "stage/drawing.h"

namespace mech_nadoby {

void kresliPlakat(stage::Drawing&);  // from its upper left corner, 440 px wide and 200 px high

}  // namespace mech_nadoby
