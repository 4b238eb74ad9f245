// The country that the bike rides through, and what stands behind the scene's first screen.
#pragma once

#include "stage/item.h"

namespace mech_kolo::landscape {

constexpr double presah = 340;  // px that the country goes on beyond the scene, for long screens

// Behind the bike alone: no ground that it could move over.
void atelier(stage::Drawing&, double sirka, double vyska, double podlaha);

// Sky and mountains, so far away that no ride brings them nearer. The
// sky goes on so far above.
void dalky(stage::Drawing&, double sirka, double vyska, double nahoru);

// What stands in one stretch of the country; it comes again and again along the road.
stage::Drawing stromyADomy();
// Fields and those things along a road at y = 0, from x to x; the meadow before it reaches down to
// `dole`.
void krajina(stage::Item& kam, const stage::Drawing& veciUseku, double od, double po, double dole);

}  // namespace mech_kolo::landscape
