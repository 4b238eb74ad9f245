#include "sims/mechanics/mech_posuvka/reading.h"

#include <algorithm>

#include "stage/numbers.h"

namespace mech_posuvka {

Reading read(double displacement) {
    const double length = std::max(displacement, 0.0) / pomer;      // mm
    const int hundredths = 5 * int(stage::rounded(length / 0.05));  // as the vernier reads it
    return {hundredths / 100, hundredths % 100};
}

}  // namespace mech_posuvka
