// A knot pulled by three stacks of unit weights: over a pulley at the left, straight down, and over
// a pulley at the right.
#pragma once

#include "stage/geometry.h"

namespace mech_rovnobeznik {

constexpr double pulleyRadius = 33.5;  // px
constexpr double odstup = 50;          // px: the knot stays so far from the stands
constexpr double footY = 400;          // px: the stands' feet
constexpr double kladka0 = -40;        // px from the foot to a pulley's lowest place
constexpr double kladka2 = -360;       // and to its highest one

struct Weights {
    int n1;  // weights at the left
    int n2;  // on the knot
    int n3;  // at the right

    double alpha() const;  // rad: of the left string from the upright
    double beta() const;
    // They balance, and both strings rise from the knot.
    bool isPossible() const;
};

struct Stands {
    double x1, x2;  // px
    double h1, h2;  // px from the foot: the pulleys' heights
};

struct Balance {
    stage::Point knot;  // in whole px
    double h1, h2;      // the pulleys' heights, which may have to give way
    bool isAtLimit;     // the knot would have come too close to a stand
};

Balance findBalance(const Weights&, const Stands&);

// Where the string from the knot leaves a pulley, on its upper side; `side` is 1 for the left
// pulley.
stage::Point tangentPoint(stage::Point knot, stage::Point pulley, double side);

}  // namespace mech_rovnobeznik
