// The value that stands beside a source or a resistor.
#pragma once

#include <array>

#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/item.h"

namespace ele_kirchhoff {

stage::Item& addValue(stage::Item& parent);                               // MChodnota
double writeValue(stage::Item& MChodnota, const Value&, bool isVoltage);  // returns its length

// The colours of a resistor's bands: its three digits as they are entered, 001 and three zeros for
// 1 kΩ.
std::array<int, 5> valueBands(const Value&);

}  // namespace ele_kirchhoff
