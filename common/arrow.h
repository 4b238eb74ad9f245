// Arrows of vectors and axes.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double headLength = 12;  // px from an arrowhead's tip to its back

// An arrowhead whose tip is at (0, 0); at 0 degrees it points right.
void arrowHead(stage::Drawing&, stage::Colour, double degrees = 0, double length = headLength);

// A whole arrow, its tip at `to`; one that is too short for its head is all head.
void arrow(stage::Drawing&, stage::Point from, stage::Point to, stage::Colour, double width = 2);
// A length: the same with a head at either end.
void doubleArrow(stage::Drawing&, stage::Point from, stage::Point to, stage::Colour,
                 double width = 2);
// The line of an arrow whose head is an item of its own, with its tip at `to`: it ends below that
// head, but its item is as long as the whole arrow.
void arrowLine(stage::Drawing&, stage::Point from, stage::Point to, stage::Colour, double width,
               double head = headLength);

}  // namespace kit
