// The colours of a magnet's poles.
#pragma once

#include "stage/colour.h"

namespace kit {

constexpr stage::Colour northPole = 0xE2534C;
constexpr stage::Colour southPole = 0x3F84DD;
constexpr stage::Colour greenSouthPole = 0x3DA765;  // in the countries where it is green

}  // namespace kit
