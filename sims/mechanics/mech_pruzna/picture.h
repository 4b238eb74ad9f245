// The table and what lies on it besides the coins.
#pragma once

#include "stage/drawing.h"

namespace srazka {

constexpr stage::Colour barvy[] = {0x0000FF, 0xFF0000};  // of coin 1 and coin 2
constexpr stage::Colour barvaSouctu = 0xFF00FF;          // of both together
constexpr double delkaKoty = 24;                         // px: an arrow's head

void nakresliMramor(stage::Drawing&);          // goes on to the edges of the screen
void nakresliStupnice(stage::Drawing&);        // the fingers' scales along its lower edge
void nakresliPobidku(stage::Drawing&, int i);  // beside finger 1 or 2 (0, 1): push it this way
// The way along which the coins go, from rim to rim.
void nakresliSpojnici(stage::Drawing&, stage::Point, stage::Point);
// A coin where it will be when they meet, and the speed that coin 1 or 2 (0, 1) still has to get.
void nakresliPrizrak(stage::Drawing&, stage::Point stred, double polomer, int i);
void nakresliPrani(stage::Drawing&, stage::Point od, stage::Point smer, int i);
// What stays behind where they met: such a coin, and the speed that it came with. That one stands
// on the side `ven`, which looks away from the other coin: so many px this way, or the other way.
void nakresliPrichod(stage::Drawing&, stage::Point stred, double polomer, stage::Point ven,
                     double rychlost, int i);
// The forefinger that is stretched upward, and the hand that it belongs to. (0, 0) lies on the
// finger, 44 px below its tip.
void nakresliPrst(stage::Drawing&);
void nakresliRuku(stage::Drawing&, stage::Colour rukav, bool prava);
// The hand that shows how, its fingertip at (0, 0).
void nakresliMys(stage::Drawing&, bool stisknuta);

// An arrow's head, its tip at (0, 0), and its shaft with light and dark sides.
void nakresliHrot(stage::Drawing&, stage::Colour);
void nakresliTelo(stage::Drawing&, stage::Point from, stage::Point to, stage::Colour);

}  // namespace srazka
