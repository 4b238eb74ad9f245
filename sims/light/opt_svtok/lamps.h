// The light of household lamps: its glow and its spectrum.
#pragma once

#include "common/lamps.h"

namespace opt_svtok {

constexpr double spectrumWidth = 640, spectrumHeight = 300;  // px
constexpr int shortest = 380, longest = 760;                 // nm: at its ends
constexpr double spectrumX(double nm) {
    return spectrumWidth * (nm - shortest) / (longest - shortest);
}

void drawGlow(stage::Drawing&, kit::Lamp);
// Only the coloured area under the curve.
void drawSpectrum(stage::Drawing&, kit::Lamp);

}  // namespace opt_svtok
