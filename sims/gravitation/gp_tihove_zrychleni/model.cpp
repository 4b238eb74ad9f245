#include "sims/gravitation/gp_tihove_zrychleni/model.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace gp_tihove_zrychleni {

Forces forces(int latitude) {
    const double c = std::cos(stage::radians(latitude));
    const double Fs = mass * 4 * stage::pi * stage::pi * polomerZeme * c / (day * day);
    return {Fs, std::sqrt(earthPull * earthPull + Fs * Fs - 2 * earthPull * Fs * c)};
}

double acceleration(int latitude, const Forces& forces) {
    constexpr double onEquator = 9.78;  // as measured; a round Earth would have 9.79
    return latitude ? stage::rounded(forces.weight / mass, 2) : onEquator;
}

}  // namespace gp_tihove_zrychleni
