// Sources of light that pupils know.
#pragma once

#include "stage/drawing.h"

namespace kit {

enum class Lamp { zarovka, zarivka, led, halogen };  // incandescent, fluorescent, LED, halogen

// The lamp hangs from above; its light comes from (0, 0).
void lamp(stage::Drawing&, Lamp, bool sviti);
// A candle `vyska` px high, its flame at (0, 0).
void candle(stage::Drawing&, double vyska, bool hori);
void candleFlame(stage::Drawing&, double vyska);  // its flame alone

}  // namespace kit
