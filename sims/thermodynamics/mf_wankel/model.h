// A rotary engine in numbers. The rotor's toothed ring rolls round a fixed wheel, so its centre
// circles the shaft's axis three times while the rotor turns once.
#pragma once

#include "stage/geometry.h"

namespace mf_wankel {

constexpr double R = 84;  // px: pitch radius of the rotor's ring
constexpr double r = 56;  // px: and of the wheel on which it rolls
constexpr double eccentricity = R - r;
constexpr double cornerRadius = 173.2;  // px from the rotor's centre to its corners

// Where the rotor is, from the shaft's axis.
struct Pose {
    double shaft, rotor;  // degrees that shaft and rotor have turned
    stage::Point middle;  // the rotor's centre
};
Pose poseAt(double uhelS);  // after so many degrees of rolling round the fixed wheel

// Where a corner of the rotor, or what stands so many px beyond it, is when the rotor has turned by
// an angle: the corners never leave the housing's wall.
stage::Point wallAt(double angle, double beyond = 0);

// --- The strokes. Each takes 180 of the 720 degrees of a cycle.
enum class Stroke {
    expanze,  // power
    vyfuk,    // exhaust
    sani,     // intake
    komprese  // compression
};
struct Phase {
    Stroke stroke;
    int t;  // degrees since it began
};
Phase phaseOf(int chamber, int cycle);  // chamber 0 to 2; degrees of the cycle

}  // namespace mf_wankel
