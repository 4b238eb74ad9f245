// The value that stands beside a source or a resistor.
#pragma once

#include <array>

#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/item.h"

namespace ele_kirchhoff {

stage::Item& pridejHodnotu(stage::Item& kam);                                // MChodnota
double napisHodnotu(stage::Item& MChodnota, const Hodnota&, bool jeNapeti);  // returns its length

// The colours of a resistor's bands; below 1 ohm they begin with a zero.
std::array<int, 5> prouzkyHodnoty(const Hodnota&);

}  // namespace ele_kirchhoff
