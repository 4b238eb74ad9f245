// Maxwell's pendulum: a wheel that hangs by two threads wound on its axle. It falls while they
// unwind, spins on, and winds itself up again. Lengths in px, heights from the base up.
#pragma once

#include "stage/geometry.h"

namespace mech_maxwell {

constexpr int fps = 24;
constexpr double prirustek = 1.0 / fps;  // s: the step
constexpr double k = 0.001;              // m in one px
constexpr double g = 10;                 // m/s^2
constexpr double m = 0.4;                // kg: the wheel's mass

constexpr double setrvacnikRbig = 60;   // the disc's radius
constexpr double setrvacnikRsmall = 5;  // the radius of the axle that the threads wind on
// These measures as the scene shows them.
constexpr const char* dimensions = "m = 0.4 [kg ] R = 60 [mm ] r = 5 [mm]";
// kg m^2: the disc's moment of inertia
constexpr double I = 0.5 * m * (setrvacnikRbig * k) * (setrvacnikRbig * k);

// The wheel's centre falls by twelve turns of thread and a quarter.
constexpr double maxVyskaStart = 465;
constexpr double turnOfThread = 2 * stage::pi * setrvacnikRsmall;
constexpr double dojezd = turnOfThread / 4;  // the thread of that quarter turn
constexpr double minVyska = maxVyskaStart - 12 * turnOfThread - dojezd;

struct Energy {  // J
    double potential;
    double translational;  // of the fall
    double rotational;     // of the spin
    double lost;           // to friction
};

class Model {
public:
    void reset();  // to the start, at the top
    void step();
    bool damp();  // friction takes its part; true: it has ended the run
    Energy energy() const;

    double cas = 0;                   // s since the last turn, at the top or at the bottom
    double poloha = maxVyskaStart;    // height of the wheel's centre
    double maxVyska = maxVyskaStart;  // where it turns at the top; friction lowers it
    double polohaUhel = 0;            // degrees that the wheel has turned
    bool faze = true;  // the threads hang on the axle's far side: they change it at every bottom

    double polohaUhelR() const;  // `polohaUhel` in radians
    double uhelUchytu() const;   // radians: where the threads leave the axle
    // From the threads to the axle's middle.
    double posunKyvadla() const { return faze ? -setrvacnikRsmall : setrvacnikRsmall; }

private:
    void turnAtBottom();
    void turnAtTop();

    bool smer = true;      // it falls
    double casPred = 0;    // s that the last fall took
    double startUhel = 0;  // degrees at the last turn
};

// J: all that the pendulum has at its start.
constexpr double EnergieCelkem = m * g * (maxVyskaStart - minVyska) * k;

}  // namespace mech_maxwell
