// What the trucks run on: five wheels, and springs on which the body bounces.
#pragma once

#include <array>
#include <string>

#include "stage/item.h"

namespace kit {

class Undercarriage {
public:
    // Where the wheels turn, px from the truck, and where the springs stand, from their own item.
    struct Settings {
        std::array<double, 5> axles;
        double axleHeight, wheelRadius;
        double springsFrom = 0;
    };
    // The wheels `MCkolo1` to `MCkolo5` are part of the truck.
    Undercarriage(stage::Item& truck, stage::Item& springs, stage::Item& body, const Settings&);

    void bounce();  // for one frame

private:
    stage::Item &springs, &body;
    std::array<stage::Item*, 5> wheels;
    int KDY = 0;  // its phase
};

}  // namespace kit
