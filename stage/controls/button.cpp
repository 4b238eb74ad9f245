#include "stage/controls/button.h"

#include <algorithm>

#include "stage/font.h"
#include "stage/palette.h"

namespace stage {

constexpr double margin = 6;       // px between a label and the control's edge
constexpr double smallest = 0.65;  // of a label's size, before it is cut

TextFormat fitting(const std::vector<std::string>& texts, TextFormat format, double width) {
    double widest = 0;
    for (const std::string& text : texts) widest = std::max(widest, measure(text, format).width);
    if (widest > width) format.size *= std::max(width / widest, smallest);
    return format;
}

void fitText(Text& text, const std::string& whole, const TextFormat& format, double width) {
    cutText(text, whole, fitting({whole}, format, width), width);
}

void cutText(Text& text, const std::string& whole, const TextFormat& format, double width) {
    text.setFormat(format);
    text.setText(whole);
    if (measure(whole, format).width <= width + 1e-6) return;

    const double room = width - measure("…", format).width;
    const auto& places = text.lines().places;
    std::size_t kept = 1;
    while (kept + 1 < places.size() && places[kept + 1].x - places[0].x <= room) ++kept;
    std::string cut;
    for (const char32_t c : characters(whole).substr(0, kept)) append(cut, c);
    cut.erase(cut.find_last_not_of(' ') + 1);
    text.setText(cut + "…");
}

// Pale blue, as a stepper's buttons: a white one would look like a card. A rim below gives it
// height.
void drawPlainButton(Drawing& art, double w, double h, ButtonState state) {
    const bool works = state != ButtonState::disabled;
    const Colour face = works ? palette::accentSoft : palette::shade;
    const Colour rim = works ? mix(face, palette::accent, 0.35) : palette::rule;
    const double radius = std::min(h / 4, 8.0);
    art.fill(rim).roundRect(0, 0, w, h, radius).endFill();
    art.fill(state == ButtonState::pressed ? rim : face);
    art.roundRect(1, 1, w - 2, h - 3, radius - 1).endFill();
}

Button::Button(std::string label, double width, double height)
    : Control(width, height),
      face(add("face")),
      caption(face.add<Text>("caption")),
      written(std::move(label)),
      format{.size = std::min(height * 0.46, 18.0), .colour = palette::ink} {
    feelFinger(face);
    redraw();
}

void Button::setLabel(std::string label) {
    written = std::move(label);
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
    face.art.clear();
    if (look)
        look(face.art, state());
    else
        drawPlainButton(face.art, w, h, state());
    TextFormat middle = format;
    middle.align = TextFormat::centre;
    middle.colour = shown(format.colour);
    // Blanks at its end aren't seen: they take no part in the centring.
    fitText(caption, written.substr(0, written.find_last_not_of(' ') + 1), middle, w - 2 * margin);
    caption.moveTo(w / 2, (h - caption.textSize().height) / 2);
}

}  // namespace stage
