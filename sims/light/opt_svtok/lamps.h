// The light of household lamps: its glow and its spectrum.
#pragma once

#include "common/lamps.h"

namespace opt_svtok {

constexpr double sirkaSpektra = 640, vyskaSpektra = 300;  // px

void kresliZari(stage::Drawing&, kit::Lamp);
// Only the coloured area under the curve, from 380 to 760 nm.
void kresliSpektrum(stage::Drawing&, kit::Lamp);

}  // namespace opt_svtok
