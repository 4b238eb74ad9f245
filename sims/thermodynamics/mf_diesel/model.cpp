#include "sims/thermodynamics/mf_diesel/model.h"

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mf_diesel {

Takt takt(int cas) {
    if (cas > 270 || cas == 0) return Takt::rozpinani;
    if (cas == 270) return Takt::vstrik;
    if (cas > 180) return Takt::stlaceni;
    return cas > 90 ? Takt::sani : Takt::vyfuk;
}

int zacatekTaktu(int cas) {
    if (cas == 360) return 360;
    switch (takt(cas)) {
        case Takt::vyfuk:
            return 0;
        case Takt::sani:
            return 90;
        case Takt::stlaceni:
            return 180;
        default:
            return 270;
    }
}

int ventil(int cas, int start) {
    const int od = cas - start;  // degrees since it began to open
    if (od > 0 && od <= vacka) return od + 1;
    if (od > vacka && od < 2 * vacka) return 2 * vacka - od;
    return 1;
}

int cerpadlo(double otoceni) {
    if (otoceni <= vackaDo || otoceni >= vackaOd) return 1;
    return int(stage::rounded(stage::onLine(otoceni, {90, 60}, {vackaOd, 1})));
}

}  // namespace mf_diesel
