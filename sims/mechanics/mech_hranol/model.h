// A frame of three boards between hinged strips leans like a parallelogram. It tips over the edge
// of its base as soon as the plumb line from its middle passes that edge.
//
// Lengths in px, angles in radians. The base lies on the floor z = 0 around the origin; up is -z,
// and the frame leans and falls towards +y.
#pragma once

#include <cmath>

#include "stage/geometry.h"

namespace mech_hranol {

constexpr double prirustek = 1.0 / 24;                // s: the step
constexpr double sirkaDeska = 100, delkaDeska = 100;  // a board along x, along y
constexpr double tloustkaDeska = 10;                  // and its thickness
constexpr double vyska = 330;                         // of the top board's underside

constexpr double delkaProvazku = 82, delkaTezitka = 30;  // of the string, of the bob
constexpr double delkaValce = 6, rTeznice = 6;           // of its upper, cylindrical part
constexpr double dopadTezitka = 160;                     // the y at which the bob's tip lands

inline const double PADrad = std::asin(delkaDeska / vyska);  // the lean at which it tips
inline const double uhelJehlanu =  // the bob's tilt when it lies on its side
    std::atan((delkaTezitka - delkaValce) / rTeznice);

struct Model {
    double SKLON = 0;                                  // of the strips; below 0 towards +y
    bool PADAME = false;                               // the frame has tipped
    bool SPADL = false;                                // the frame lies on the floor
    double cas = 0;                                    // s since it tipped
    double uhelPadani = 0;                             // by which it has fallen
    enum { hangs, onTip, lies } DOTEKteznice = hangs;  // the bob

    void lean(double shift);  // the top board is moved by so many px
    bool falls() const { return PADAME && !SPADL; }
    void padani();                    // one step of the fall
    double uhelTezitkaSklon() const;  // the bob's tilt
};

inline void Model::lean(double shift) {
    SKLON = -std::asin(shift / vyska);
    if (SKLON >= -PADrad) return;
    SKLON = -PADrad;
    PADAME = true;
}

constexpr double uhelDotekTeznice1 = stage::pi / 4;  // of the fall, when the bob meets the floor
constexpr double pomerPadaniTezitka = 7.3;           // the bob turns so much faster than the frame

inline void Model::padani() {
    cas += prirustek;
    uhelPadani = cas * cas;                          // faster by 2 rad/s each second
    const double onGround = stage::pi / 2 - PADrad;  // the strips lie level
    if (uhelPadani > onGround) {
        uhelPadani = onGround;
        SPADL = true;
    }
    if (uhelPadani > uhelDotekTeznice1 && DOTEKteznice == hangs) {
        uhelPadani = uhelDotekTeznice1;
        DOTEKteznice = onTip;
    } else if (uhelPadani > uhelDotekTeznice1 + uhelJehlanu / pomerPadaniTezitka &&
               DOTEKteznice == onTip) {
        DOTEKteznice = lies;
    }
}

inline double Model::uhelTezitkaSklon() const {
    if (DOTEKteznice == hangs) return 0;
    if (DOTEKteznice == lies) return -uhelJehlanu;
    return -pomerPadaniTezitka * (uhelPadani - uhelDotekTeznice1);
}

}  // namespace mech_hranol
