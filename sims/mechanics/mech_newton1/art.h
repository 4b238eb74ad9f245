// The bus and the street. The bus's (0, 0) is the left end of the chair's way, at the ceiling.
#pragma once

#include <vector>

#include "stage/drawing.h"

namespace mech_newton1::art {

constexpr double podlaha = 250;     // px: the floor below the ceiling
constexpr double kotvaBalonu = 62;  // px: so far inside that the leaning balloon stays in the bus
constexpr double osaKol = 276;      // px: height of the wheels' axles
constexpr double kolo1 = 10, kolo2 = 470;  // px

void pozadi(stage::Drawing&);
void silnice(stage::Drawing&, double width, double height);
void vnitrek(stage::Drawing&);  // the far wall with its windows, seat, floor
void predek(stage::Drawing&);   // the near wall, which is taken off to look inside
void kolo(stage::Drawing&);
void zidle(stage::Drawing&);                 // a chair without its casters, its feet at y = 0
void kolecko(stage::Drawing&);               // a caster, trailing to the left
void provaz(stage::Drawing&, double delka);  // a strap hanging from (0, 0)
void balon(stage::Drawing&, double delka);   // a balloon standing over (0, 0)
void semafor(stage::Drawing&);
void lampa(stage::Drawing&, stage::Colour, bool sviti);

// The button that comes once chair and strap are at rest: 1 to go, 2 to stop.
void pristiTlacitko(stage::Drawing&, int frame);
std::vector<float> motor();  // one second of a diesel engine, to be looped

}  // namespace mech_newton1::art
