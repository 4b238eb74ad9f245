#include "sims/thermodynamics/mf_ctyrtakt/model.h"

namespace mf_ctyrtakt {

Takt takt(int cas) {
    if (cas > 270 || cas == 0) return Takt::vyfuk;
    if (cas > 180) return Takt::sani;
    if (cas > 90) return Takt::stlaceni;
    return cas == 90 ? Takt::jiskra : Takt::rozpinani;
}

int zacatekTaktu(int cas) {
    switch (takt(cas)) {
        case Takt::vyfuk:
            return 0;
        case Takt::sani:
            return 270;
        case Takt::stlaceni:
            return 180;
        default:
            return 90;
    }
}

int ventil(int cas, int start) {
    const int od = start - cas;  // degrees since it began to open
    if (od > 0 && od <= vacka) return od;
    if (od > vacka && od < 2 * vacka) return 2 * vacka + 1 - od;
    return 1;
}

}  // namespace mf_ctyrtakt
