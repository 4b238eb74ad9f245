#include "sims/thermodynamics/mf_wankel/model.h"

namespace mf_wankel {

using stage::Point;

namespace {

// A point below the axis, turned round it.
Point otoceny(double vzdalenost, double uhel) {
    const double u = stage::radians(uhel);
    return {-vzdalenost * std::sin(u), vzdalenost * std::cos(u)};
}

}  // namespace

Poloha poloha(double uhelS) {
    const double hridel = uhelS * R / r;  // the arcs rolled on both circles are alike
    return {hridel, hridel - uhelS, otoceny(vystrednost, hridel)};
}

Point stena(double uhel, double dal) {
    return otoceny(vystrednost, 3 * uhel) + otoceny(hrot + dal, uhel);
}

Faze faze(int komora, int cyklus) {
    constexpr int zazeh[] = {60, 540, 300};  // degrees at which the chambers fire
    const int od = (cyklus - zazeh[komora - 1] + 720) % 720;
    return {Takt(od / 180), od % 180};
}

}  // namespace mf_wankel
