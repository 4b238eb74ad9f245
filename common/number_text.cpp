#include "common/number_text.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace kit {

// The whole part is written apart: a large number times `one` would lose its decimals.
std::string fixed(int places, double x) {
    const double size = std::isfinite(x) ? std::abs(x) : 0, one = std::pow(10, places);
    double whole = std::floor(size);
    double decimals = stage::rounded(stage::withoutDust((size - whole) * one));
    if (decimals == one) {
        ++whole;
        decimals = 0;
    }
    // The 1 before the decimals keeps their zeros.
    return (x < 0 ? "-" : "") + stage::text(whole) + "." + stage::text(one + decimals).substr(1);
}

std::string dveDesetiny(double x) { return fixed(2, x); }
std::string jednaDesetina(double x) { return fixed(1, x); }

std::string jednaDesetinaSkupiny(double x) {
    std::string number = jednaDesetina(x);
    const int first = number.starts_with('-') ? 1 : 0;
    for (int i = int(number.find('.')) - 3; i > first; i -= 3) number.insert(std::size_t(i), " ");
    return number;
}

std::string cutTo(int places, double x) {
    std::string digits = stage::text(stage::withoutDust(x));
    if (digits.find('.') == digits.npos) digits += '.';
    digits.append(std::size_t(places), '0');
    return digits.substr(0, digits.find('.') + 1 + std::size_t(places));
}

std::string desetiny1(double x) { return cutTo(1, x); }
std::string desetiny2(double x) { return cutTo(2, x); }

std::string desetinyG(double x) {
    std::string digits;
    for (const char c : stage::text(stage::withoutDust(x))) {
        if (c == '.' || (c >= '0' && c <= '9')) digits += c;
    }
    digits += digits.find('.') != digits.npos ? "00" : ".00";
    return digits.substr(0, 4);
}

std::string tisice(double x) {
    std::string digits = stage::text(stage::withoutDust(x));
    digits.resize(std::min(digits.find('.'), digits.size()));
    for (int i = int(digits.size()) - 3; i > 0; i -= 3) digits.insert(std::size_t(i), " ");
    return digits;
}

}  // namespace kit
