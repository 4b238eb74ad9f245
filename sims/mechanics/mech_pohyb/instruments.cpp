#include "sims/mechanics/mech_pohyb/instruments.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "common/art.h"
#include "common/digits.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_pohyb {

using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour unitColour = 0xC9D3DC;

// A decimal point's dot, on the line of the digits, or a colon's two.
void drawDots(stage::Drawing& art, char sign, double x, double height) {
    const double r = height * 0.09;
    art.fill(kit::litRed);
    if (sign == '.') art.circle(x, height - r, r);
    if (sign == ':') art.circle(x, height * 0.28, r).circle(x, height * 0.72, r);
    art.endFill();
}

}  // namespace

Digits::Digits(const char* pattern, double height, const char* unit) {
    const double step = height * 0.68,
                 margin = height * 0.2;  // px: from digit to digit, around them
    digits.resize(std::size_t(std::count(pattern, pattern + std::strlen(pattern), '0')));
    auto next = digits.rbegin();
    stage::Drawing signs;
    double x = 1.5 * margin;
    for (const char* sign = pattern; *sign; ++sign) {
        if (*sign != '0') {
            drawDots(signs, *sign, x + height * 0.05, height);
            x += step * 0.42;
            continue;
        }
        const std::string name = "cislo" + std::to_string(digits.rend() - next - 1);
        stage::Film& digit =
            add<stage::Film>(name, 10, kit::digitLooks("0123456789", height), false);
        digit.moveTo(x, margin);
        *next++ = &digit;
        x += step;
    }
    const stage::Drawing caption = stage::formula(unit, height * 0.85, unitColour);
    const double captionWidth = *unit ? caption.bounds().width + 2 * margin : 0;
    art.fill(kit::displayBlack)
        .roundRect(0, 0, x + margin + captionWidth, height + 2 * margin, 3)
        .endFill();
    art.add(signs, stage::at(0, margin));
    art.add(caption, stage::at(x + margin, margin + height * 0.02));
}

void Digits::giveDigits(int first) {
    for (std::size_t i = 0; i < digits.size(); ++i) {
        digits[i]->moveTo(digits[i]->place() + place());
        parent()->put(take(*digits[i]), "cislo" + std::to_string(first + int(i)));
    }
}

void Digits::write(int place, int digit) { digits[place]->goTo(digit + 1); }

void Digits::write(long value) {
    for (int i = 0; i < int(digits.size()); ++i, value /= 10) write(i, int(value % 10));
}

// --- The dial: 0 to 120 km/h over 240 degrees

Speedometer::Speedometer()
    : MCvzdalenost(add<Digits>("MCvzdalenost", "0000.000", 13.5, "[km]")),
      MCrucicka(add("MCrucicka")) {
    const kit::Tone steel = kit::tone(palette::steel);
    art.line(1.5, steel.edge)
        .fill(stage::Gradient{.stops = {{0, steel.shine}, {1, steel.shaded}},
                              .box = {-97, -97, 194, 194},
                              .turn = 60})
        .circle(0, 0, 96)
        .endFill();
    art.line(1, steel.edge).fill(palette::card).circle(0, 0, 91).endFill().noLine();
    for (int i = 0; i <= 12; ++i) {
        const double angle = 150 + 20 * i, c = std::cos(stage::radians(angle)),
                     s = std::sin(stage::radians(angle));
        stage::Item& mark = add("MCdilek" + std::to_string(i));
        mark.art
            .line({.width = i % 2 ? 1.2 : 2.2,
                   .colour = i > 9 ? palette::halt : palette::ink,
                   .cap = stage::Cap::flat})
            .moveTo(0, 0)
            .lineTo(i % 2 ? -7 : -11, 0);
        mark.moveTo(90 * c, 90 * s);
        mark.rotation = angle;
        stage::Item& number = add("MC" + std::to_string(i));
        const double size = i % 2 ? 17 : 14;  // px; the odd ones are scaled down below
        number
            .add<stage::Text>("cislo", std::to_string(10 * i),
                              TextFormat{.size = size,
                                         .colour = palette::ink,
                                         .bold = true,
                                         .align = TextFormat::centre})
            .y = -0.57 * size;
        number.moveTo(64 * c, 64 * s);
        if (i % 2) number.setScale(0.6);
    }
    art.add(stage::formula("[km/h]", 11, palette::softInk), stage::at(-15, -34));
    MCvzdalenost.moveTo(-MCvzdalenost.width() / 2, 43);
    raise(MCvzdalenost);
    raise(MCrucicka);
    // At 0 degrees it points to the left. It ends before the numbers.
    MCrucicka.art.line(0.75, 0x8C0000)
        .fill(palette::halt)
        .polygon({{-51, 0}, {8, -4.2}, {16, 0}, {8, 4.2}})
        .endFill();
    kit::ball(MCrucicka.art, 0, 0, 7, 0x47535F);
    nastavRychlost(0);
}

void Speedometer::nastavRychlost(double v) {
    constexpr double uhel0 = -30, degreesPerSpeed = 7.2;  // for 1 m/s
    MCrucicka.rotation = uhel0 + degreesPerSpeed * std::max(v, 0.0);
}

void Speedometer::nastavVzdalenost(double km) {
    MCvzdalenost.write(long(stage::rounded(1000 * km)));
}

}  // namespace mech_pohyb
