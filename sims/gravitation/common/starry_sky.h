// Space with its stars, behind the Earth, satellites and comets.
#pragma once

#include "stage/module.h"

namespace kit {

void starrySky(stage::Module&);

// Faint squares around a point, by which a curve's size is read: each is 50 px wide, in the px that
// the curve's sliders give. `scale`: how much smaller the curve is drawn where it would not fit.
void squares(stage::Drawing&, stage::Point middle, double scale = 1);

}  // namespace kit
