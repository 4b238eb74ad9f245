// What stands still around the globe, and the looks of its controls.
#pragma once

#include "stage/drawing.h"

namespace gp_sourad_geol {

constexpr stage::Colour white = 0xFFFFFF;
constexpr stage::Colour glass = 0x223B5C, glassEdge = 0x4A6A92;  // boxes on the night sky

// From one pin's colour to another's, with room for a distance in km in the middle.
void drawConnection(stage::Drawing&, stage::Point middle, double length, stage::Colour first,
                    stage::Colour second, stage::Colour line, stage::Colour ink);

// The way of a lying slider whose thumb springs back to the middle.
void drawTrack(stage::Drawing&, double length);

// A pin, in a circle of radius 1.
void pinSign(stage::Drawing&);

}  // namespace gp_sourad_geol
