// The body that the molecules make up, a block of copper that one sees through, and what it stands
// on: two bricks. All is drawn anew as the view sways.
#pragma once

#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"

namespace mf_vnitrni_energie {

void drawBricks(stage::Drawing&, const globalniVnitrni&);  // with their shadow
// The faces behind the molecules, and those before them, `overhang` px beyond the outer ones.
void drawBody(stage::Drawing& behind, stage::Drawing& inFront, const globalniVnitrni&,
              double overhang);

constexpr double bodyOverhang = 22;  // px: so much room the swings need when it is hot

}  // namespace mf_vnitrni_energie
