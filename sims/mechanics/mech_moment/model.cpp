#include "sims/mechanics/mech_moment/model.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_moment {

void globalniMoment::setTilt(double degrees) {
    uhelVyska = -stage::radians(degrees);
    sinVyska = -std::sin(uhelVyska);
}

double globalniMoment::metreTime(double k) const { return std::sqrt(2 / acceleration(k)); }

}  // namespace mech_moment
