// The leaning tower, on the wall behind the frame: it leans too, and stands.
#pragma once

#include "stage/drawing.h"

namespace mech_hranol {

constexpr double sirkaPlakatu = 180, vyskaPlakatu = 225;  // px

void kresliPlakat(stage::Drawing&);  // from its upper left corner

}  // namespace mech_hranol
