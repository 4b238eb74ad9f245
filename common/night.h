// The sky in which a globe hangs.
#pragma once

#include "stage/drawing.h"

namespace kit {

// Dark blue, from the scene's upper edge to its lower one and far beyond all its edges.
void nightSky(stage::Drawing&, double sceneHeight);
// The air's shine around a globe.
void airGlow(stage::Drawing&, stage::Point middle, double radius);

}  // namespace kit
