// The rays of a thin lens in a diagram.
#pragma once

#include "sims/light/common/ray_diagram.h"

namespace kit {

class Lens {
public:
    struct Form {
        bool converges;  // else it spreads the light
        double margin;   // px from the scene's edge to the lens's
    };
    Lens(stage::Module& scene, const Form&);

    RayDiagram diagram;

private:
    void placeMarks();
    std::vector<RayPath> paths();
    void drawPointerRay(stage::Drawing&, stage::Point);

    const bool converges;
    const double margin;
    // F and F', and 2F and 2F', twice as far from the lens.
    stage::Item &MC_F1, &MC_F2, &MC_C1, &MC_C2;
};

// A thin lens, `height` px high, its middle at (0, 0).
void drawLens(stage::Drawing&, double height, bool converges);

}  // namespace kit
