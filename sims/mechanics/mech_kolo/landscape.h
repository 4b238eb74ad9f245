// The country that the bike rides through, and what stands behind the scene's first screen.
#pragma once

#include "stage/drawing.h"

namespace mech_kolo::landscape {

// Behind the bike alone: no ground that it could move over.
void atelier(stage::Drawing&, double sirka, double vyska, double podlaha);

// Sky and mountains, so far away that no ride brings them nearer.
void dalky(stage::Drawing&, double sirka, double vyska);

// Fields, trees and houses along a road at y = 0, from x to x; the meadow before it reaches down to
// `dole`.
void krajina(stage::Drawing&, double od, double po, double dole);

}  // namespace mech_kolo::landscape
