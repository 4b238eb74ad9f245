#include "sims/mechanics/mech_newton2/model.h"

#include <algorithm>
#include <cmath>

#include "stage/device.h"
#include "stage/numbers.h"

namespace mech_newton2 {

using stage::rounded;

double Model::coefficient() const {
    switch (resistance) {
        case Resistance::sliding:
            return f;
        case Resistance::rolling:
            return arm / R;
        default:
            return 0;
    }
}

// a = g (m2 - c m1) / (m1 + m2), and the totals of a run of 1 m
void Model::napisZrychleni() {
    ZRYCHLENI = g * (m2() - coefficient() * m1()) / (m1() + m2());
    if (rounded(100 * ZRYCHLENI) == 0) {
        ZRYCHLENI = 0;
        rychlost0 = 0.1 + rounded(stage::random(), 1);
    }
    casCelkem = ZRYCHLENI == 0 ? 1 / rychlost0 : std::sqrt(2 / ZRYCHLENI);
    rychlostCelkem = valueOf(Quantity::speed, casCelkem);
}

void Model::step() {
    cas = std::min(cas + prirustek, casCelkem);
    draha = valueOf(Quantity::distance, cas);
}

double Model::valueOf(Quantity quantity, double t) const {
    const double a = ZRYCHLENI;
    switch (quantity) {
        case Quantity::distance:
            return a == 0 ? rychlost0 * t : a * t * t / 2;
        case Quantity::speed:
            return a == 0 ? rychlost0 : a * t;
        default:
            return a;
    }
}

}  // namespace mech_newton2
