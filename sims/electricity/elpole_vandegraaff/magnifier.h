// A large glass on a stand beside the machine. It shows the upper comb, and while the machine is
// open what happens there: positive charge leaves the belt for the sphere, negative charge takes
// its place. In px of the machine.
#pragma once

#include "stage/drawing.h"

namespace elpole_vandegraaff {

void drawMagnifier(stage::Drawing&);     // at rest
void drawSphereWindow(stage::Drawing&);  // the same place on the closed sphere
void drawMagnifiedCharges(stage::Drawing&, int frame);

}  // namespace elpole_vandegraaff
