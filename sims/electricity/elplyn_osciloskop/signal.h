// The signals that the oscilloscope shows, each with the same period.
#pragma once

#include <vector>

#include "stage/geometry.h"

namespace elplyn_osciloskop {

constexpr int perioda = 50;   // ticks of the spot, px of the strip
constexpr int pocetPil = 40;  // periods on a strip

enum Druh { sinus, pila, trojuhelnik, klesajici, obdelnik, hroty };

// The spot's deflection in a tick, with this amplitude: downwards it is positive.
double vychylka(Druh, int tik, double amplituda);

// One period of the strip, from x = 0 to 50, 30 px high: its corners.
std::vector<stage::Point> prubeh(Druh);

}  // namespace elplyn_osciloskop
