// Pale hills and mountains far away, to the edges of the screen; after kit::outdoors.
#pragma once

#include "stage/module.h"

namespace kit {

void hills(stage::Module&, double ground);

// The scene's x at the right edge of the screen that it opens on: a scale's last number is left out
// where that would cut it.
double rightEdge(const stage::Module&);

}  // namespace kit
