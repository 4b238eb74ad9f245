// The rays of a thin lens in a diagram.
#pragma once

#include "sims/light/common/ray_diagram.h"

namespace kit {

class Cocka {
public:
    // `okraj`: px from the scene's edge to the lens's.
    Cocka(stage::Module& scene, bool spojna, double okraj);

    RayDiagram diagram;

private:
    void znacky();
    std::vector<CestaPaprsku> cesty();
    void ukazovatko(stage::Drawing&, stage::Point);

    const bool spojna;
    const double okraj;
    stage::Item &MC_F1, &MC_F2, &MC_C1, &MC_C2;
};

// A thin lens, `vyska` px high, its middle at (0, 0).
void kresliCocku(stage::Drawing&, double vyska, bool spojna);

}  // namespace kit
