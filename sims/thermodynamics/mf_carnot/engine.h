// The engine that works along the cycle: a lying cylinder cut open, its piston, rod and flywheel.
// Places in px of the scene.
#pragma once

#include "stage/item.h"

namespace mf_carnot {

constexpr double crank = 23.5, rod = 99.85;  // px: crank pin from the axle, the rod's length
constexpr stage::Point flywheel{578, 290};   // the flywheel's axle
constexpr double benchY = 344;               // y that all stands on

struct Crank {
    double distance;  // px from the axle to the rod's end in the piston
    double tilt;      // degrees: the rod's
};
Crank crankAt(double angle);  // radians on from where the gas has its least volume

// Around the rod's end at the start: the piston from its crown to its skirt, and the gas before it.
constexpr double startX = flywheel.x - rod - crank;
constexpr double crown = 28, skirt = 22;
constexpr double leastGas = 5.2;  // px of gas at 1 dm^3; at 10 dm^3 the crank adds 47
constexpr double closedEnd = startX - crown - leastGas;  // x of the cylinder's closed end
constexpr double halfBore = 24;

void drawStand(stage::Drawing&);     // behind all: the bed, the bearing, the inside of the cylinder
void drawGas(stage::Drawing&);       // from the closed end on, as far as the piston goes
void drawHeatFlow(stage::Drawing&);  // the shimmer of heat that passes into the gas or out
void drawPiston(stage::Drawing&);    // its pin at (0, 0)
void drawCylinder(stage::Drawing&);  // the cut walls, before the piston
void drawFlywheel(stage::Drawing&);  // the axle at (0, 0), the crank pin at its left
void drawRod(stage::Drawing&);       // from the piston's pin at (0, 0) to the right

// What touches the closed end, which lies at (0, 0).
void drawHeating(stage::Drawing&);  // copper in a flame
void drawCooling(stage::Drawing&);  // ice

}  // namespace mf_carnot
