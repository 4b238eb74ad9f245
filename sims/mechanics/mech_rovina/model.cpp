#include "sims/mechanics/mech_rovina/model.h"

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_rovina {

using stage::rounded;

constexpr double vzduch = 1.3;  // kg/m3

void Model::nastavOdpor(double drep) {
    C = std::min(1.0, 1 - rounded(0.5 * drep, 2));
    S = (1.08 + (HMOTNOST - 50) * (1.35 - 1.08) / 150) / (1 + drep);
    K = 0.5 * C * S * vzduch;
}

void Model::nastavUhel(double sirka, double vyska) {
    UHELS = rounded(stage::degrees(-std::atan2(vyska, sirka)), 2);
    UHEL = stage::radians(UHELS);
}

void Model::nastavSily() {
    FN = std::abs(FG * std::cos(UHEL));
    F1 = std::abs(FG * std::sin(UHEL));
    if (!VOSK) F = 0;
    FT = FN * F;
    // On a slope of the friction angle they balance, whatever the angle's rounding makes of them.
    const bool treciUhel = rounded(stage::degrees(std::atan(F)), 2) == -UHELS;
    VKONST = VOSK && !AERO && (treciUhel || rounded(10 * FT) == rounded(10 * F1));
    if (VKONST) FT = F1;
}

double Model::zrychleniBezOdporu() const { return ZRYCH * (std::sin(-UHEL) - F * std::cos(UHEL)); }

// K v^2 = m a0
double Model::mezniRychlost() const {
    if (!AERO || stoji()) return 0;
    return std::sqrt(std::max(0.0, HMOTNOST * zrychleniBezOdporu() / K));
}

void Model::vynuluj() { DRAHA = RYCHLOST = FA = CAS = CASPRED = RYCHLOSTPRED = 0; }

double Model::zaokrouhli(double x) const { return rounded(x, VKONST ? 1 : 2); }

// m dv/dt = m a0 - K v^2, from rest
double Model::sOdporem(double t) const {
    const double vmax = mezniRychlost();
    return vmax == 0 ? 0 : vmax * std::tanh(zrychleniBezOdporu() * t / vmax);
}

void Model::vypocet_v() {
    const double t = zaokrouhli(CAS), m = HMOTNOST;
    const double sila = zaokrouhli(F1), treni = zaokrouhli(FT);
    if (AERO) {
        RYCHLOST = sOdporem(t);
        FA = K * RYCHLOST * RYCHLOST;
        DRAHA += (RYCHLOST + RYCHLOSTPRED) * (t - CASPRED) / 2;
        CASPRED = t;
        RYCHLOSTPRED = RYCHLOST;
    } else if (VKONST) {
        DRAHA = RYCHLOST * t;
    } else if (VOSK) {
        const double a = rounded((sila - treni) / m, 2);
        RYCHLOST = std::max(0.0, a * t);
        DRAHA = stoji() ? 0 : 0.5 * a * t * t;
    } else {
        RYCHLOST = sila * t / m;
        DRAHA = 0.5 * sila * t * t / m;
    }
}

double Model::vyslednice() const {
    if (AERO && !stoji()) return std::max(0.0, F1 - FT - FA);  // nothing at the terminal speed
    return zaokrouhli(F1) - zaokrouhli(FT);
}

std::string Model::formatuj(double x) const {
    if (x < 0) return "-" + formatuj(-x);
    x = stage::withoutDust(x);
    const int mist = VKONST ? 1 : 2;
    const double rad = VKONST ? 10 : 100;
    std::string cele = stage::text(std::floor(x));
    if (cele.size() > 3) cele.insert(cele.size() - 3, " ");
    const double desetiny = std::min(rounded(rad * (x - std::floor(x))), rad - 1);
    std::string zbytek = stage::text(desetiny);
    zbytek.insert(0, std::size_t(mist) - zbytek.size(), '0');
    return cele + "." + zbytek;
}

std::string Model::formatujF() const { return VKONST ? stage::text(F) : formatuj(F); }

}  // namespace mech_rovina
