// Sources of light that pupils know.
#pragma once

#include "stage/drawing.h"

namespace kit {

enum class Lamp { incandescent, fluorescent, led, halogen };

// The lamp hangs from above; its light comes from (0, 0).
void lamp(stage::Drawing&, Lamp, bool glows);
// An incandescent one on its screw, which ends at y = 82; the glass goes up to y = -45.
void standingBulb(stage::Drawing&, bool glows);
// A candle, its flame at (0, 0), its foot 1.3 times `height` below.
void candle(stage::Drawing&, double height, bool burns);
// Its flame alone. `glow`: with the glow around it.
void candleFlame(stage::Drawing&, double height, bool glow = true);

}  // namespace kit
