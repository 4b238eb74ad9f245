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

    // The dots `MCfoton0`, `MCfoton1` ... lie along the row, this far from each other; the first
    // one, which leads, stays at the origin. They have one colour (`MCbarvaFoton`), as has the wave
    // through them.
    void zmenaVlny(stage::Colour, double spacing);
    void vlnit(double time);  // seconds; each dot does what the one before did a frame ago

    double unrolled = INFINITY;  // px of the row that have left their source; the rest isn't seen

private:
    void drawWave(double time);

    const Wave wave;
    std::vector<stage::Item*> dots;
    stage::Colour shade = 0;
    double gap = 0;  // px from a dot to the next one
};

}  // namespace kit
