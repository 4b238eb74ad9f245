#include "sims/thermodynamics/mf_ctyrtakt/model.h"

namespace mf_ctyrtakt {

Stroke strokeAt(int cas) {
    if (cas > 270 || cas == 0) return Stroke::exhaust;
    if (cas > 180) return Stroke::intake;
    if (cas > 90) return Stroke::compression;
    return cas == 90 ? Stroke::spark : Stroke::expansion;
}

int strokeStart(int cas) {
    switch (strokeAt(cas)) {
        case Stroke::exhaust:
            return 0;
        case Stroke::intake:
            return 270;
        case Stroke::compression:
            return 180;
        default:
            return 90;
    }
}

int valveFrame(int cas, int start) {
    const int since = start - cas;  // degrees since it began to open
    if (since > 0 && since <= vacka) return since;
    if (since > vacka && since < 2 * vacka) return 2 * vacka + 1 - since;
    return 1;
}

}  // namespace mf_ctyrtakt
