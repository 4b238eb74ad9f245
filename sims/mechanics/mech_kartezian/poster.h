// What dives as the diver does: a submarine that lets water in.
#pragma once

#include "stage/drawing.h"

namespace mech_kartezian {

void kresliPlakat(stage::Drawing&);  // from its upper left corner, 216 px wide and 112 px high

}  // namespace mech_kartezian
