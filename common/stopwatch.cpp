#include "common/stopwatch.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/digits.h"
#include "stage/numbers.h"

namespace kit {

namespace {

// Parts of the case's height.
constexpr double border = 0.09, digit = 0.56, place = 0.4, mark = 0.14, margin = 0.2, unit = 0.36;

double across(std::string_view reading) {  // of the characters, in heights of the case
    double width = 0;
    for (const char c : reading) width += c == '.' || c == ':' ? mark : place;
    return width;
}

std::string twoDigits(int n, char first) {
    return (n < 10 ? std::string(1, first) : "") + std::to_string(n);
}

}  // namespace

ClockTime cutTime(double t) {
    const double h = std::floor(t / 3600), m = std::floor((t / 3600 - h) * 60),
                 s = std::floor(((t / 3600 - h) * 60 - m) * 60);
    const double hundredths = std::floor((t - (s + 60 * m + 3600 * h)) * 100);
    return {int(m), int(s), std::min(int(stage::rounded(hundredths / 10)), 9)};
}

ClockTime wholeTenths(int tenths) { return {tenths / 600 % 60, tenths / 10 % 60, tenths % 10}; }

double Stopwatch::width(double height, Form form) {
    constexpr double gap = place - digit / 2;  // behind a digit
    const double inside = form == minutes ? across("00:00.0") - gap : across("00.0") + unit;
    return height * (2 * margin + inside);
}

Stopwatch::Stopwatch(stage::Item& parent, const std::string& name, stage::Point leftTop,
                     double height, Form form)
    : item(parent.add(name)), height(height), form(form), digits(item.add("cislice")) {
    item.moveTo(leftTop);
    const double w = width(height, form), edge = border * height;
    plate(item.art, {0, 0, w, height}, height * 0.18, stage::palette::rubber);
    item.art.fill(displayBlack)
        .roundRect(edge, edge, w - 2 * edge, height - 2 * edge, height * 0.1)
        .endFill();
    if (form == seconds) {
        constexpr double ascent = 0.905;  // of the letter's size, above its line
        const stage::TextFormat letter{.size = height * 0.42, .colour = litRed, .bold = true};
        item.art.add(stage::outlines("s", letter),
                     stage::at(w - height * (margin + unit - 0.08),
                               height * (0.5 + digit / 2) - ascent * letter.size));
    }
    const auto text = [this](const char* name) {
        stage::Text& reading = item.add<stage::Text>(name);
        reading.visible = false;
        return &reading;
    };
    if (form == minutes) Tminuty = text("Tminuty");
    Tsekundy = text("Tsekundy");
    Tmilisekundy = text("Tmilisekundy");
    show({0, 0, 0});
}

void Stopwatch::show(const ClockTime& time) {
    Tmilisekundy->setText(std::to_string(time.tenths));
    std::string reading;
    if (form == minutes) {
        Tminuty->setText(twoDigits(time.minutes, '0'));
        Tsekundy->setText(twoDigits(time.seconds, '0'));
        reading = Tminuty->text() + ':' + Tsekundy->text();
    } else {
        Tsekundy->setText(std::to_string(time.seconds));
        reading = twoDigits(time.seconds, ' ');
    }
    reading += '.' + Tmilisekundy->text();

    const double high = digit * height, top = (height - high) / 2, dot = high * 0.075;
    double x = margin * height;
    digits.art.clear();
    for (const char c : reading) {
        if (c == '.' || c == ':') {
            const double middle = x + (mark - (place - digit / 2)) / 2 * height;
            digits.art.fill(litRed);
            if (c == '.') {
                digits.art.circle(middle, top + high - dot, dot);
            } else {
                digits.art.circle(middle, top + high * 0.3, dot);
                digits.art.circle(middle, top + high * 0.7, dot);
            }
            digits.art.endFill();
            x += mark * height;
            continue;
        }
        stage::Drawing look;
        drawDigit(look, c, high, litRed);
        digits.art.add(look, stage::at(x, top));
        x += place * height;
    }
}

}  // namespace kit
