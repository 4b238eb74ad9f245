// How a locomotive runs: on the way s its wheels of the radius R turn by s / R.
#pragma once

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"

namespace mf_parnistroj {

constexpr double prirustek = 1.0 / 12;  // s that a step takes
constexpr double posunPrazcu = 92;      // px from sleeper to sleeper
// px: radii of the driving wheels, which roll over just six sleepers in a turn, and the small ones
constexpr double polomer1 = 6 * posunPrazcu / (2 * stage::pi), polomer2 = polomer1 / 2;

constexpr double leverBack = 72, leverStep = 4;  // degrees: the reversing lever, backwards; a step

struct Ride {
    double rychlost = 100;    // px/s: v
    double s = 0;             // px that it has gone forward
    bool kreslit = true;      // it runs
    bool vpred = true;        // forward, to the right
    bool zmenitSmer = false;  // the reversing lever swings, and the wheels stand
    double lever = 0;         // degrees that it has swung back

    void step() {
        if (!zmenitSmer) s += (vpred ? 1 : -1) * rychlost * prirustek;
    }
    // Returns whether the lever has arrived. It may go a step too far, never more.
    bool moveLever() {
        lever =
            std::clamp(lever + (vpred ? -leverStep : leverStep), -leverStep, leverBack + leverStep);
        return vpred ? lever <= 0 : lever >= leverBack;
    }
    // Radians that the wheels have turned, less whole turns.
    double angle() const { return std::fmod(s / polomer1, 2 * stage::pi); }
};

}  // namespace mf_parnistroj
