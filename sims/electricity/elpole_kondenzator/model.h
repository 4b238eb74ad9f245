// A plate capacitor: C = eps S / d, Q = C U.
#pragma once

#include <cmath>
#include <string>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace elpole_kondenzator {

constexpr double vacuumPermittivity = 8.8541878176e-12;  // F/m

struct Capacitor {
    int obsah = 100, delka = 4;            // mm^2, mm: the plates' area and distance
    double napeti = 0, permitivita = 7.6;  // V: on the plates; relative
    bool ZAPNUTO = false;                  // the source is connected

    bool isCharged() const { return napeti != 0; }
    double capacitance() const {  // F
        return permitivita * vacuumPermittivity * (obsah * 0.001) / delka;
    }
};

// Farads as picofarads with three digits, and a blank after the third decimal: "1.68", "0.017 7".
// Small ones are divided by a power of ten: multiplied by 0.0001, 177 would end in dust.
inline std::string capacitanceText(double C) {
    const int e = int(std::floor(std::log10(C)));
    const double m = stage::rounded(C * std::pow(10.0, 2 - e));
    std::string text =
        stage::text(e < -10 ? m / std::pow(10.0, -10 - e) : m * std::pow(10.0, e + 10));
    const auto dot = text.find('.');
    if (dot != std::string::npos && text.size() > dot + 4) text.insert(dot + 4, " ");
    return text;
}

// The scales of the formula's symbols, which grow with their values.
struct SymbolScales {
    double E, S, d, C;

    explicit SymbolScales(const Capacitor& capacitor)
        : E(permittivityScale(capacitor.permitivita)),
          S(0.02 * capacitor.obsah),
          d(0.4 * capacitor.delka),
          C(0.5 * (4 + E + S - d)) {}

private:
    static double permittivityScale(double e) {
        return e <= 12   ? 0.1 * e + 0.4
               : e <= 20 ? 0.05 * e + 1
               : e <= 80 ? 0.01 * e + 1.8
                         : stage::onLine(e, {80, 2.6}, {1000, 4});
    }
};

}  // namespace elpole_kondenzator
