// Where one meets the same motion: a yo-yo.
#pragma once

#include "stage/drawing.h"

namespace mech_maxwell {

void kresliPlakat(stage::Drawing&);  // from its upper left corner, 210 px wide and 300 px high

}  // namespace mech_maxwell
