#include "sims/mechanics/mech_maxwell/model.h"

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"

namespace mech_maxwell {

namespace {

constexpr double utlum = 0.999;  // of the turning height that friction leaves in each frame

// px fallen in t seconds: a = m g / (m + I / r^2).
double pad(double t) {
    const double r = setrvacnikRsmall * k;
    return pomer * 0.5 * m * g * t * t / (m + I / (r * r));
}

}  // namespace

void Model::nastav() { *this = Model(); }

void Model::krok() {
    if (smer) {
        poloha = maxVyska - pad(cas);
        if (poloha <= minVyska) obratDole();
    } else {
        // The fall played backwards, never below the threads' end.
        poloha = std::max(maxVyska - pad(casPred - cas), minVyska);
        if (poloha >= maxVyska) obratNahore();
    }
    // Thread that has run since the turn.
    const double nit = smer ? maxVyska - poloha : poloha - minVyska;
    const double otoceni = stage::degrees(nit / setrvacnikRsmall);
    polohaUhel = startUhel + (smer == faze ? otoceni : -otoceni);
}

void Model::obratDole() {
    poloha = minVyska;
    casPred = cas;
    cas = 0;
    smer = false;
    faze = !faze;
    startUhel = 90;  // the threads' ends stand on top of the axle
}

void Model::obratNahore() {
    poloha = maxVyska;
    cas = 0;
    smer = true;
    startUhel = polohaUhel;
}

bool Model::tlumeni() {
    if (cas <= 0) return false;
    maxVyska *= utlum;
    if (maxVyska - minVyska > 1) return false;
    maxVyska = poloha = minVyska;
    polohaUhel = 90;
    return true;
}

double Model::polohaUhelR() const { return stage::radians(polohaUhel); }

double Model::uhelUchytu() const { return faze ? 0 : stage::pi; }

Energie Model::energie(bool treni) const {
    const double R = setrvacnikRbig, r = setrvacnikRsmall;
    const double omega =
        2 / (R * k) *
        std::sqrt(g * k * std::abs(maxVyska - poloha) / (1 + 2 * (r / R) * (r / R)));  // rad/s
    const double v = omega * r * k;                                                    // m/s
    const double EnergieMax = treni ? m * g * (maxVyska - minVyska) * k : EnergieCelkem;
    return {m * g * (poloha - minVyska) * k, 0.5 * m * v * v, 0.5 * I * omega * omega,
            EnergieCelkem - EnergieMax};
}

}  // namespace mech_maxwell
