// What the bike looks like, part by part. Its (0, 0) lies on the road below the front edge of the
// front wheel; parts that turn have their axle at (0, 0).
#pragma once

#include "stage/drawing.h"

namespace mech_kolo::bike {

void drawShadow(stage::Drawing&);  // on the road
void drawFrame(stage::Drawing&);   // frame, fork, saddle, bars and what is fixed to them
// Tyres and rims: they look the same however they turn, so they stand still.
void drawRims(stage::Drawing&);
void drawSpokes(stage::Drawing&);  // a wheel's hub and spokes, with the valve
void drawChainrings(stage::Drawing&);
void drawCrank(stage::Drawing&);                               // pointing right
void drawPedal(stage::Drawing&);                               // lying level
void drawSprocket(stage::Drawing&, double radius, int teeth);  // a small chain wheel
void drawJockeyArm(stage::Drawing&);  // the arm that holds the two small wheels
// The chain, which moves on by one link in its pictures, 1 to 36: what of it lies before the frame,
// or what lies behind.
constexpr int chainPictures = 36;
void drawChain(stage::Drawing&, int picture, bool inFront);

}  // namespace mech_kolo::bike
