#include "sims/light/opt_interference/fringes.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace opt_interference {

double Sterbiny::UHELMIN1() const {
    return -stage::degrees(std::atan((vyskaKrajni() + MEZERA / 2) / vzdalenostStinitka));
}
double Sterbiny::UHELMIN2() const {
    return stage::degrees(std::atan((stred / 2 + MEZERA / 2) / vzdalenostStinitka));
}

int vlnovaDelka(double x) {
    constexpr double barvamax = 700, barvamin = 400;  // nm
    return int(stage::rounded(barvamax - (barvamax - barvamin) * x / paleta));
}

int frekvence(int nanometry) {
    constexpr double c = 299792458;  // m/s
    return int(stage::rounded(0.001 * c / nanometry));
}

Svetlo svetlo(double x) {
    // Waves in the longest one's px.
    constexpr double pocetvlnek = 23, zmena = 1400, nejvetsi = 920;
    const int nm = vlnovaDelka(x);
    const stage::Colour barva = kit::getColorFromWaveLength(nm);
    constexpr double aspon = 95;  // so light is a thin line that is seen on the dark
    const double jas = kit::lightness(barva);
    const double bile = std::max(0.0, (aspon - jas) / (255 - jas));
    return {nm, frekvence(nm), nejvetsi * (1 - x / zmena) / pocetvlnek, barva,
            stage::mix(barva, 0xFFFFFF, bile)};
}

std::optional<double> maximum(int rad, double vlna, double d) {
    // The hyperbola of places whose distances from the slits differ by L, met by the screen at l.
    const double L = rad * vlna, l = vzdalenostStinitka;
    if (L >= d) return {};
    const double a = 4 * d * d - 4 * L * L, c = L * L * L * L - 4 * L * L * l * l - L * L * d * d;
    const double s = stage::rounded(std::sqrt(-c / a), 1);
    if (s > horniOkraj && s < osa - horniOkraj) return s;
    return {};
}

}  // namespace opt_interference
