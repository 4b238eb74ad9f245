#pragma once

#include <string>

namespace kit {

// One fixed decimal, the whole part in groups of three digits: "150 000.0". Otherwise as
// jednaDesetina.
std::string jednaDesetinaSkupiny(double x);

}  // namespace kit
