// Numbers as the readouts show them. Always a point, never a comma.
#pragma once

#include <string>

namespace kit {

// Two fixed decimals, halves upward: "0.50", "-3.14". The sign is that of the value before rounding.
std::string dveDesetiny(double x);
// One fixed decimal.
std::string jednaDesetina(double x);

}  // namespace kit
