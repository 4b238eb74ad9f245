#include "sims/mechanics/mech_moment/model.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_moment {

void globalniMoment::nastavSklon(double stupne) {
    uhelVyska = -stage::radians(stupne);
    sinVyska = -std::sin(uhelVyska);
}

double globalniMoment::casMetru(double k) const { return std::sqrt(2 / zrychleni(k)); }

}  // namespace mech_moment
