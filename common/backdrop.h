// The grounds that scenes stand on, each drawn by one line in the constructor:
//   kit::room(*this, 340);
// They go on to the edges of the screen, whatever its shape. What else belongs to the ground
// (hills, a floor) is drawn on the scene's `backdrop` after it. Each call begins the backdrop anew,
// so that a scene may change it as it runs.
#pragma once

#include "stage/module.h"
#include "stage/palette.h"

namespace kit {

constexpr double beyond = 3000;  // px that a backdrop reaches past the scene's edges

void paper(stage::Module&, stage::Colour = stage::palette::paper);  // for charts
// Things stand on the bench, from this y downward; without it there is only the wall.
void room(stage::Module&, double benchY = beyond);
void darkRoom(stage::Module&, double benchY = beyond);
void outdoors(stage::Module&, double groundY);  // where the grass meets the sky
void space(stage::Module&);
// The shadow of a thing that stands on such a ground: the middle of its foot, and the foot's width.
void shadow(stage::Module&, stage::Point foot, double width);

}  // namespace kit
