// What the rotary engine looks like, cut open. Places in px from the shaft's axis.
#pragma once

#include "stage/drawing.h"

namespace mf_wankel {

constexpr double vyfukY = -74, saniY = 74;  // the axes of the pipes
constexpr double delkaPotrubi = 200;        // to the chambers

// --- The housing, over everything that moves.
void kresliVnitrek(stage::Drawing&);  // the space inside it
void kresliOtvor(stage::Drawing&);    // all around that space
void kresliSkrin(stage::Drawing&);
void kresliPotrubi(stage::Drawing&, double y);  // the pipe with its axis at y: from (0, 0) right
void kresliPrislusenstvi(stage::Drawing&);      // what hangs on the pipes, and the ignition

// --- The rotor, in its own px: three alike flanks.
void kresliRotor(stage::Drawing&);
void kresliVenec(stage::Drawing&);    // its toothed ring
void kresliHridel(stage::Drawing&);   // the shaft with the disc on which the rotor turns
void kresliKolecko(stage::Drawing&);  // the fixed wheel

// A chamber's part of the space, the rotor's centre at (0, 0) and the chamber below it.
void kresliVysec(stage::Drawing&, stage::Colour, double alpha);

// Burnt and fresh gas on the left of the rotor, their border at y = 0.
void kresliPoloviny(stage::Drawing&, stage::Colour nahore, stage::Colour dole, double alpha);

}  // namespace mf_wankel
