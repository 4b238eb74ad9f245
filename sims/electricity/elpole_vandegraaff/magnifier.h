// A large glass on a stand beside the machine. While the machine is open, it shows what happens at
// the upper comb: positive charge leaves the belt for the sphere, negative charge takes its place.
// In px of the machine.
#pragma once

#include "stage/drawing.h"

namespace elpole_vandegraaff {

void kresliLupu(stage::Drawing&);  // the glass itself
void kresliHrebenVLupe(stage::Drawing&);
void kresliNabojeVLupe(stage::Drawing&, int snimek);

}  // namespace elpole_vandegraaff
