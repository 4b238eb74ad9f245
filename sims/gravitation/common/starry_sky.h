// Space with its stars, behind the Earth, satellites and comets.
#pragma once

#include "stage/module.h"

namespace kit {

void starrySky(stage::Module&);

// Faint squares around a point, by which a curve's size is read: 50 to a side, in the px that its
// sliders give. `scale`: how much smaller it is drawn where it would not fit.
void squares(stage::Drawing&, stage::Point middle, double scale = 1);

}  // namespace kit
