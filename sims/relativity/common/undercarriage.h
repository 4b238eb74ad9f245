// What the trucks run on: five wheels, and springs on which the body bounces.
#pragma once

#include <array>
#include <string>

#include "stage/item.h"

namespace kit {

class Undercarriage {
public:
    // In px; places are seen from the truck.
    struct Settings {
        std::array<double, 5> axles;  // x of each wheel
        double axleHeight, wheelRadius;
        double springsOffset = 0;  // x of the springs' item
    };
    // The wheels `MCkolo1` to `MCkolo5` are part of the truck.
    Undercarriage(stage::Item& truck, stage::Item& springs, stage::Item& body, const Settings&);

    void bounce();  // for one frame

private:
    stage::Item &springs, &body;
    std::array<stage::Item*, 5> wheels;
    int KDY = 0;  // 0 to 5: the frame of a bounce
};

}  // namespace kit
