// A photon as a short wave packet: a piece of a sine that fades at both ends.
#pragma once

#include <cmath>
#include <vector>

#include "stage/item.h"

namespace kit {

class Photon : public stage::Item {
public:
    struct Wave {
        int dots = 10;
        double amplitude = 6;  // px
        double speed = 10;     // rad/s
        bool upright = false;  // the row lies along y and ripples along x
    };
    explicit Photon(const Wave&);

    // Another colour and another wavelength, which grows with the `spacing` of the dots, in px.
    // These, `MCfoton0`, `MCfoton1` ..., lie along the row; the first one, which leads, stays at
    // the origin. With a spacing below 0 the others lie to its left (or above it).
    void zmenaVlny(stage::Colour, double spacing);
    // Shows the ripples at this time, in s. Each dot does what the one before did a frame ago.
    void vlnit(double time);

    double unrolled = INFINITY;  // px of the row that have left their source; the rest isn't seen

private:
    void drawWave(double time);

    const Wave wave;
    std::vector<stage::Item*> dots;
    stage::Colour shade = 0;
    double gap = 0;  // px from a dot to the next one
};

}  // namespace kit
