// Smoke: puffs that rise, grow, turn and fade.
#pragma once

#include <memory>
#include <vector>

#include "stage/item.h"
#include "stage/time.h"

namespace ac_transformator {

class Kour {
public:
    Kour(stage::Item& scene, stage::Point odkud);
    void delatKour();  // another puff
    stage::Item& particleCanvas;

private:
    const stage::Point odkud;
};

}  // namespace ac_transformator
