#include "stage/controls/stepper.h"

#include <algorithm>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

constexpr double firstRepeat = 400, nextRepeats = 60;  // ms that a button must be held

Stepper::Stepper(double width, double height)
    : Control(width, height),
      frame(add("frame")),
      field(add<TextInput>("field", width, height)),
      less(add("less")),
      more(add("more")),
      repeat(*this, firstRepeat, [this] {
          repeat.setInterval(nextRepeats);
          change(now + direction * step);
      }) {
    field.framed = false;
    setFormat({.size = std::min(height * 0.48, 18.0), .colour = palette::ink});
    field.allows = [](char32_t c) { return (c >= '0' && c <= '9') || c == '.' || c == ',' || c == '-'; };
    field.onEnter = [this](const std::string& typed) {
        std::string point = typed;
        std::replace(point.begin(), point.end(), ',', '.');
        const double wanted = point.empty() ? NAN : number(point);
        if (!std::isnan(wanted) && point != valueText()) change(wanted);
        else setValue(now);
    };
    for (Item* button : {&less, &more}) {
        const int way = button == &less ? -1 : 1;
        button->handCursor = true;
        button->onPress = [this, way](const Touch&) { hold(way); };
        button->onRelease = [this](const Touch&) { hold(0); };
    }
    setValue(0);
}

void Stepper::hold(int way) {
    direction = way;
    repeat.reset();
    if (way) {
        field.leaveFocus();
        repeat.setInterval(firstRepeat);
        repeat.start();
        change(now + way * step);
    }
    redraw();
}

void Stepper::setRange(double minimum, double maximum, double newStep, double value) {
    least = minimum, most = maximum, step = newStep;
    setValue(value);
}

void Stepper::setMinimum(double minimum) {
    least = minimum;
    if (now < least) setValue(now);
}

void Stepper::setMaximum(double maximum) {
    most = maximum;
    if (now > most) setValue(now);
}

void Stepper::setStep(double newStep) { step = newStep; }

void Stepper::setValue(double value) {
    if (std::isnan(value)) return;
    now = std::min(std::max(snaps ? snapped(value, step) : value, least), most);
    field.setText(text(now));
    redraw();
}

void Stepper::change(double value) {
    const double before = now;
    setValue(value);
    if (now != before) onChange(now);
}

void Stepper::setShownText(const std::string& shown) { field.setText(shown); }

void Stepper::setFormat(const TextFormat& format) {
    TextFormat middle = format;
    middle.align = TextFormat::centre;
    field.setFormat(middle);
}

void Stepper::redraw() {
    const double side = std::min(h, w / 3);
    frame.art.clear();
    frame.art.line(1, palette::rule).fill(works ? palette::card : palette::shade).roundRect(0.5, 0.5, w - 1, h - 1, std::min(h / 4, 8.0)).endFill();
    field.moveTo(side, 0);
    field.setSize(w - 2 * side, h);
    for (Item* button : {&less, &more}) {
        const bool plus = button == &more, held = direction == (plus ? 1 : -1);
        const bool atEnd = plus ? now >= most : now <= least;
        const double x = plus ? w - side : 0, middle = side / 2, arm = side * 0.2;
        Drawing& art = button->art;
        art.clear();
        art.fill(held ? palette::accent : palette::accentSoft, works ? 1 : 0.4).roundRect(x + 2, 2, side - 4, h - 4, std::min(h / 5, 6.0)).endFill();
        art.line(std::max(side * 0.08, 1.5), held ? palette::card : palette::accent, works && !atEnd ? 1 : 0.3);
        art.moveTo(x + middle - arm, h / 2).lineTo(x + middle + arm, h / 2);
        if (plus) art.moveTo(x + middle, h / 2 - arm).lineTo(x + middle, h / 2 + arm);
    }
}

std::string Stepper::valueText() const { return text(now); }

bool Stepper::enter(const std::string& value) {
    const double wanted = number(value);
    if (std::isnan(wanted)) return false;
    change(wanted);
    return true;
}

}  // namespace stage
