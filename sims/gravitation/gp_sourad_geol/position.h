// The device's own position, on a card that shows once there is one.
#pragma once

#include <array>

#include "sims/gravitation/common/shoreline.h"
#include "stage/text.h"

namespace gp_sourad_geol {

class Poloha {
public:
    Poloha(stage::Item& scene, stage::Point leftTop);

    void vyprazdni();
    void ukaz(kit::Place);

private:
    stage::Item& karta;
    std::array<stage::Text*, 4> zem;  // degrees and minutes of latitude and longitude
};

}  // namespace gp_sourad_geol
