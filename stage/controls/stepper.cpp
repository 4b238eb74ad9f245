#include "stage/controls/stepper.h"

#include <algorithm>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

constexpr double firstRepeat = 400, nextRepeats = 60;  // ms that a button must be held
constexpr double inARow = 500;                         // ms from one tap to the next, at most
constexpr double thumb = 44;                           // px of the screen: what is lower is small
constexpr double margin = 7;      // px that the field keeps free around its text
constexpr double air = 8;         // px that the buttons leave beside the widest number
constexpr double smallest = 0.6;  // of the digits' size, where they need more room

Stepper::Stepper(double width, double height, Buttons buttons)
    : Control(width, height),
      buttons(buttons),
      frame(add("frame")),
      field(add<TextInput>("field", width, height)),
      less(add("less")),
      more(add("more")),
      format{.size = std::min(height * 0.48, 18.0), .colour = palette::ink},
      repeat(*this, firstRepeat,
             [this] {
                 if (!works) return hold(0);
                 if (repeat.runs() == 1) {  // from now on faster
                     repeat.stop();
                     repeat.setInterval(nextRepeats);
                     repeat.start();
                 }
                 change(stepped(direction));
             }),
      row(
          *this, inARow, [this] { field.setEnabled(works); }, 1) {
    field.framed = false;
    field.selectsAll = field.takesNumbers = true;
    field.allows = [](char32_t c) {
        return (c >= '0' && c <= '9') || c == '.' || c == ',' || c == '-';
    };
    field.onChange = [this](const std::string&) {
        typing = true;
        showText();
    };
    field.onDone = [this](const std::string& typed) { takeTyped(typed); };
    for (Item* button : {&less, &more}) {
        const int way = button == &less ? -1 : 1;
        button->onPress = [this, way](const Touch&) { hold(way); };
        button->onRelease = button->onLeave = [this](const Touch&) { hold(0); };
    }
    setValue(0);
}

// --- Value

void Stepper::setRange(double minimum, double maximum, double newStep, double value) {
    least = minimum;
    most = maximum;
    step = newStep;
    setValue(value);
}

void Stepper::setMinimum(double minimum) {
    least = minimum;
    if (now < least) setValue(now);
    redraw();  // the buttons tell where the range ends
}

void Stepper::setStep(double newStep) { step = newStep; }

void Stepper::setValue(double value) {
    if (std::isnan(value)) return;
    now = std::min(std::max(snaps ? snapped(value, step) : value, least), most);
    isRounded = std::abs(now - value) > 1e-9;
    written = text(now);
    redraw();
}

// A clean decimal also where values are not rounded to the step.
double Stepper::stepped(int way) const { return snapped(now + way * step, 1e-9); }

void Stepper::change(double value) {
    const double before = now;
    const std::string shown = written;
    setValue(value);
    if (now != before)
        onChange(now);
    else
        setShownText(shown);  // the text as it was: it may be the simulation's own
}

// --- Finger and keys

void Stepper::hold(int way) {
    if (way == direction) return;
    direction = way;
    repeat.reset();
    if (way) {
        repeat.setInterval(firstRepeat);
        repeat.start();
        change(stepped(way));
    } else if (distance(toScreen(Point{}), toScreen(Point{0, h})) < thumb) {
        // Who taps in a row on a small button and slips off means it, and no keyboard.
        field.finger = Finger::through;
        row.reset();
        row.start();
    }
    redraw();
}

void Stepper::takeTyped(const std::string& typed) {
    if (!typing) return;
    typing = false;
    std::string point = typed;
    std::replace(point.begin(), point.end(), ',', '.');
    const double wanted = point.empty() ? NAN : number(point);
    if (std::isnan(wanted)) return showText();
    if (isRounded) now = NAN;  // so that the number already shown is a change, too
    change(wanted);
}

bool Stepper::enter(const std::string& value) {
    const double wanted = value.empty() ? NAN : number(value);
    if (std::isnan(wanted)) return false;
    change(wanted);
    return true;
}

// --- Look

void Stepper::setShownText(const std::string& shown) {
    written = shown;
    redraw();
}

void Stepper::setFormat(const TextFormat& wanted) {
    format = wanted;
    redraw();
}

// The digits of a long number get smaller, also while it is typed.
void Stepper::showText() {
    if (!typing) field.setText(written);
    TextFormat own = format;
    own.align = buttons == around ? TextFormat::centre : TextFormat::left;
    const double room = field.width() - 2 * margin, wide = measure(field.text(), format).width;
    if (wide > room) own.size *= std::max(room / wide, smallest);
    field.setFormat(own);
}

void Stepper::redraw() {
    // The buttons get what the widest number leaves, at most the height.
    double number = measure(written, format).width;
    for (const double value :
         {least, std::min(least + step, most), std::max(most - step, least), most})
        number = std::max(number, measure(text(snapped(value, step)), format).width);
    const double atLeast = w * (buttons == around ? 0.29 : 0.24);
    const double side = std::min(h, std::max((w - number - air) / 2, atLeast));
    const double firstButton = buttons == around ? 0 : w - 2 * side;
    frame.art.clear();
    frame.art.line(1, palette::rule)
        .fill(ground())
        .roundRect(0.5, 0.5, w - 1, h - 1, std::min(h / 4, 8.0))
        .endFill();
    // The field's margins lie under the buttons, but for 2 px.
    field.moveTo((buttons == around ? side : 0) - margin + 2, 0);
    field.setSize(w - 2 * side + 2 * margin - 4, h);
    if (field.isEnabled() != works) field.setEnabled(works);
    showText();
    for (Item* button : {&less, &more}) {
        const bool plus = button == &more, held = direction == (plus ? 1 : -1);
        const bool atEnd = plus ? now >= most : now <= least;
        const double x = plus ? w - side : firstButton, middle = side / 2, arm = side * 0.2;
        const Colour sign = !works ? palette::softInk : held ? palette::card : palette::accent;
        Drawing& art = button->art;
        art.clear();
        art.fill(!works ? palette::rule
                 : held ? palette::accent
                        : palette::accentSoft,
                 works ? 1 : 0.4)
            .roundRect(x + 2, 2, side - 4, h - 4, std::min(h / 5, 6.0))
            .endFill();
        art.line(std::max(side * 0.08, 1.5), sign, works && !atEnd ? 1 : 0.35);
        art.moveTo(x + middle - arm, h / 2).lineTo(x + middle + arm, h / 2);
        if (plus) art.moveTo(x + middle, h / 2 - arm).lineTo(x + middle, h / 2 + arm);
    }
}

std::string Stepper::valueText() const { return text(now); }

}  // namespace stage
