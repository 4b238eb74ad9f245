// The small pendulum at the chosen place of the globe, over a dial that lies on the ground there.
#pragma once

#include "common/view3d.h"
#include "sims/gravitation/common/shoreline.h"
#include "sims/gravitation/gp_foucalt/model.h"
#include "stage/item.h"

namespace gp_foucalt {

class CdialFoucalt : public stage::Item {
public:
    CdialFoucalt();

    kit::Place where{48.85, 2};
    // Draws it as it stands now. Returns how near the place is to the viewer: above 0 on the near
    // half.
    double tocime(globalniFoucalt&);
    void arrange(bool isNear);  // stacks its parts as they are seen on the near or the far half

private:
    kit::Point3 toView(const globalniFoucalt&, kit::Point3) const;

    stage::Item &dial, &snuraKoule,  // the dial, the pendulum's tip
        &koule, &snura;              // its bob, its thread
};

}  // namespace gp_foucalt
