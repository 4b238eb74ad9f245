#include "sims/mechanics/mech_posuvka/reading.h"

#include <algorithm>
#include <cmath>

namespace mech_posuvka {

Cteni precti(double posunuto) {
    const double delka = std::max(posunuto, 0.0) / pomer;
    const int milimetry = int(std::floor(delka));
    const int zbytek = int(std::floor(100 * (delka - milimetry) + 0.5));
    const int setiny = 5 * int(std::floor(zbytek / 5.0 + 0.5));
    return setiny == 100 ? Cteni{milimetry + 1, 0} : Cteni{milimetry, setiny};
}

}  // namespace mech_posuvka
