// The apparatus on its table, which is seen at a slant: equal steps along the two arms are equal
// lengths at a right angle.
#pragma once

#include "stage/drawing.h"

namespace str_michelson {

constexpr stage::Point splitter{310, 190};  // px: the beam splitter
constexpr double steps = 29.5;              // steps from there to each mirror and to the screen
constexpr double uhelS = -11.5;             // degrees: how the beam lies, and all pulses in it

// px a step, of a pulse in the beam, and of its halves on the two arms, outwards.
stage::Point beamStep();
stage::Point armStep1();
stage::Point armStep2();

// An upright plate, whose foot reaches `half` times `direction` to either side.
void drawPlate(stage::Drawing&, stage::Point direction, double half, stage::Colour,
               double alpha = 1);
void drawTable(stage::Drawing&);
void drawBeam(stage::Drawing&, stage::Point from, stage::Point to);  // a piece of it, with its glow
void drawLaser(stage::Drawing&);                                     // its mouth at (0, 0)

// What two halves make where they meet. Look 1 is dark; from look 3 to 29 the stripes move on by
// half of one: at a right angle it is bright where it was dark. There is no look 2, of one half
// alone: on equal arms both come back together.
void drawStripes(stage::Drawing&, const stage::Rect&, int look);
constexpr int dark = 1, firstStripes = 3, lastStripes = 29;

}  // namespace str_michelson
