// The leaning tower, on the wall behind the frame: it leans too, and stands.
#pragma once

#include "stage/drawing.h"

namespace mech_hranol {

constexpr double posterWidth = 180, posterHeight = 225;  // px

void drawPoster(stage::Drawing&);  // from its upper left corner

}  // namespace mech_hranol
