#include "common/readouts.h"

#include <cmath>

#include "stage/numbers.h"

namespace kit {

namespace {

std::string fixed(double x, int places) {
    const double scaled = std::abs(x) * std::pow(10, places);
    std::string digits = std::to_string(stage::cut(stage::rounded(scaled)));
    if (int(digits.size()) <= places) digits.insert(0, places + 1 - digits.size(), '0');
    digits.insert(digits.size() - places, ".");
    return (x < 0 ? "-" : "") + digits;
}

}  // namespace

std::string dveDesetiny(double x) { return fixed(x, 2); }
std::string jednaDesetina(double x) { return fixed(x, 1); }

}  // namespace kit
