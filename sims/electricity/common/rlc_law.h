// A resistor, a coil and a capacitor on an alternating voltage.
#pragma once

#include <cmath>

#include "stage/numbers.h"

namespace kit {

struct Parts {       // a value of 0: there is no such part
    double R, L, C;  // ohm, H, F
};
struct Reading {
    double R, L, C, total;  // in series ohm, in parallel S
    double phase;  // rad: the voltage's lead on the current; in parallel the current's on it
};

// tan phi = across / along, like X / R; without a resistor a quarter turn
inline double phaseOf(double across, double along, bool leads) {
    if (along > 0) return std::atan(across / along);
    return leads ? stage::pi / 2 : -stage::pi / 2;
}

// a - b; what is left of equal ones is a rounding error.
inline double difference(double a, double b) { return std::abs(a - b) < 1e-12 * a ? 0 : a - b; }

// Z^2 = R^2 + (omega L - 1 / omega C)^2; no capacitor is a wire.
inline Reading series(const Parts& p, double omega) {
    const double XL = omega * p.L, XC = p.C > 0 ? 1 / (omega * p.C) : 0, X = difference(XL, XC);
    return {p.R, XL, XC, std::hypot(p.R, X), phaseOf(X, p.R, X > 0 || p.C == 0)};
}

// Y^2 = 1 / R^2 + (omega C - 1 / omega L)^2; through a part that isn't there flows nothing.
inline Reading parallel(const Parts& p, double omega) {
    const double G = p.R > 0 ? 1 / p.R : 0, BL = p.L > 0 ? 1 / (omega * p.L) : 0, BC = omega * p.C;
    const double B = difference(BC, BL);
    return {G, BL, BC, std::hypot(G, B), phaseOf(B, G, B > 0 || p.L == 0)};
}

// Admittances as impedances, and back.
inline Reading inverse(const Reading& r) {
    return {1 / r.R, 1 / r.L, 1 / r.C, 1 / r.total, r.phase};
}

// One circuit at its frequency.
struct RlcModel : Parts {
    bool isParallel;  // else in series
    double F = 1;     // Hz

    bool hasAny() const { return R > 0 || L > 0 || C > 0; }
    bool resonates() const { return L > 0 && C > 0; }
    double F0() const { return 1 / (2 * stage::pi * std::sqrt(L * C)); }  // Hz: of resonance

    Reading at(double f) const {
        const double omega = 2 * stage::pi * f;
        return isParallel ? parallel(*this, omega) : series(*this, omega);
    }
    Reading reading() const { return at(F); }
    Reading ohms() const { return isParallel ? inverse(reading()) : reading(); }
    double Z() const { return hasAny() ? ohms().total : 0; }
};

}  // namespace kit
