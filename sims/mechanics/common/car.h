// A car whose colour changes, as it goes in several simulations of this chapter.
#pragma once

#include "stage/item.h"

namespace kit {

// It faces left and stands on its wheels at (0, 0), 146 px long.
class Car {
public:
    static constexpr double wheelRadius = 17;  // px

    explicit Car(stage::Item& parent);  // draws it on this item
    void paint(stage::Colour);

    stage::Item &MCkapota, &MCkolo1, &MCkolo2;  // the body, the front wheel and the rear one
};

}  // namespace kit
