// A rotary engine in numbers. The rotor's toothed ring rolls round a fixed wheel, so its centre
// circles the shaft's axis three times while the rotor turns once.
#pragma once

#include "stage/geometry.h"

namespace mf_wankel {

constexpr double R = 84;  // px: pitch radius of the rotor's ring
constexpr double r = 56;  // px: and of the wheel on which it rolls
constexpr double vystrednost = R - r;
constexpr double hrot = 173.2;  // px from the rotor's centre to its corners

// The rotor after so many degrees of rolling, from the shaft's axis.
struct Poloha {
    double hridel, rotor;  // degrees that shaft and rotor have turned
    stage::Point stred;    // the rotor's centre
};
Poloha poloha(double uhelS);

// Where a corner of the rotor, or what stands so many px beyond it, is when the rotor has turned by
// an angle: the corners never leave the housing's wall.
stage::Point stena(double uhel, double dal = 0);

// --- The strokes. Each takes 180 of the 720 degrees of a cycle.
enum class Takt { expanze, vyfuk, sani, komprese };  // power, exhaust, intake, compression
struct Faze {
    Takt takt;
    int t;  // degrees since it began
};
Faze faze(int komora, int cyklus);  // chamber 1 to 3, degrees

}  // namespace mf_wankel
