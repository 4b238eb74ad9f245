#include "stage/numbers.h"

#include <charconv>
#include <cmath>
#include <cstdlib>

namespace stage {

double rounded(double x) {
    const double below = std::floor(x);
    return x - below >= 0.5 ? below + 1 : below;
}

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
    char buffer[64];
    const double size = std::abs(x);
    const bool plain = size >= 1e-6 && size < 1e21;
    const auto end = plain ? std::to_chars(buffer, buffer + sizeof buffer, x, std::chars_format::fixed).ptr
                           : std::to_chars(buffer, buffer + sizeof buffer, x, std::chars_format::scientific).ptr;
    std::string written(buffer, end);
    if (!plain) {
        // 1e-07 is written 1e-7
        const std::size_t digits = written.find('e') + 2;
        while (digits + 1 < written.size() && written[digits] == '0') written.erase(digits, 1);
    }
    return written;
}

double number(std::string_view written) {
    const std::size_t first = written.find_first_not_of(" \t\r\n");
    if (first == written.npos) return 0;
    written = written.substr(first, written.find_last_not_of(" \t\r\n") - first + 1);
    if (written.front() == '+') written.remove_prefix(1);
    double value = 0;
    const auto [end, error] = std::from_chars(written.data(), written.data() + written.size(), value);
    return error == std::errc{} && end == written.data() + written.size() ? value : NAN;
}

}  // namespace stage
