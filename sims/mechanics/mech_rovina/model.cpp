#include "sims/mechanics/mech_rovina/model.h"

#include <algorithm>
#include <cmath>

#include "common/number_text.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_rovina {

using stage::rounded;

constexpr double airDensity = 1.3;  // kg/m^3

void Model::setDrag(double tuck) {
    C = std::min(1.0, 1 - rounded(0.5 * tuck, 2));
    const double upright = 1.08 + 0.0018 * (HMOTNOST - 50);  // m^2: at 50 kg 1.08, at 150 kg 1.26
    S = upright / (1 + tuck);
    K = 0.5 * C * S * airDensity;
}

void Model::setAngle(double width, double height) {
    UHELS = rounded(stage::degrees(-std::atan2(height, width)), 2);
    UHEL = stage::radians(UHELS);
}

void Model::setForces() {
    FN = std::abs(FG * std::cos(UHEL));
    F1 = std::abs(FG * std::sin(UHEL));
    FT = FN * F;
    // On a slope of the friction angle they balance, whatever the angle's rounding makes of them.
    const bool isFrictionAngle = rounded(stage::degrees(std::atan(F)), 2) == -UHELS;
    VKONST = VOSK && !AERO && (isFrictionAngle || rounded(10 * FT) == rounded(10 * F1));
    if (VKONST) FT = F1;
}

double Model::initialAcceleration() const { return ZRYCH * (std::sin(-UHEL) - F * std::cos(UHEL)); }

// K v^2 = m a0
double Model::terminalSpeed() const {
    if (!AERO || isHeld()) return 0;
    return std::sqrt(std::max(0.0, HMOTNOST * initialAcceleration() / K));
}

void Model::reset() { DRAHA = RYCHLOST = FA = CAS = CASPRED = RYCHLOSTPRED = 0; }

// m dv/dt = m a0 - K v^2, from rest
double Model::speedWithDrag(double t) const {
    const double vmax = terminalSpeed();
    return vmax == 0 ? 0 : vmax * std::tanh(initialAcceleration() * t / vmax);
}

void Model::vypocet_v() {
    const double t = written(CAS), m = HMOTNOST;
    const double downhill = written(F1), friction = written(FT);  // N
    if (AERO) {
        RYCHLOST = speedWithDrag(t);
        FA = K * RYCHLOST * RYCHLOST;
        DRAHA += (RYCHLOST + RYCHLOSTPRED) * (t - CASPRED) / 2;
        CASPRED = t;
        RYCHLOSTPRED = RYCHLOST;
    } else if (VKONST) {
        DRAHA = RYCHLOST * t;
    } else if (VOSK) {
        const double a = rounded((downhill - friction) / m, 2);
        RYCHLOST = std::max(0.0, a * t);
        DRAHA = isHeld() ? 0 : 0.5 * a * t * t;
    } else {
        RYCHLOST = downhill * t / m;
        DRAHA = 0.5 * downhill * t * t / m;
    }
}

double Model::netForce() const {
    if (AERO && !isHeld()) return std::max(0.0, F1 - FT - FA);  // nothing at the terminal speed
    return written(F1) - written(FT);
}

double Model::written(double x) const {
    if (x < 0) return -written(-x);
    x = stage::withoutDust(x);
    const double power = VKONST ? 10 : 100, whole = std::floor(x);
    return whole + std::min(rounded(power * (x - whole)), power - 1) / power;
}

std::string Model::formatuj(double x) const {
    const double value = written(x);
    std::string number = kit::fixed(VKONST ? 1 : 2, value);
    if (std::abs(value) >= 1000) number.insert(number.find('.') - 3, " ");
    return number;
}

std::string Model::newtons(double force) const { return "= " + formatuj(force) + " N"; }

std::string Model::formatFriction() const { return VKONST ? stage::text(F) : formatuj(F); }

}  // namespace mech_rovina
