// The apparatus on its table, which is seen at a slant: equal steps along the two arms are equal
// lengths at a right angle.
#pragma once

#include "stage/drawing.h"

namespace str_michelson {

constexpr stage::Point delic{310, 190};  // px: the beam splitter
constexpr double kroku = 29.5;           // steps from there to each mirror and to the screen

// px a step, of a pulse in the beam, and of its halves on the two arms, outwards.
stage::Point krokPaprsku();
stage::Point krokRamene1();
stage::Point krokRamene2();

// Upright, its foot along one of the table's directions.
void deska(stage::Drawing&, stage::Point smer, double polovina, stage::Colour, double kryti = 1);
void kresliStul(stage::Drawing&);   // with the ways of the light
void kresliLaser(stage::Drawing&);  // its mouth at (0, 0)

// What two halves make where they meet. Look 1 is dark, in look 2 one half is still alone; from
// look 3 to 29 the stripes move on by half of one: at a right angle it is bright where it was dark.
void kresliPruhy(stage::Drawing&, const stage::Rect&, int stav);
constexpr int tma = 1, prvniPul = 2, prvniPruhy = 3, posledniPruhy = 29;

}  // namespace str_michelson
