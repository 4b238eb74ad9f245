#include "sims/electricity/ele_kirchhoff/value_display.h"

#include "sims/electricity/common/resistor.h"
#include "stage/film.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Film;
using stage::Item;

namespace {

constexpr double digitHeight = 20;                  // px, of the letters
constexpr double digitPitch = 0.556 * digitHeight;  // px from digit to digit
constexpr double pointWidth = 0.278 * digitHeight;  // px: the room of the decimal point

// The frames of a sign: digits, nothing, units, prefixes.
constexpr const char* signs[] = {"0", "1", "2", "3", "4", "5", "6", "7",
                                 "8", "9", "",  "Ω", "V", "k", "M"};
constexpr int blank = 11, ohm = 12, volt = 13, kilo = 14, mega = 15;

double signWidth(int frame) {
    return stage::measure(signs[frame - 1], {.size = digitHeight, .bold = true}).width;
}

Film& addSign(Item& value, int i) {
    return value.add<Film>(
        "MCcislo" + std::to_string(i), int(std::size(signs)),
        [](stage::Drawing& art, int frame) {
            art.add(
                stage::outlines(signs[frame - 1],
                                {.size = digitHeight, .colour = stage::palette::ink, .bold = true}),
                stage::at(0, -0.19 * digitHeight));
        },
        false);
}

}  // namespace

Item& addValue(Item& parent) {
    Item& value = parent.add("MChodnota");
    for (int i = 0; i < 5; ++i) addSign(value, i);
    constexpr double r = 2;  // px
    value.add("MCtecka")
        .art.fill(stage::palette::ink)
        .circle(0, 0.7 * digitHeight - r, r)
        .endFill();
    return value;
}

double writeValue(Item& value, const Value& amount, bool isVoltage) {
    const std::string& digits = amount.cifry;
    const int blanks = 3 - int(digits.size());
    double x = 0;
    Item& dot = *value.find("MCtecka");
    dot.visible = amount.dot > 0;
    for (int i = 0; i < 3; ++i) {
        if (amount.dot == i && dot.visible) {
            dot.x = x + pointWidth / 2;
            x += pointWidth;
        }
        Film& digit = value.get<Film>("MCcislo" + std::to_string(i));
        digit.goTo(i < blanks ? blank : digits[i - blanks] - '0' + 1);
        digit.x = x;
        if (i >= blanks) x += digitPitch;
    }
    const int unit = isVoltage ? volt : ohm;
    const int prefix = amount.nasobek == 0 ? unit : amount.nasobek == 1 ? kilo : mega;
    x += 3;
    for (const int i : {3, 4}) {
        Film& sign = value.get<Film>("MCcislo" + std::to_string(i));
        sign.goTo(i == 3 ? prefix : amount.nasobek == 0 ? blank : unit);
        sign.x = x;
        x += signWidth(sign.frame());
    }
    return x;
}

std::array<int, 5> valueBands(const Value& value) {
    const std::string digits = std::string(3 - value.cifry.size(), '0') + value.cifry;
    const int decimals = value.dot > 0 ? 3 - value.dot : 0;
    const int multiplier = 3 * value.nasobek - decimals;
    return {digits[0] - '0', digits[1] - '0', digits[2] - '0',
            multiplier == -1   ? kit::goldBand
            : multiplier == -2 ? kit::silverBand
                               : multiplier,
            kit::toleranceBand};
}

}  // namespace ele_kirchhoff
