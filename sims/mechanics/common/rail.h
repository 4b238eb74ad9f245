// The rail under the ceiling that pulleys hang from.
#pragma once

#include "stage/module.h"

namespace kit {

// Across the whole screen, held by rods from above.
void ceilingRail(stage::Module&, double top, double thickness);

}  // namespace kit
