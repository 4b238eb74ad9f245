// A magnet's poles: their colours and letters.
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr stage::Colour northPole = 0xE2534C;
constexpr stage::Colour southPole = 0x3F84DD;
constexpr stage::Colour greenSouthPole = 0x3DA765;  // in the countries where it is green

// N or S in white, around this point.
void poleLetter(stage::Drawing&, bool isNorth, stage::Point middle, double size);

}  // namespace kit
