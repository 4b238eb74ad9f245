#include <cmath>

#include "sims/nuclear/atom_spektroskop/lines.h"
#include "stage/numbers.h"

namespace atom_spektroskop {

namespace {

// A channel from its part of the colour and the brightness.
int factorAdjust(double cast, double jas, double nejvic, double gama) {
    return cast == 0 ? 0 : int(stage::rounded(nejvic * std::pow(cast * jas, gama)));
}

struct Podil {
    double r = 0, g = 0, b = 0;
};
Podil podil(double w) {
    if (w < 350 || w > 790) return {};
    if (w < 440) return {(440 - w) / 90, 0, 1};
    if (w < 490) return {0, (w - 440) / 50, 1};
    if (w < 510) return {0, 1, (510 - w) / 20};
    if (w < 580) return {(w - 510) / 70, 1, 0};
    if (w < 645) return {1, (645 - w) / 65, 0};
    return {1, 0, 0};
}

// At both ends the eye sees light less and less.
double jas(double w) {
    if (w < 350 || w > 790) return 0;
    if (w < 420) return 0.3 + 0.7 * (w - 350) / 70;
    if (w > 700) return 0.3 + 0.7 * (790 - w) / 90;
    return 1;
}

}  // namespace

stage::Colour getColorFromWaveLength(int nm) {
    const Podil p = podil(nm);
    const double f = jas(nm);
    return stage::rgb(factorAdjust(p.r, f, 255, 1), factorAdjust(p.g, f, 255, 1),
                      factorAdjust(p.b, f, 255, 1));
}

int celeNm(double angstrom) { return int(stage::rounded(angstrom / 10)); }

Cary::Cary(const std::vector<double>& barvy)
    : barvy(&barvy),
      barva_akt(barvy.size() - 1),
      barva_pred(soused(barva_akt, 1)),
      barva_po(soused(barva_akt, -1)) {}

std::size_t Cary::soused(std::size_t od, int smer) const {
    const std::size_t n = barvy->size();
    for (std::size_t krok = 1; krok < n; ++krok) {
        const std::size_t i = (smer > 0 ? od + krok : od + n - krok) % n;
        if (celeNm(vlna(i)) != celeNm(vlna(od))) return i;
    }
    return od;
}

void Cary::nejblizsi(double nm) {
    const double a = 10 * nm;
    const std::size_t posledni = barvy->size() - 1;
    const auto cela = [this](std::size_t i) { return stage::rounded(vlna(i)); };
    if (a > vlna(posledni)) {
        barva_akt = posledni;
    } else if (a < vlna(0) || cela(0) >= a) {
        barva_akt = 0;
    } else {
        std::size_t pod = posledni;
        while (cela(pod) >= a) --pod;
        std::size_t nad = pod;
        while (nad < posledni && cela(nad) <= cela(pod)) ++nad;
        barva_akt = a - vlna(pod) < vlna(nad) - a ? pod : nad;
    }
    barva_pred = soused(barva_akt, 1);
    barva_po = soused(barva_akt, -1);
}

void Cary::delsi() {
    barva_po = barva_akt;
    barva_akt = barva_pred;
    barva_pred = soused(barva_akt, 1);
}

void Cary::kratsi() {
    barva_pred = barva_akt;
    barva_akt = barva_po;
    barva_po = soused(barva_akt, -1);
}

}  // namespace atom_spektroskop
