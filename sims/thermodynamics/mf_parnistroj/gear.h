// The drive of a steam locomotive: crank, rod and piston, and the gear that moves the valve. The
// return crank swings the expansion link; the radius rod takes as much of that swing as the
// reversing lever lets it, and the combination lever adds a little of the piston's own way.
#pragma once

#include "stage/geometry.h"

namespace mf_parnistroj {

// Lengths in px, from joint to joint.
constexpr double crank = 42, connectingRod = 330, pistonRod = 152;
constexpr double valveWidth = 98, valveTravel = valveWidth / 7;  // to each side of its middle
constexpr double returnCrank = -53;                              // it points back over the axle
constexpr double returnCrankTurn = 36;  // degrees: from the crank's direction
constexpr double eccentricRod = 208, radiusRod = 233, liftingLink = 72;
constexpr double combinationLever = 160, radiusRodPin = 7;  // the radius rod joins it near its top
constexpr double unionLink = 40;
constexpr stage::Point linkPin{0, 71};  // where the eccentric rod moves the link
constexpr stage::Point liftingArm{-54, 32}, reachArm{35, 48};  // of the reversing lever
constexpr double linkRadius = 188;  // of the link's slot, around the radius rod's front end
constexpr double reachRod = -560;   // it reaches back to the cab

// Fixed places, px.
constexpr stage::Point axle{620, 640};  // the one that drives
constexpr double wheelPitch = 190;      // from one driving axle to the next
constexpr double cylinderY = axle.y, valveX = axle.x + 480, valveY = axle.y - 98;
constexpr stage::Point link{axle.x + 207, axle.y - 91};
constexpr stage::Point reversingLever{axle.x + 209, axle.y - 158};
constexpr double valveRodEnd = -85;  // from the valve's middle to the combination lever
constexpr double unionLinkY = 36;    // from the piston rod down to the union link

// A part that is moved: where its own origin lies, and its turn.
struct Pose {
    stage::Point place;
    double turn = 0;                             // degrees
    stage::Point point(stage::Point own) const;  // where a point of its own is
};

struct ValveGear {
    // The crank's angle in radians, 0 straight down; the lever's turn in degrees, 0 forward.
    ValveGear(double angle, double lever);

    stage::Point crankPin;
    Pose MCojnice,           // connecting rod
        MCpist,              // piston
        MCsoupatkovaTyc;     // valve rod
    Pose MCkombinacniPaka,   // combination lever
        MCspojovaciTyc;      // union link
    Pose MCvystrednik,       // return crank
        MCvystrednikovaTyc,  // eccentric rod
        MCkulisa;            // expansion link
    Pose MCkulisovaTyc,      // radius rod
        MCreverzacniTahlo;   // lifting link
    Pose MCreversacniPaka,   // reversing lever
        MCreverzniTyc;       // reach rod
};

}  // namespace mf_parnistroj
