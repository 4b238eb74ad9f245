// The refrigerator cut open from the side, its back with the warm coil to the right.
#pragma once

#include "sims/thermodynamics/mf_lednicka/circuit.h"
#include "stage/drawing.h"

namespace mf_lednicka {

void drawHousing(stage::Drawing&);               // the cabinet with what it cools
void drawPipe(stage::Drawing&, const Circuit&);  // filled with the refrigerant's colours
void drawPointers(stage::Drawing&);              // from the labels to what they name
void drawHeat(stage::Drawing&);                  // where heat goes in and out
void drawCompressor(stage::Drawing&);            // cut open, without what moves
void drawPiston(stage::Drawing&);                // its crown at y 0
// Crank, rod, valves and the gas above the piston.
void drawWorks(stage::Drawing&, const Compressor&);
void drawRefrigerant(stage::Drawing&, const Circuit&, const Compressor&);

constexpr stage::Point cylinder{368, 280};  // the middle of the cylinder's roof, px
inline double crownY(const Compressor& pump) { return cylinder.y + 2 + pump.piston(); }  // px

}  // namespace mf_lednicka
