// The country that the bike rides through, and what stands behind the scene's first screen.
#pragma once

#include "stage/item.h"

namespace mech_kolo::landscape {

constexpr double overhang = 340;  // px that the country goes on beside the scene, for long screens

// Behind the bike alone: no ground that it could move over.
void drawStudio(stage::Drawing&, double width, double height, double floorY);

// Mountains so far away that no ride brings them nearer, and the sky, which goes on `above` px
// over the picture.
void drawHorizon(stage::Drawing&, double width, double height, double above);

// What stands in one stretch of the country; it comes again and again along the road.
stage::Drawing treesAndHouses();
// Fields and that scenery along a road at y = 0, from one x to another; the meadow before the road
// reaches down to `bottom`.
void drawCountry(stage::Item& into, const stage::Drawing& scenery, double from, double to,
                 double bottom);

}  // namespace mech_kolo::landscape
