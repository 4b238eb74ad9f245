// Smoke: puffs that rise, grow, turn and fade.
#pragma once

#include "stage/item.h"

namespace ac_transformator {

class Smoke {
public:
    Smoke(stage::Item& scene, stage::Point from);
    void delatKour();  // another puff
    stage::Item& particleCanvas;

private:
    const stage::Point from;
};

}  // namespace ac_transformator
