// A whole series at a glance: a staircase that its nuclei come down.
#pragma once

#include "sims/nuclear/jadro_rady/series.h"
#include "stage/drawing.h"

namespace jadro_rady {

// From the nuclide that the series is chosen by to the stable one, named at the foot. The middle of
// its lower edge lies at `foot`.
void drawStairs(stage::Drawing&, const Series&, stage::Point foot);

}  // namespace jadro_rady
