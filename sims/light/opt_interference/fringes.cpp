#include "sims/light/opt_interference/fringes.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace opt_interference {

double Slits::UHELMIN1() const {
    return -stage::degrees(std::atan((outerHeight() + MEZERA / 2) / screenDistance));
}
double Slits::UHELMIN2() const {
    return stage::degrees(std::atan((middleHeight / 2 + MEZERA / 2) / screenDistance));
}

int wavelengthAt(double x) {
    constexpr double barvamax = 700, barvamin = 400;  // nm
    return int(stage::rounded(barvamax - (barvamax - barvamin) * x / spectrumLength));
}

int frequency(int nanometres) {
    constexpr double c = 299792458;  // m/s
    return int(stage::rounded(0.001 * c / nanometres));
}

Light lightAt(double x) {
    // So many of the longest waves fill `drawnLength`. Along x they get shorter, to 0 at `zeroX`.
    constexpr double pocetvlnek = 23, zeroX = 1400, drawnLength = 920;
    const int nm = wavelengthAt(x);
    const stage::Colour colour = kit::getColorFromWaveLength(nm);
    constexpr double atLeast = 95;  // the lightness that a thin line needs to be seen in the dark
    const double brightness = kit::lightness(colour);
    const double whiteShare = std::max(0.0, (atLeast - brightness) / (255 - brightness));
    return {nm, drawnLength * (1 - x / zeroX) / pocetvlnek, colour,
            stage::mix(colour, 0xFFFFFF, whiteShare)};
}

double hyperbola(double difference, double spacing, double x) {
    const double L = difference, d = spacing;
    return L / 2 * std::sqrt(1 + 4 * x * x / (d * d - L * L));
}

std::optional<double> maximum(int order, double wavelength, double spacing) {
    if (order * wavelength >= spacing) return {};
    const double s = stage::rounded(hyperbola(order * wavelength, spacing, screenDistance), 1);
    if (s < axisY - topEdge) return s;
    return {};
}

}  // namespace opt_interference
