// Six machines that were to run for ever, as their inventors hoped to see them. Each has a picture
// of what stands still, and one of what moves: `phase` goes from 0 to 1 while the picture's loop
// runs once, and 1 looks like 0.
#pragma once

#include "stage/drawing.h"

namespace mf_perpetuum_mobile {

constexpr stage::Point wheelCentre{480, 250};  // px
constexpr double benchY = 512;                 // px: what the machines stand on
constexpr double shadowDepth = 18;             // px: of their shadows on it

// The hammers of the falling side reach further out.
void drawHammerStand(stage::Drawing&);
void drawHammers(stage::Drawing&, double phase);

// More balls lie on the long slope than on the short one.
void drawWedge(stage::Drawing&);
void drawChain(stage::Drawing&, double phase);

// The water turns the wheel, and the wheel pumps the water up again.
void drawWaterMachine(stage::Drawing&);
void drawWaterWheel(stage::Drawing&, double phase);

// The floats in the water pull the whole belt up.
void drawTank(stage::Drawing&);
void drawFloats(stage::Drawing&, double phase);

// Much heavy water in the cup presses the little in the pipe over its rim.
void drawCup(stage::Drawing&);
void drawOverflow(stage::Drawing&, double phase);

// Balls in bent grooves roll outward on the falling side, inward on the rising one.
void drawDisc(stage::Drawing&);
void drawGroove(stage::Drawing&);  // one of twelve, the axle at (0, 0)
void drawBall(stage::Drawing&);
// Where the ball lies in its groove, which has turned by `turn` degrees from the top.
stage::Point ballInGroove(double turn);

}  // namespace mf_perpetuum_mobile
