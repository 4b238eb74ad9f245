// The device's own position, on a card that shows once there is one.
#pragma once

#include <array>

#include "sims/gravitation/common/shoreline.h"
#include "stage/text.h"

namespace gp_sourad_geol {

class Position {
public:
    Position(stage::Item& scene, stage::Point leftTop);

    void clear();
    void show(kit::Place);

private:
    stage::Item& card;
    std::array<stage::Text*, 4> texts;  // degrees and minutes of latitude and longitude
};

}  // namespace gp_sourad_geol
