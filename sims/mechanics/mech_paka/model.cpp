#include "sims/mechanics/mech_paka/model.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mech_paka {

Moment moment(const Hmotnosti& hmotnosti, int strana) {
    Moment m;
    std::string scitance;
    for (int rameno = 10; rameno >= 1; --rameno) {
        const int hmotnost = hmotnosti[hacekNa(strana * rameno)];
        if (hmotnost == 0) continue;
        if (!scitance.empty()) scitance += " + ";
        scitance += std::to_string(hmotnost) + "•" + std::to_string(rameno);
        m.hodnota += hmotnost * rameno;
    }
    if (!scitance.empty()) m.soucet = scitance + " = " + std::to_string(m.hodnota);
    return m;
}

void Naklon::krok() {
    if (cas < 100) cas = std::pow(cas, 1.2);
    prirustek = stage::rounded(1 + cas * 0.1 * std::abs(m2 - m1), 1);
    const int smer = m1 != m2 ? (m2 > m1 ? 1 : -1) : (rotace < 0) - (rotace > 0);
    rotace = stage::rounded(rotace + smer * prirustek, 1);
    if (std::abs(rotace) <= 0.2) rotace = 0;
    if (std::abs(rotace) > maxRotace) {
        rotace = std::clamp(rotace, -maxRotace, maxRotace);
        rozbeh();
    }
    if (rotace * rotacePred < 0) {  // it rests level for a frame
        rotace = 0;
        rozbeh();
    }
    rotacePred = rotace;
}

}  // namespace mech_paka
