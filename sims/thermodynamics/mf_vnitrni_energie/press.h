// The press as it is seen from here, drawn anew as the view turns.
#pragma once

#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"

namespace mf_vnitrni_energie {

void vytvoritLisNahore(stage::Drawing&, const globalniVnitrni&);  // the upper part, on the body
void vytvoritLisDole(stage::Drawing&, const globalniVnitrni&);    // the lower one, which carries it

}  // namespace mf_vnitrni_energie
