// Pale hills and mountains far away, to the edges of the screen; after kit::outdoors.
#pragma once

#include "stage/module.h"

namespace kit {

void hills(stage::Module&, double horizonY);

}  // namespace kit
