#include "sims/mechanics/mech_pohyb/motion.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"
#include "stage/numbers.h"

namespace mech_pohyb {

double Jizda::draha(double t) const {
    switch (druh) {
        case Druh::zrychleny:
            return zrychleni * t * t / 2;
        case Druh::zpomaleny:
            return rychlost0 * t - zrychleni * t * t / 2;
        default:
            return rychlost0 * t;
    }
}

double Jizda::rychlost(double t) const {
    switch (druh) {
        case Druh::zrychleny:
            return zrychleni * t;
        case Druh::zpomaleny:
            return rychlost0 - zrychleni * t;
        default:
            return rychlost0;
    }
}

void Vyber::vymaz() { std::fill(pole.begin(), pole.end(), false); }

int Vyber::najdiVolnou(int i) {
    const int n = int(pole.size());
    for (int k = 0; k < n; ++k) {
        const int j = (i + k) % n;
        if (pole[j]) continue;
        oznac(j);
        return j;
    }
    return i;
}

namespace {

stage::Colour darkenColor(stage::Colour barva, double procent) {
    const double zbyva = 1 - std::clamp(procent, 0.0, 100.0) / 100;
    const auto byte = [zbyva](int c) { return int(stage::rounded(c * zbyva)); };
    return stage::rgb(byte(stage::red(barva)), byte(stage::green(barva)), byte(stage::blue(barva)));
}

struct Pasmo {  // values whose colours are darkened, most in the middle
    double od, po, stred, polovina;
};

stage::Colour barva(double odstin, double x, const Pasmo& p) {
    const stage::Colour cista = kit::HSB2RGB(std::floor(odstin), 100, 100);
    const bool uvnitr = x > p.od && x < p.po;
    return uvnitr ? darkenColor(cista, 60 * (p.polovina - std::abs(p.stred - x)) / p.polovina)
                  : cista;
}

}  // namespace

stage::Colour barvaRychlosti(double v) {
    return barva(v * 302 / nejvyssiRychlost, v, {2, 23, 12, 10});
}
stage::Colour barvaZrychleni(double a) { return barva(30.2 * a, a, {2, 7, 4, 2}); }

}  // namespace mech_pohyb
