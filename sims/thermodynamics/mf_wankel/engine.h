// What the rotary engine looks like, cut open. Places in px from the shaft's axis.
#pragma once

#include "stage/drawing.h"

namespace mf_wankel {

constexpr double exhaustY = -74, intakeY = 74;  // the axes of the pipes
constexpr double pipeLength = 200;              // up to the chambers

// --- The housing, over everything that moves.
void drawInside(stage::Drawing&);   // the space inside it
void drawOpening(stage::Drawing&);  // all around that space
void drawHousing(stage::Drawing&);
void drawPipe(stage::Drawing&, double y);  // its axis at y: from (0, 0) right
void drawAccessories(stage::Drawing&);     // what hangs on the pipes, and the ignition

// --- The rotor, in its own px: three alike flanks.
void drawRotor(stage::Drawing&);
void drawRing(stage::Drawing&);   // with teeth inside
void drawShaft(stage::Drawing&);  // with the disc on which the rotor turns
void drawFixedWheel(stage::Drawing&);

// A chamber's part of the space, the rotor's centre at (0, 0) and the chamber below it.
void drawSector(stage::Drawing&, stage::Colour, double alpha);

// Burnt and fresh gas on the left of the rotor, their border at y = 0.
void drawHalves(stage::Drawing&, stage::Colour top, stage::Colour bottom, double alpha);

}  // namespace mf_wankel
