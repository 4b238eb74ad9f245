#include "stage/controls/control.h"

#include <algorithm>
#include <charconv>
#include <iterator>

#include "stage/numbers.h"
#include "stage/palette.h"

namespace stage {

void Control::setEnabled(bool on) {
    works = on;
    finger = on ? Finger::whenHeard : Finger::through;
    redraw();
}

void Control::setWidth(double width) {
    w = width > 0 && scaleX != 0 ? width / std::abs(scaleX) : 0;
    redraw();
}

void Control::setHeight(double height) {
    h = height > 0 && scaleY != 0 ? height / std::abs(scaleY) : 0;
    redraw();
}

void Control::feelFinger(Item& face) {
    const auto feel = [this](bool nowHeld, bool nowOver) {
        held = nowHeld;
        over = nowOver;
        redraw();
    };
    face.onPress = [feel](const Touch&) { feel(true, true); };
    face.onRelease = [feel](const Touch&) { feel(false, false); };
    face.onLeave = [this, feel](const Touch&) { feel(held, false); };
    face.onEnter = [this, feel](const Touch& touch) { feel(held && touch.down, true); };
}

ButtonState Control::state() const {
    return !works ? ButtonState::disabled : held && over ? ButtonState::pressed : ButtonState::up;
}

Colour Control::ground() const {
    switch (state()) {
        case ButtonState::disabled:
            return palette::shade;
        case ButtonState::pressed:
            return palette::accentSoft;
        default:
            return palette::card;
    }
}

Colour Control::accent() const {
    return works ? palette::accent : mix(palette::rule, palette::softInk, 0.25);
}

Colour Control::shown(Colour colour) const {
    return works ? colour : mix(colour, palette::shade, 0.6);
}

double snapped(double value, double step) {
    if (!(step > 0) || !std::isfinite(step) || !std::isfinite(value)) return value;
    // As many decimals as the step has.
    char digits[1600];  // room for every number
    const char* end = std::to_chars(digits, std::end(digits), step, std::chars_format::fixed).ptr;
    const char* point = std::find<const char*>(digits, end, '.');
    const int decimals = point == end ? 0 : int(end - point) - 1;
    end = std::to_chars(digits, std::end(digits), rounded(value / step) * step,
                        std::chars_format::fixed, decimals)
              .ptr;
    return number({digits, std::size_t(end - digits)}) + 0.0;  // never minus zero
}

}  // namespace stage
