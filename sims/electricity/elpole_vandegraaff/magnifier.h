// A large glass on a stand beside the machine. While the machine is open, it shows what happens at
// the upper comb: positive charge leaves the belt for the sphere, negative charge takes its place.
// In px of the machine.
#pragma once

#include "stage/drawing.h"

namespace elpole_vandegraaff {

void drawMagnifier(stage::Drawing&);                    // nothing is seen in it yet
void drawEnlargement(stage::Drawing&);                  // the comb and the belt in it
void drawMagnifiedCharges(stage::Drawing&, int frame);  // and the pulley, which turns

}  // namespace elpole_vandegraaff
