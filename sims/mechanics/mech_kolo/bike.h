// What the bike looks like, part by part. Its (0, 0) lies on the road below the front edge of the
// front wheel; parts that turn have their axle at (0, 0).
#pragma once

#include "stage/drawing.h"

namespace mech_kolo::bike {

void stin(stage::Drawing&);  // its shadow on the road
void ram(stage::Drawing&);   // frame, fork, saddle, bars and what is fixed to them
// Tyres and rims: they look the same however they turn, so they stand still.
void obruce(stage::Drawing&);
void vyplet(stage::Drawing&);  // a wheel's hub and spokes, with the valve
void talire(stage::Drawing&);  // the chainrings
void klika(stage::Drawing&);   // a crank, pointing right
void slapka(stage::Drawing&);  // a pedal, lying level
void kolecko(stage::Drawing&, double polomer, int zubu);  // a small chain wheel
void drzakKolecek(stage::Drawing&);                       // the arm that holds the two small wheels
// The chain moved on by one of its pictures, 1 to 36; its front half lies before the frame.
constexpr int obrazkuRetezu = 36;
void retez(stage::Drawing&, int obrazek, bool vpredu);

}  // namespace mech_kolo::bike
