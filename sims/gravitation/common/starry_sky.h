// Space with its stars, behind the Earth, satellites and comets.
#pragma once

#include "stage/module.h"

namespace kit {

void starrySky(stage::Module&);
// The same as an atlas prints it, dark on bright paper, where lines in black and blue must be seen;
// brightest around `middle`.
void starChart(stage::Module&, stage::Point middle);

}  // namespace kit
