// What four-stroke engines share, cut open: block, head and crankcase, the valves with their gear,
// and the ways of the gas past them. Places in px from the crank's centre.
#pragma once

#include "sims/thermodynamics/common/engine_gas.h"

namespace kit::engine {

constexpr double valveX = 29;    // the valves stand so far from the middle
constexpr double pipeY = -274;   // the axis of the pipes
constexpr double halfPipe = 17;  // half their width inside
constexpr double camWheel = 58;  // pitch radius of the cams' wheels; the crank's has half of it
constexpr double camX = 1.5 * camWheel;  // the cams stand so far from the middle

// --- What stands still, from the back to the front.
struct Body {
    double left = 380, right = 380;  // how far the pipes reach
    double crankcase = camX;         // and the crankcase, up to its last wheel
};
void drawCavities(stage::Drawing&, const Body&);  // the spaces inside, behind all that moves
void drawBlock(stage::Drawing&, const Body&);     // the cut metal around them

// --- Below the piston, with its pin at (0, 0).
void drawBelowPiston(stage::Drawing&);  // the empty cylinder
void drawShadow(stage::Drawing&);       // and the piston's shadow in it

// --- The valve gear.
double camLift(double share);  // px that a cam lifts, 0..1 of the way up its flank
// A cam whose flanks take so many degrees each; turned by `turn` its nose points up.
void drawCam(stage::Drawing&, double flank, double turn);
// Push rod, rocker and valve with its spring; frame 1 closed, the last one open. The intake's; the
// exhaust's is its mirror image.
class ValveGear : public stage::Film {
public:
    explicit ValveGear(int frames);

private:
    stage::Item& valve = add("valve");
    stage::Item& valveSpring = add("spring");
    stage::Item& pushRod = add("pushRod");
    stage::Item& rocker = add("rocker");
};

// --- The gas. `crankTurn`: degrees that the crank has turned when the flow shows the frame.
struct Queue {
    double first, spacing;  // px before the valve where the particles wait
    double speed;           // px a frame
};
constexpr int intakeFrames = 90;
stage::Point intakePlace(int marker, int frame, const Queue&, double crankTurn);
stage::Point exhaustPlace(int marker, int frame, double crankTurn);

}  // namespace kit::engine
