// What tells the story before anything is touched: a thermometer in the body, and on the wall two
// drawings of what can warm it.
#pragma once

#include "stage/drawing.h"

namespace mf_vnitrni_energie {

constexpr double polomerCiselniku = 40;  // px

void kresliCiselnik(stage::Drawing&);  // without numbers, its middle at (0, 0)
void kresliRucicku(stage::Drawing&);   // upright

// Sheets of paper, their middles at (0, 0).
void kresliTeplo(stage::Drawing&);  // a flame below the body
void kresliPraci(stage::Drawing&);  // a press around it

}  // namespace mf_vnitrni_energie
