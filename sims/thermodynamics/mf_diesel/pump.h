// The diesel's injection: a tank, a pump on a cam of its own, and the nozzle in the cylinder's
// roof.
#pragma once

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_diesel {

constexpr double cerpadloX = kit::engine::vacky + 2 * kit::engine::kolo;  // px right of the crank

void kresliPalivo(stage::Drawing&);             // all that stands still, around the crank's centre
constexpr int delkaPlamene = 8;                 // frames: over before the next one, at any speed
void kresliVstrik(stage::Drawing&, int frame);  // fuel from the nozzle at (0, 0), then its fire

// The pump's rod, on the cam's axis at (0, 0).
class TahloStrik : public stage::Film {
public:
    TahloStrik();
};

}  // namespace mf_diesel
