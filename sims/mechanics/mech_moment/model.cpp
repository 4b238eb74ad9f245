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

std::string desetiny3(double cas) {
    std::string cislice = stage::text(stage::rounded(1000 * cas));
    if (cislice.size() < 4) cislice.insert(0, 4 - cislice.size(), '0');
    return cislice.insert(cislice.size() - 3, ".");
}

}  // namespace mech_moment
