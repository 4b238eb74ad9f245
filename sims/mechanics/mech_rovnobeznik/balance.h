// A knot pulled by three stacks of unit weights: over a pulley at the left, straight down, and over
// a pulley at the right.
#pragma once

#include "stage/geometry.h"

namespace mech_rovnobeznik {

constexpr double r = 33.5;        // px: a pulley's radius
constexpr double odstup = 50;     // px: the knot stays so far from the stands
constexpr double pata = 400;      // px: the stands' feet
constexpr double kladka0 = -40;   // px from the foot to a pulley's lowest place
constexpr double kladka2 = -360;  // and to its highest one

struct Zavazi {
    int z1;  // weights at the left
    int z2;  // on the knot
    int z3;  // at the right

    double alfa() const;  // rad: of the left string from the upright
    double beta() const;
    // They balance, and both strings rise from the knot.
    bool jeMozne() const;
};

struct Stojany {
    double x1, x2;  // px
    double h1, h2;  // px from the foot: the pulleys' heights
};

struct Rovnovaha {
    stage::Point uzel;  // in whole px
    double h1, h2;      // the pulleys' heights, which may have to give way
    bool naMezi;        // the knot would have come too close to a stand
};

Rovnovaha najdiRovnovahu(const Zavazi&, const Stojany&);

// Where the string from the knot leaves a pulley, on its upper side; `smer` is 1 for the left
// pulley.
stage::Point tecna(stage::Point uzel, stage::Point kladka, double smer);

}  // namespace mech_rovnobeznik
