#include "sims/thermodynamics/mf_diesel/model.h"

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mf_diesel {

int valveFrame(int cas, int start) {
    const int since = cas - start;  // degrees since it began to open
    if (since > 0 && since <= vacka) return since + 1;
    if (since > vacka && since < 2 * vacka) return 2 * vacka - since;
    return 1;
}

int pumpFrame(double turn) {
    if (turn <= camTo || turn >= camFrom) return 1;
    return int(stage::rounded(stage::onLine(turn, {90, 60}, {camFrom, 1})));
}

}  // namespace mf_diesel
