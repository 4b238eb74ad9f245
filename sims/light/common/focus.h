// The marks of a diagram on dark ground.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double velikostOhniska = 13;  // px of its letters
constexpr stage::Colour barvaOhniska = 0xE8EEF5;

// A focus at (0, 0); its letters stand beside the rays, their left upper corner here.
void kresliOhnisko(stage::Drawing&, const char* znak, stage::Point kde,
                   double velikost = velikostOhniska);

}  // namespace kit
