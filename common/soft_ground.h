// Letters that lie on lines: on curves, orbits, stars, rulers.
#pragma once

#include "stage/item.h"

namespace kit {

// Gives what the item shows a soft ground of its own, in the colour of what lies below it. It
// reaches so far, in parts of the scene's height.
void softGround(stage::Item& letters, stage::Colour below, double reach = 0.014);
constexpr double thinRim = 0.006;  // where what lies below must be seen too

}  // namespace kit
