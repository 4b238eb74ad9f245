// What is drawn on the globe: its lines and coasts, or the two angles that make a place's
// coordinates.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

constexpr stage::Colour barva_oranzova = 0xFF9900;  // the current pin's parallel and meridian
constexpr stage::Colour barva_cervena = 0xFF0000;   // longitude
constexpr stage::Colour barva_modra = 0x0000FF;     // latitude
constexpr stage::Colour barva_site = 0x0099FF;
constexpr stage::Colour barva_obratnik = 0x00CC00;
constexpr stage::Colour barva_seda = 0xFF00FF;  // polar circles

struct Cary {  // lines to choose
    bool rovnobezky, poledniky, obratnik1, obratnik2, polarniKruh1, polarniKruh2;
};

// `spendlik`: the current pin's place.
void nakresliZemi(stage::Drawing&, const kit::Globe&, const Cary&, kit::Place spendlik);
void nakresliVysece(stage::Drawing&, const kit::Globe&, kit::Place spendlik);
// The shortest way between two places, as far as it lies on the near side.
void nakresliCestu(stage::Drawing&, const kit::Globe&, kit::Place odkud, kit::Place kam);

}  // namespace gp_sourad_geol
