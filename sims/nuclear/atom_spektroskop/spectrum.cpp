#include "sims/nuclear/atom_spektroskop/lines.h"
#include "stage/numbers.h"

namespace atom_spektroskop {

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
