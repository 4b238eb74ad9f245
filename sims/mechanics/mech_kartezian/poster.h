// What dives as the diver does: a submarine that lets water in.
#pragma once

#include "stage/drawing.h"

namespace mech_kartezian {

void drawPoster(stage::Drawing&);  // from its upper left corner, 184 px wide and 150 px high

}  // namespace mech_kartezian
