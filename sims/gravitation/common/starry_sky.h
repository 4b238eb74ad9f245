// Space with its stars, behind the Earth, satellites and comets.
#pragma once

#include "stage/module.h"

namespace kit {

void starrySky(stage::Module&);

// Faint squares around a point. Their sides are 50 px long as a curve is set, so that one which is
// drawn smaller, by `scale`, still says how large it is.
void squares(stage::Drawing&, stage::Point middle, double scale = 1);

}  // namespace kit
