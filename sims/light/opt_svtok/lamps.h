// Four household lamps and the spectra of their light.
#pragma once

#include "stage/drawing.h"

namespace opt_svtok {

enum class Lampa { zarovka, zarivka, led, halogen };  // incandescent, fluorescent, LED, halogen

constexpr double sirkaSpektra = 640, vyskaSpektra = 300;  // px

// The lamp hangs from the ceiling; its light comes from (0, 0).
void kresliLampu(stage::Drawing&, Lampa, bool sviti);
void kresliZari(stage::Drawing&, Lampa);
// Only the coloured area under the curve, from 380 to 760 nm.
void kresliSpektrum(stage::Drawing&, Lampa);

}  // namespace opt_svtok
