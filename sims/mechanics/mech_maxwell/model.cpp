#include "sims/mechanics/mech_maxwell/model.h"

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"

namespace mech_maxwell {

namespace {

constexpr double damping = 0.999;  // of the turning height that friction leaves in each frame

// px fallen in t seconds: a = m g / (m + I / r^2).
double fall(double t) {
    const double r = setrvacnikRsmall * k;
    return pomer * 0.5 * m * g * t * t / (m + I / (r * r));
}

}  // namespace

void Model::reset() { *this = Model(); }

void Model::step() {
    if (smer) {
        poloha = maxVyska - fall(cas);
        if (poloha <= minVyska) turnAtBottom();
    } else {
        // The fall played backwards, never below the threads' end.
        poloha = std::max(maxVyska - fall(casPred - cas), minVyska);
        if (poloha >= maxVyska) turnAtTop();
    }
    // Thread that has run since the turn.
    const double thread = smer ? maxVyska - poloha : poloha - minVyska;
    const double turn = stage::degrees(thread / setrvacnikRsmall);
    polohaUhel = startUhel + (smer == faze ? turn : -turn);
}

void Model::turnAtBottom() {
    poloha = minVyska;
    casPred = cas;
    cas = 0;
    smer = false;
    faze = !faze;
    startUhel = 90;  // the threads' ends stand on top of the axle
}

void Model::turnAtTop() {
    poloha = maxVyska;
    cas = 0;
    smer = true;
    startUhel = polohaUhel;
}

bool Model::damp() {
    if (cas <= 0) return false;
    maxVyska *= damping;
    if (maxVyska - minVyska > 1) return false;
    maxVyska = poloha = minVyska;
    polohaUhel = 90;
    return true;
}

double Model::polohaUhelR() const { return stage::radians(polohaUhel); }

double Model::uhelUchytu() const { return faze ? 0 : stage::pi; }

Energy Model::energy(bool withFriction) const {
    const double R = setrvacnikRbig, r = setrvacnikRsmall;
    const double omega =
        2 / (R * k) *
        std::sqrt(g * k * std::abs(maxVyska - poloha) / (1 + 2 * (r / R) * (r / R)));  // rad/s
    const double v = omega * r * k;                                                    // m/s
    const double EnergieMax =
        withFriction ? m * g * (maxVyska - minVyska) * k : EnergieCelkem;  // J: not lost yet
    return {m * g * (poloha - minVyska) * k, 0.5 * m * v * v, 0.5 * I * omega * omega,
            EnergieCelkem - EnergieMax};
}

}  // namespace mech_maxwell
