// The tube: its gun and anodes on one line, the housing of the deflecting plates, and the screen,
// which is seen from the front.
#pragma once

#include "stage/drawing.h"

namespace elplyn_osciloskop {

constexpr double axisY = 188;                             // y: the line on which all lie
constexpr stage::Rect screen{326, 78, 250, 220};          // px of the scene: what glows
constexpr stage::Rect housing{216, 92, 88, 192};          // the plates' housing
constexpr stage::Point gun{52, axisY}, bend{258, axisY};  // where the beam begins, and bends
constexpr stage::Point plates{230, axisY};                // where it comes between them

constexpr stage::Colour signalColour = 0xFF00FF, sweepColour = 0x00FFFF, beamColour = 0xC7FFD8;

void drawStand(stage::Drawing&, double benchY);  // on the bench at this y
void drawTube(stage::Drawing&);
void drawGun(stage::Drawing&);
void drawAnode(stage::Drawing&);   // around its hole
void drawScreen(stage::Drawing&);  // from its left top corner
void drawHousing(stage::Drawing&);
void drawPlates(stage::Drawing&);      // above, below and behind the beam
void drawFrontPlate(stage::Drawing&);  // before it

}  // namespace elplyn_osciloskop
