// The signals that the oscilloscope shows, each with the same period.
#pragma once

#include <vector>

#include "stage/geometry.h"

namespace elplyn_osciloskop {

constexpr int perioda = 50;   // ticks of the spot, px of the strip
constexpr int pocetPil = 40;  // periods on a strip

enum Kind { sine, sawtooth, triangle, falling, square, spikes };

// The spot's deflection in a tick, with this amplitude: downwards it is positive.
double deflection(Kind, int tick, double amplitude);

// The corners of one period on the strip, from x = 0 to `perioda`.
std::vector<stage::Point> onePeriod(Kind);

}  // namespace elplyn_osciloskop
