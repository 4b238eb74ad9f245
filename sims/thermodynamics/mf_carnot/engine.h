// The engine that works along the cycle: a lying cylinder cut open, its piston, rod and flywheel.
// Places in px of the scene.
#pragma once

#include "stage/item.h"

namespace mf_carnot {

constexpr double klika = 23.5, ojnice = 105.85 - 6;  // px: crank pin from the axle, the rod
constexpr stage::Point kolo{578, 290};               // the flywheel's axle
constexpr double stul = 344;                         // y that all stands on

// With the crank `uhel` radians away from where the gas has its least volume.
struct Klikovka {
    double vzdalenost;  // px from the axle to the rod's end in the piston
    double sklon;       // degrees: the rod's tilt
};
Klikovka klikovka(double uhel);

// Around the rod's end at the start: the piston from its crown to its skirt, and the gas before it.
constexpr double zacatek = kolo.x - ojnice - klika;
constexpr double koruna = 28, plast = 22;
constexpr double nejmene = 5.2;  // px of gas at 1 dm^3; at 10 dm^3 the crank adds 47
constexpr double dno = zacatek - koruna - nejmene;  // x of the cylinder's closed end
constexpr double vrtani = 24;                       // half the bore

void kresliStojan(stage::Drawing&);  // behind all: the bed, the bearing, the inside of the cylinder
void kresliPlyn(stage::Drawing&);    // from the closed end on, as far as the piston goes
void kresliProudeniTepla(stage::Drawing&);  // the shimmer of heat that passes into the gas or out
void kresliPist(stage::Drawing&);           // its pin at (0, 0)
void kresliValec(stage::Drawing&);          // the cut walls, before the piston
void kresliKolo(stage::Drawing&);           // the axle at (0, 0), the crank pin at its left
void kresliOjnici(stage::Drawing&);         // from the piston's pin at (0, 0) to the right

// What touches the closed end, which lies at (0, 0).
void kresliOhrev(stage::Drawing&);     // copper in a flame
void kresliChlazeni(stage::Drawing&);  // ice

}  // namespace mf_carnot
