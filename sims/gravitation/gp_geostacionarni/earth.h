// The picture of the Earth, and the spot on it that lies beneath the satellite.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace gp_geostacionarni {

void nakresliZemi(stage::Drawing&, const kit::Globe&);
// The spot. `angle`: the satellite's on its orbit, rad.
void nakresliStopu(stage::Drawing&, const kit::Globe&, double angle);

}  // namespace gp_geostacionarni
