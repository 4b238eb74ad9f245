// The light of household lamps: its glow and its spectrum.
#pragma once

#include "common/lamps.h"

namespace opt_svtok {

constexpr double spectrumWidth = 640, spectrumHeight = 300;  // px

void drawGlow(stage::Drawing&, kit::Lamp);
// Only the coloured area under the curve, from 380 to 760 nm.
void drawSpectrum(stage::Drawing&, kit::Lamp);

}  // namespace opt_svtok
