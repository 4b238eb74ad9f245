#include "sims/nuclear/atom_spektroskop/lines.h"
#include "stage/numbers.h"

namespace atom_spektroskop {

int wholeNm(double angstrom) { return int(stage::rounded(angstrom / 10)); }

Lines::Lines(const std::vector<double>& barvy)
    : barvy(&barvy),
      barva_akt(barvy.size() - 1),
      barva_pred(neighbour(barva_akt, 1)),
      barva_po(neighbour(barva_akt, -1)) {}

std::size_t Lines::neighbour(std::size_t from, int direction) const {
    const std::size_t n = barvy->size();
    for (std::size_t step = 1; step < n; ++step) {
        const std::size_t i = (direction > 0 ? from + step : from + n - step) % n;
        if (wholeNm(wavelength(i)) != wholeNm(wavelength(from))) return i;
    }
    return from;
}

void Lines::goNearest(double nm) {
    const double a = 10 * nm;
    const std::size_t last = barvy->size() - 1;
    const auto whole = [this](std::size_t i) { return stage::rounded(wavelength(i)); };
    if (a > wavelength(last)) {
        barva_akt = last;
    } else if (a < wavelength(0) || whole(0) >= a) {
        barva_akt = 0;
    } else {
        std::size_t below = last;
        while (whole(below) >= a) --below;
        std::size_t above = below;
        while (above < last && whole(above) <= whole(below)) ++above;
        barva_akt = a - wavelength(below) < wavelength(above) - a ? below : above;
    }
    barva_pred = neighbour(barva_akt, 1);
    barva_po = neighbour(barva_akt, -1);
}

void Lines::stepLonger() {
    barva_po = barva_akt;
    barva_akt = barva_pred;
    barva_pred = neighbour(barva_akt, 1);
}

void Lines::stepShorter() {
    barva_pred = barva_akt;
    barva_akt = barva_po;
    barva_po = neighbour(barva_akt, -1);
}

}  // namespace atom_spektroskop
