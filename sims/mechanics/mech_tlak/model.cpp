#include "sims/mechanics/mech_tlak/model.h"

#include <cmath>

#include "stage/numbers.h"

namespace mech_tlak {

// A blank before the last three digits; no value here needs a second one.
static std::string celaCast(double velikost) {
    std::string cislo = stage::text(velikost);
    if (cislo.size() > 3) cislo.insert(cislo.size() - 3, " ");
    return cislo;
}

std::string prevodPA(double hodnota) {
    const double cele = std::trunc(stage::withoutDust(hodnota));
    return (cele < 0 ? "-" : "") + celaCast(std::abs(cele));
}

std::string prevodPSI(double hodnota) {
    const double tisiciny = stage::rounded(hodnota * 1000), velikost = std::abs(tisiciny);
    std::string desetiny = stage::text(std::fmod(velikost, 1000));
    desetiny.insert(0, 3 - desetiny.size(), '0');
    return (tisiciny < 0 ? "-" : "") + celaCast(std::floor(velikost / 1000)) + "." + desetiny;
}

}  // namespace mech_tlak
