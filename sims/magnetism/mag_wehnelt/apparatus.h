// What stands on the bench: the tube between its two coils, and the sources that feed gun and
// coils.
#pragma once

#include "sims/magnetism/mag_wehnelt/gun.h"

namespace mag_wehnelt {

constexpr double banka = 91.5;                // px: the bulb's radius
constexpr stage::Point stred{329, 188};       // px: its middle
constexpr double benchY = 296;                // px
constexpr View view{-79.6, 15.5, 3};          // of the beam and the field
constexpr View gunView{posunUhel, 0, 362.6};  // of the gun when it stands upright

// A source with its meter. Its sockets are on the side of the tube.
struct Source {
    stage::Rect casing;
    bool onLeft;  // of the tube
    const char* unit;
    int lowest, highest;     // at the ends of its scale
    int markStep, longStep;  // from mark to mark, from long mark to long mark

    static constexpr double radius = 44;    // px: of the meter's scale
    static constexpr double endAngle = 60;  // degrees: the needle's at the scale's ends
    double angle(double value) const {
        return endAngle * ((value - lowest) * 2 / (highest - lowest) - 1);
    }
    stage::Point needleAxis() const { return {casing.x + casing.width / 2, casing.y + 66}; }
};
constexpr Source voltageSource{{12, 150, 132, benchY + 4 - 150}, true, "V", 0, 16, 1, 4},
    currentSource{{496, 150, 132, benchY + 4 - 150}, false, "A", -14, 14, 2, 6};

void drawLight(stage::Drawing&);      // of the beam, on wall and bench
void drawApparatus(stage::Drawing&);  // without the meters' needles and the front coil
void drawFrontCoil(stage::Drawing&);

}  // namespace mag_wehnelt
