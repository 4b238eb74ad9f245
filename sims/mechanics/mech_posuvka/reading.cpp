#include "sims/mechanics/mech_posuvka/reading.h"

#include <algorithm>
#include <cmath>

namespace mech_posuvka {

Reading read(double displacement) {
    const double length = std::max(displacement, 0.0) / pomer;
    const int millimetres = int(std::floor(length));
    const int rest = int(std::floor(100 * (length - millimetres) + 0.5));
    const int hundredths = 5 * int(std::floor(rest / 5.0 + 0.5));
    return hundredths == 100 ? Reading{millimetres + 1, 0} : Reading{millimetres, hundredths};
}

}  // namespace mech_posuvka
