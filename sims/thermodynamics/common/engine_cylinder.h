// What is in a cylinder: the charge with its fire, and the piston that the crank drives. `centre`
// is the middle of the crank, in px on the scene.
#pragma once

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_gas.h"

namespace kit::engine {

// Places in px from the crank's centre. At 0 degrees the pin is below it.
struct Crank {
    stage::Point pin;
    double tilt;    // degrees: the rod's
    double piston;  // y of the piston's pin
};
Crank crankAt(double turn);  // degrees

class Piston {
public:
    // Draws the crank, and adds `MCpist` and `MCojnice` to the scene. `skirt`: px below the pin.
    Piston(stage::Item& scene, stage::Item& crank, stage::Point centre, double skirt);
    double follow(double turn);  // the crank's, in degrees; returns the y of the piston's pin
    // Spreads a charge above it: columns of five over so many px, each particle at random up to
    // `jitter` px beside its place.
    void spread(const Particles& charge, double width, double jitter) const;

    stage::Item &MCpist, &MCojnice;  // piston, rod

private:
    const stage::Point centre;
};

constexpr double chargeTop = roofY + rozptyl + 1;  // px from the crank's centre

// What is lit at the top of the charge: dark on frame 1, seen `reach` px down from the roof. Once
// it plays it burns out by itself.
class Fire : public stage::Film {
public:
    explicit Fire(stage::Point centre, double reach = -roofY, int frames = 12, Draw = drawIgnition);
};

}  // namespace kit::engine
