#include "sims/mechanics/mech_paka/model.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mech_paka {

Moment moment(const Masses& masses, int side) {
    Moment m;
    std::string terms;
    for (int arm = 10; arm >= 1; --arm) {
        const int mass = masses[hookAt(side * arm)];
        if (mass == 0) continue;
        if (!terms.empty()) terms += " + ";
        terms += std::to_string(mass) + "•" + std::to_string(arm);
        m.value += mass * arm;
    }
    if (!terms.empty()) m.sum = terms + " = " + std::to_string(m.value);
    return m;
}

void Tilt::step() {
    if (cas < 100) cas = std::pow(cas, 1.2);
    // Degrees a frame: 1, and more with the difference of the moments and with each frame.
    const double prirustek = stage::rounded(1 + cas * 0.1 * std::abs(m2 - m1), 1);
    const int direction = m1 != m2 ? (m2 > m1 ? 1 : -1) : (rotation < 0) - (rotation > 0);
    rotation = stage::rounded(rotation + direction * prirustek, 1);
    if (std::abs(rotation) <= 0.2) rotation = 0;
    if (std::abs(rotation) > maxRotace) {
        rotation = std::clamp(rotation, -maxRotace, maxRotace);
        restart();
    }
    if (rotation * rotacePred < 0) {  // it rests level for a frame
        rotation = 0;
        restart();
    }
    rotacePred = rotation;
}

}  // namespace mech_paka
