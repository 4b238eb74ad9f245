// Letters that lie on lines: on curves, orbits, stars, rulers.
#pragma once

#include "stage/item.h"

namespace kit {

// Gives what the item shows a soft ground of its own, in the colour of what lies below it.
void softGround(stage::Item& letters, stage::Colour below);

}  // namespace kit
