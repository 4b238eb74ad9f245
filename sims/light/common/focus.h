// The marks of a diagram on dark ground. Rays that run behind letters step back: the ground's
// colour lies under them.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double velikostOhniska = 13;  // px of its letters
constexpr stage::Colour barvaOhniska = 0xE8EEF5;

// Letters, a formula, their left upper corner here.
void kresliNapis(stage::Drawing&, const char* znak, stage::Point kde, stage::Colour,
                 stage::Colour podklad, double velikost = velikostOhniska);
// A focus at (0, 0), its letters here.
void kresliOhnisko(stage::Drawing&, const char* znak, stage::Point kde, stage::Colour podklad);

}  // namespace kit
