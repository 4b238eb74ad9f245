// The refrigerator cut open from the side, its back with the warm coil to the right.
#pragma once

#include "sims/thermodynamics/mf_lednicka/circuit.h"
#include "stage/drawing.h"

namespace mf_lednicka {

void kresliSkrin(stage::Drawing&);                 // the cabinet with what it cools
void kresliTrubku(stage::Drawing&, const Okruh&);  // and in it, what does not move
void kresliOdkazy(stage::Drawing&);                // from the labels to what they name
void kresliTeplo(stage::Drawing&);                 // where heat goes in and out
void kresliKompresor(stage::Drawing&);             // cut open, without what moves
void kresliPist(stage::Drawing&);                  // its crown at y 0
// Crank, rod, valves and the gas above the piston.
void kresliChod(stage::Drawing&, const Kompresor&);
void kresliChladivo(stage::Drawing&, const Okruh&, const Kompresor&);

constexpr stage::Point valec{368, 280};  // the middle of the cylinder's roof, px
constexpr stage::Rect vyparnikDeska{94, 34, 206, 120};

}  // namespace mf_lednicka
