#include "sims/nuclear/atom_vodik/levels.h"

#include <cmath>

namespace atom_vodik {

double wavelength(int upper, int lower) {
    constexpr double c = 299792458;                                             // m/s
    constexpr double h = 6.626176e-34;                                          // J s
    constexpr double me = 9.109534e-31;                                         // kg
    constexpr double e0 = 8.854187818e-12;                                      // F/m
    constexpr double e = 1.6021892e-19;                                         // C
    const double R = me * std::pow(e, 4) / (8 * e0 * e0 * std::pow(h, 3) * c);  // 1/m
    const double n1 = lower + 1, n2 = upper + 1;
    return 1 / (R * (1 / (n1 * n1) - 1 / (n2 * n2)));
}

stage::Colour lightColour(int upper, int lower) {
    constexpr std::array<stage::Colour, levelCount> balmer{0,        0,        0xFF0000,
                                                           0x55DDFF, 0x0000FF, 0x7F2AFF};
    return lower == 1 ? balmer[upper] : 0;
}

}  // namespace atom_vodik
