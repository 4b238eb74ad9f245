#include "stage/controls/button.h"

#include <algorithm>

#include "stage/font.h"
#include "stage/palette.h"

namespace stage {

constexpr double margin = 8;       // px between a label and the control's edge
constexpr double smallest = 0.75;  // of a label's size, before it is cut

void fitText(Text& text, const std::string& whole, const TextFormat& format, double width) {
    TextFormat fitting = format;
    const double natural = measure(whole, format).width;
    if (natural > width) fitting.size *= std::max(width / natural, smallest);
    text.setFormat(fitting);
    text.setText(whole);
    if (natural * smallest <= width) return;
    std::u32string rest = characters(whole);
    while (rest.size() > 1) {
        rest.pop_back();
        std::string cut;
        for (const char32_t c : rest) append(cut, c);
        text.setText(cut + "…");
        if (text.textSize().width <= width) return;
    }
}

Button::Button(std::string label, double width, double height)
    : Control(width, height), face(add("face")), caption(face.add<Text>("caption")) {
    format = {.size = std::min(height * 0.46, 18.0), .colour = palette::ink, .align = TextFormat::centre};
    face.handCursor = true;
    face.onPress = [this](const Touch&) { pressed = true, redraw(); };
    face.onRelease = [this](const Touch&) { pressed = false, redraw(); };
    setLabel(std::move(label));
}

void Button::setLabel(std::string label) {
    caption.setText(std::move(label));
    redraw();
}

void Button::setFormat(const TextFormat& wanted) {
    format = wanted;
    redraw();
}

void Button::setLook(std::function<void(Drawing&, ButtonState)> wanted) {
    look = std::move(wanted);
    redraw();
}

void Button::redraw() {
    const ButtonState state = !works ? ButtonState::disabled : pressed ? ButtonState::pressed : ButtonState::up;
    face.art.clear();
    if (look) {
        look(face.art, state);
    } else {
        const Colour fill = state == ButtonState::up ? palette::card : state == ButtonState::pressed ? palette::accentSoft : palette::shade;
        const double radius = std::min(h / 4, 8.0);
        face.art.fill(palette::ink, 0.1).roundRect(0.5, 2, w - 1, h - 1.5, radius).endFill();
        face.art.line(1, state == ButtonState::pressed ? palette::accent : palette::rule).fill(fill).roundRect(0.5, 0.5, w - 1, h - 2, radius);
        face.art.endFill();
    }
    TextFormat shown = format;
    shown.align = TextFormat::centre;
    if (!works) shown.colour = mix(shown.colour, palette::shade, 0.6);
    caption.setFormat(shown);
    if (caption.textSize().width > w - 2 * margin) caption.setScale(std::max((w - 2 * margin) / caption.textSize().width, 0.5));
    else caption.setScale(1);
    caption.moveTo(w / 2, (h - caption.textSize().height * caption.scaleY) / 2);
}

}  // namespace stage
