// The diesel's injection: a tank, a pump on a cam of its own, and the nozzle in the cylinder's
// roof.
#pragma once

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_diesel {

constexpr double pumpX = kit::engine::camX + 2 * kit::engine::camWheel;  // px right of the crank

void drawFuel(stage::Drawing&);                  // all that stands still, around the crank's centre
constexpr int flameFrames = 8;                   // over before the next flame, at any speed
void drawInjection(stage::Drawing&, int frame);  // fuel from the nozzle at (0, 0), then its fire

// The pump's rod, on the cam's axis at (0, 0).
class PumpRod : public stage::Film {
public:
    PumpRod();
};

}  // namespace mf_diesel
