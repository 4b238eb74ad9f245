// What four-stroke engines share, cut open: block, head and crankcase, the valves with their gear,
// and the ways of the gas past them. Places in px from the crank's centre.
#pragma once

#include "sims/thermodynamics/common/engine_gas.h"

namespace kit::engine {

constexpr double valveX = 29;    // the valves stand so far from the middle
constexpr double pipeY = -274;   // the axis of the pipes
constexpr double halfPipe = 17;  // half their width inside
// The cams' wheels. The crank's wheel drives them, with half their teeth and half their radius.
constexpr int camTeeth = 28;
constexpr double camTooth = 360.0 / camTeeth;  // degrees from tooth to tooth
constexpr double camWheel = 58;
constexpr double camX = 1.5 * camWheel;  // the cams stand so far from the middle

// --- What stands still, from the back to the front.
struct Body {
    double left = 353, right = 380;  // how far the pipes reach
    double crankcase = camX;         // how far right the crankcase's last wheel stands
};
void drawPipes(stage::Drawing&, const Body&);     // from inside, on to the valves
void drawCavities(stage::Drawing&, const Body&);  // cylinder and crankcase from inside
void drawBlock(stage::Drawing&, const Body&);     // the cut metal around them

// --- Below the piston, its pin at (0, 0).
void drawBelowPiston(stage::Drawing&);  // the empty cylinder
void drawShadow(stage::Drawing&);       // and the piston's shadow in it

// --- The valve gear.
double camLift(double share);  // px that a cam lifts, 0..1 of the way up its flank

struct Cam {                // angles in degrees
    double flank;           // how much of it each flank takes
    double peak;            // how far its wheel has turned when its nose points up
    double turn = 0;        // of the cam on the wheel
    double firstTooth = 0;  // how many teeth further on the wheel's first one stands
};
// Makes an item a cam's wheel, with the cam `MCvacka` on it.
void buildCamWheel(stage::Item&, stage::Point middle, const Cam&);
// Push rod, rocker and valve with its spring; frame 1 closed, the last one open. The exhaust's is
// the intake's mirror image.
class ValveGear : public stage::Film {
public:
    enum Side { intake = 1, exhaust = -1 };
    ValveGear(int frames, stage::Point centre, Side);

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
