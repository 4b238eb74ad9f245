// An axis of a graph, with its quantity at its end.
#pragma once

#include <string>

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit {

// The axis points from one place to the other; the axis of time points to the left where a curve is
// written at the left and travels to the right. `quantity` is a formula ("t [(s)]"); it stands
// below a lying axis, to the right of an upright one.
void axis(stage::Drawing&, stage::Point from, stage::Point to, const std::string& quantity,
          double letters = 16, stage::Colour = stage::palette::softInk, double width = 1.25);

// The field of a chart that has a colour of its own: paper with a tint of it. Lines of a grid on it
// are `palette::rule`.
void chartField(stage::Drawing&, const stage::Rect&, stage::Colour);

}  // namespace kit
