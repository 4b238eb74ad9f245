#include "sims/mechanics/mech_tlak/model.h"

#include <cmath>

#include "stage/numbers.h"

namespace mech_tlak {

// A blank before the last three digits; no value here needs a second one.
static std::string wholePart(double size) {
    std::string number = stage::text(size);
    if (number.size() > 3) number.insert(number.size() - 3, " ");
    return number;
}

std::string prevodPA(double value) {
    const double whole = std::trunc(stage::withoutDust(value));
    return (whole < 0 ? "-" : "") + wholePart(std::abs(whole));
}

std::string prevodPSI(double value) {
    const double thousandths = stage::rounded(value * 1000), size = std::abs(thousandths);
    std::string decimals = stage::text(std::fmod(size, 1000));
    decimals.insert(0, 3 - decimals.size(), '0');
    return (thousandths < 0 ? "-" : "") + wholePart(std::floor(size / 1000)) + "." + decimals;
}

}  // namespace mech_tlak
