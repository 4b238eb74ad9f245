// What stands still around the globe, and the looks of its controls.
#pragma once

#include "stage/drawing.h"

namespace gp_sourad_geol {

constexpr stage::Colour bila = 0xFFFFFF;
constexpr stage::Colour sklo = 0x223B5C, hranaSkla = 0x4A6A92;  // boxes on the night sky

// From one pin's colour to another's, with room for a distance in km in the middle.
void spojnice(stage::Drawing&, stage::Point stred, double delka, stage::Colour prvni,
              stage::Colour druhy, stage::Colour cara, stage::Colour pismo);

// The way of a lying slider whose thumb springs back to the middle.
void draha(stage::Drawing&, double delka);

// A pin, in a circle of radius 1.
void znakSpendliku(stage::Drawing&);

}  // namespace gp_sourad_geol
