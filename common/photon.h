// A photon as a short wave packet: a row of dots that ripple across it like a piece of a wave.
#pragma once

#include <vector>

#include "stage/item.h"

namespace kit {

class Photon : public stage::Item {
public:
    struct Wave {
        int dots = 10;
        double amplitude = 6;  // px
        double speed = 10;     // rad/s
        double radius = 1.8;   // px: of a dot
        bool upright = false;  // the row lies along y and ripples along x
    };
    explicit Photon(const Wave&);

    // The dots `MCfoton0`, `MCfoton1` ... lie along the row, this far from each other; the first
    // one, which leads, stays at the origin. They have one colour (`MCbarvaFoton`) and a pale rim.
    void zmenaVlny(stage::Colour, double spacing);
    void vlnit(double cas);  // seconds; each dot does what the one before did a frame ago
    stage::Item& dot(int i) { return *dots[i]; }

private:
    const Wave wave;
    std::vector<stage::Item*> dots;
};

}  // namespace kit
