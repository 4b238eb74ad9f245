#include "sims/gravitation/gp_tihove_zrychleni/model.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace gp_tihove_zrychleni {

Sily sily(int sirka) {
    const double c = std::cos(stage::radians(sirka));
    const double Fs = hmotnost * 4 * stage::pi * stage::pi * polomerZeme * c / (den * den);
    return {Fs, std::sqrt(gravitacni * gravitacni + Fs * Fs - 2 * gravitacni * Fs * c)};
}

double zrychleni(int sirka, const Sily& sily) {
    constexpr double naRovniku = 9.78;
    return sirka ? stage::rounded(sily.tihova / hmotnost, 2) : naRovniku;
}

}  // namespace gp_tihove_zrychleni
