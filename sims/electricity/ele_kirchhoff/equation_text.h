// The equations and their solution as text: what belongs to a branch stands in its colour.
#pragma once

#include <string>

#include "sims/electricity/ele_kirchhoff/equations.h"

namespace ele_kirchhoff {

std::string ukazatVsechnyRovnice(const Schema&, const Rozbor&);
std::string ukazatRovnici(const Obvod&);

}  // namespace ele_kirchhoff
