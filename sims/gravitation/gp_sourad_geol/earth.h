// What is drawn on the globe: its lines and coasts, or the two angles that make a place's
// coordinates.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

constexpr stage::Colour barva_oranzova = 0xFF9900;  // the current pin's parallel and meridian
constexpr stage::Colour barva_cervena = 0xFF0000;   // longitude, the equator, the prime meridian
constexpr stage::Colour barva_modra = 0x0000FF;     // latitude
constexpr stage::Colour gridColour = 0x0099FF;      // the other parallels and meridians
constexpr stage::Colour barva_obratnik = 0x00CC00;  // tropics
constexpr stage::Colour barva_seda = 0xFF00FF;      // polar circles

struct Lines {  // which ones are drawn
    bool parallels, meridians, tropicOfCancer, tropicOfCapricorn, arcticCircle, antarcticCircle;
};

// `pin`: the current pin's place; `speed`: degrees a frame.
void nakresliZemi(stage::Drawing&, const kit::Globe&, const Lines&, kit::Place pin, double speed);
void drawAngles(stage::Drawing&, const kit::Globe&, kit::Place pin);

}  // namespace gp_sourad_geol
