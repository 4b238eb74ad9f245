#include "stage/numbers.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace stage {

double rounded(double x) {
    const double below = std::floor(x);
    return x - below >= 0.5 ? below + 1 : below;
}

double rounded(double x, int places) {
    const double one = std::pow(10, places);
    return rounded(x * one) / one;
}

double withoutDust(double x) { return rounded(x, 6); }

std::uint32_t cutUnsigned(double x) {
    if (!std::isfinite(x)) return 0;
    constexpr double span = 4294967296.0;
    double rest = std::fmod(std::trunc(x), span);
    if (rest < 0) rest += span;
    return std::uint32_t(rest);
}

std::int32_t cut(double x) { return std::int32_t(cutUnsigned(x)); }

std::string text(double x) {
    if (x == 0) return "0";
    if (std::isnan(x)) return "NaN";
    if (std::isinf(x)) return x < 0 ? "-Infinity" : "Infinity";
    constexpr double wholeFrom = 9007199254740992;  // 2^53: from here on there are no fractions
    const double size = std::abs(x);
    const bool plain = size >= 1e-6 && size < 1e21;
    const auto format =
        plain && size < wholeFrom ? std::chars_format::fixed : std::chars_format::scientific;
    char buffer[64];
    std::string written(buffer, std::to_chars(buffer, buffer + sizeof buffer, x, format).ptr);
    if (format == std::chars_format::fixed) return written;

    const std::size_t e = written.find('e');
    const int exponent = std::atoi(written.c_str() + e + 1);
    written.resize(e);
    if (!plain) return written + (exponent < 0 ? "e-" : "e+") + std::to_string(std::abs(exponent));
    // Digits that do not tell the number from its neighbours are zeros: 123456789012345680000.
    std::erase(written, '.');
    written.resize(std::size_t(exponent) + 1 + (x < 0), '0');
    return written;
}

std::size_t readNumber(std::string_view text, double& value) {
    std::size_t at = text.starts_with('-');
    const auto digits = [&] {
        const std::size_t from = at;
        while (at < text.size() && text[at] >= '0' && text[at] <= '9') ++at;
        return at - from;
    };
    std::size_t found = digits();
    if (at < text.size() && text[at] == '.') {
        ++at;
        found += digits();
    }
    if (!found) return 0;
    const std::size_t mantissa = at;
    if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
        ++at;
        if (at < text.size() && (text[at] == '-' || text[at] == '+')) ++at;
        if (!digits()) at = mantissa;
    }
    value = nearestNumber(text.substr(0, at));
    return at;
}

double number(std::string_view written) {
    const std::size_t first = written.find_first_not_of(" \t\r\n");
    if (first == written.npos) return 0;
    written = written.substr(first, written.find_last_not_of(" \t\r\n") - first + 1);
    if (written.front() == '+' && !written.starts_with("+-")) written.remove_prefix(1);
    double value = 0;
    return readNumber(written, value) == written.size() ? value : NAN;
}

}  // namespace stage
