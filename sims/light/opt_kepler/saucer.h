// A flying saucer. Px.
#pragma once

#include "stage/film.h"

namespace opt_kepler {

// The lamp on its top, from which the light comes, is at (0, 0); its belly is `saucerHeight` below.
constexpr double saucerHeight = 32;

constexpr int saucerFrames = 12;  // the lights run round it once
void drawSaucer(stage::Drawing&, int frame);

// With so few details that it is still clear when it is 11 px high.
void drawSmallSaucer(stage::Drawing&);

// The light that it throws down, from its belly at (0, 0).
void drawCone(stage::Drawing&);

}  // namespace opt_kepler
