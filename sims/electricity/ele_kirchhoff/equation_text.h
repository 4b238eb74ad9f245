// The equations and their solution as text: what belongs to a branch stands in its colour.
#pragma once

#include <string>

#include "sims/electricity/ele_kirchhoff/equations.h"

namespace ele_kirchhoff {

std::string ukazatVsechnyRovnice(const Schema&, const Analysis&);  // of all nodes and loops
std::string ukazatRovnici(const Ring&);                            // of a circuit without nodes

}  // namespace ele_kirchhoff
