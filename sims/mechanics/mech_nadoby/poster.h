// Where one meets communicating vessels: a water tower, and what its pipes reach.
#pragma once

#include "stage/drawing.h"

namespace mech_nadoby {

constexpr double posterWidth = 820;  // px
void drawPoster(stage::Drawing&);    // from its upper left corner, 200 px high

}  // namespace mech_nadoby
