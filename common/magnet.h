// The colours of a magnet's poles.
#pragma once

#include "stage/colour.h"

namespace kit {

constexpr stage::Colour severniPol = 0xE2534C;
constexpr stage::Colour jizniPol = 0x3F84DD;
constexpr stage::Colour jizniPolZeleny = 0x3DA765;  // in the countries where it is green

}  // namespace kit
