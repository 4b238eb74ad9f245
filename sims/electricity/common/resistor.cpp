#include "sims/electricity/common/resistor.h"

#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"

namespace kit {

namespace {

// The prefixes of units, each a thousandfold of the one before it.
constexpr const char* nasobky[] = {"y", "z", "a", "f", "p", "n", "µ", "m", "",
                                   "k", "M", "G", "T", "P", "E", "Z", "Y"};
constexpr int noPrefix = 8;  // the place of the empty one

// The whole e with 10^e <= x < 10^(e + 1), exact at powers of ten.
int exponent(double x) {
    int e = int(std::floor(std::log10(x)));
    if (std::pow(10, e + 1) <= x) ++e;
    if (std::pow(10, e) > x) --e;
    return e;
}

}  // namespace

std::optional<std::array<int, 5>> bandsOf(double ohms) {
    int e = exponent(ohms), n = int(stage::rounded(ohms / std::pow(10, e) * 1000));
    if (n == 10000) {
        n = 1000;
        ++e;
    }
    const int multiplier = e - 2;
    if (multiplier < -2) return {};
    return std::array{n / 1000, n / 100 % 10, n / 10 % 10,
                      multiplier == -1   ? goldBand
                      : multiplier == -2 ? silverBand
                                         : multiplier,
                      toleranceBand};
}

Ends addResistor(stage::Item& item, double width) {
    const double h = width * 0.3, lead = width * 0.14, w = width - 2 * lead;
    const Tone body = tone(0xE3CFA4);
    item.art.line(h * 0.1, tone(stage::palette::steel).edge)
        .moveTo(0, h / 2)
        .lineTo(width, h / 2)
        .noLine();
    item.art.line(edge, body.edge)
        .fill(stage::Gradient{
            .stops = {{0, body.shaded}, {0.3, body.shine}, {0.6, body.lit}, {1, body.shaded}},
            .box = {0, 0, 1, h},
            .turn = 90});
    item.art.roundRect(lead, 0, w, h, h * 0.32).endFill().noLine();
    for (int i = 0; i < 5; ++i) {
        stage::Item& band = item.add("MCprouzek" + std::to_string(i + 1));
        band.art.fill(0).rect(0, 0, w * 0.075, h - edge).endFill();
        band.moveTo(lead + w * (i < 4 ? 0.16 + 0.135 * i : 0.8), edge / 2);
    }
    item.add("shine")
        .art.fill(0xFFFFFF, 0.35)
        .roundRect(lead + w * 0.06, h * 0.16, w * 0.88, h * 0.14, h * 0.07)
        .endFill();
    return endsOf({0, 0, width, h});
}

void obarviRezistor(stage::Item& resistor, const std::array<int, 5>& bands,
                    const BandColours& colours) {
    for (int i = 0; i < 5; ++i) {
        resistor.find("MCprouzek" + std::to_string(i + 1))->colour =
            stage::ColourChange::tint(colours[bands[i]]);
    }
}

std::string dveDesetiny3(double mantissa) {
    const std::string text = stage::text(mantissa);
    if (text.find('.') == text.npos)
        return text + (text.size() == 1 ? ".00" : text.size() == 2 ? ".0" : "");
    return text.size() == 3 ? text + "0" : text;
}

// The exponent comes from a division of logarithms, which falls short at 10^3, 10^6, ...: 1000
// stays "1000 " and does not become "1.00 k".
std::string formatujVysledek(double value) {
    const double x = std::abs(value);
    const int k = 2 - stage::cut(std::floor(std::log(x) / std::log(10.0)));
    const double digits = stage::rounded(stage::withoutDust(x * std::pow(10, k)));  // three
    const int decimals = (k % 3 + 3) % 3;
    const int prefix = noPrefix + (decimals - k) / 3;
    const bool isKnown = prefix >= 0 && prefix < int(std::size(nasobky));
    return (value < 0 ? "-" : "") + dveDesetiny3(digits / std::pow(10, decimals)) + " " +
           (isKnown ? nasobky[prefix] : "");
}

}  // namespace kit
