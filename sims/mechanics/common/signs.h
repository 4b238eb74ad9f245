// Signs that this chapter's simulations share.
#pragma once

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit {

// A centre of gravity: a disc in quarters.
void centreSign(stage::Drawing&, stage::Point place = {}, double radius = 7);

// On the button that makes solid things see-through: a block of which one half is edges alone. In a
// circle of radius 1.
void seeThroughSign(stage::Drawing&, stage::Colour = stage::palette::card);

}  // namespace kit
