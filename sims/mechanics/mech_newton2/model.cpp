#include "sims/mechanics/mech_newton2/model.h"

#include <algorithm>
#include <cmath>

#include "stage/device.h"
#include "stage/numbers.h"

namespace mech_newton2 {

using stage::rounded;

double Model::soucinitel() const {
    switch (odpor) {
        case Odpor::smykovy:
            return f;
        case Odpor::valivy:
            return rameno / R;
        default:
            return 0;
    }
}

// a = g (m2 - c m1) / (m1 + m2), and the totals of a run of 1 m
void Model::napisZrychleni() {
    ZRYCHLENI = g * (k2() - soucinitel() * k1()) / (k1() + k2());
    if (rounded(100 * ZRYCHLENI) == 0) {
        ZRYCHLENI = 0;
        rychlost0 = 0.1 + rounded(stage::random(), 1);
    }
    casCelkem = ZRYCHLENI == 0 ? 1 / rychlost0 : std::sqrt(2 / ZRYCHLENI);
    drahaCelkem = hodnota(Velicina::draha, casCelkem);
    rychlostCelkem = hodnota(Velicina::rychlost, casCelkem);
}

void Model::krok() {
    cas = std::min(cas + prirustek, casCelkem);
    draha = hodnota(Velicina::draha, cas) * pomer;
}

double Model::hodnota(Velicina velicina, double t) const {
    const double a = ZRYCHLENI;
    switch (velicina) {
        case Velicina::draha:
            return a == 0 ? rychlost0 * t : a * t * t / 2;
        case Velicina::rychlost:
            return a == 0 ? rychlost0 : a * t;
        default:
            return a;
    }
}

}  // namespace mech_newton2
