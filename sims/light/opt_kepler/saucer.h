// A flying saucer. Px.
#pragma once

#include "stage/film.h"

namespace opt_kepler {

// The lamp on its top, from which the light comes, is at (0, 0); its belly is `vyskaTalire` below.
constexpr double vyskaTalire = 32;

constexpr int snimkuTalire = 12;  // the lights run round it once
void kresliTalir(stage::Drawing&, int snimek);

// As a picture that is still one when it is 11 px high.
void kresliObraz(stage::Drawing&);

// The light that it throws down, from its belly at (0, 0).
void kresliKuzel(stage::Drawing&);

}  // namespace opt_kepler
