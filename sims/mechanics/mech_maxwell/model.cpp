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
    return 0.5 * m * g / (m + I / (r * r)) * t * t / k;
}

}  // namespace

void Model::reset() { *this = Model(); }

void Model::step() {
    cas += prirustek;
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
    // It spins on through the bottom, and back from the top.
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

// What it has fallen from its last top is motion: m g h = m v^2 / 2 + I omega^2 / 2, v = omega r.
Energy Model::energy() const {
    const double r = setrvacnikRsmall * k;                            // m
    const double h = std::abs(maxVyska - poloha) * k;                 // m
    const double omega = std::sqrt(2 * m * g * h / (m * r * r + I));  // rad/s
    const double v = omega * r;                                       // m/s
    return {.potential = m * g * (poloha - minVyska) * k,
            .translational = 0.5 * m * v * v,
            .rotational = 0.5 * I * omega * omega,
            .lost = m * g * (maxVyskaStart - maxVyska) * k};
}

}  // namespace mech_maxwell
