#include "sims/mathematics/mat_vektory/values.h"

#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mat_vektory {

using stage::Point;
using stage::Stepper;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr Quantity all[] = {X, Y, length, direction};
constexpr double pitch = 34, fieldWidth = 104, fieldHeight = 28;  // px: the rows and their fields
constexpr double letterSize = 18, captionSize = 17;
constexpr double fromEdge = 3.5;  // px from a field's upper edge to its letters

Values::Values(stage::Item& scene, double x, double y)
    : rows(scene.add("rows")),
      sourX(scene.add<Text>("sourX")),
      sourY(scene.add<Text>("sourY")),
      velText(scene.add<Text>("velText")),
      MCstupen(scene.add("MCstupen")),
      whileTyped(MCstupen, [this] {
          MCstupen.alpha = !stepper(direction).get<stage::TextInput>("field").hasFocus();
      }) {
    const char* names[] = {"X", "Y", "R", "FI"};
    for (const Quantity quantity : all) {
        const Point place{x, y + pitch * int(quantity)};
        labels[quantity] = &scene.add<Text>(std::string("MClabel") + names[quantity], "",
                                            TextFormat{}, fieldWidth, fieldHeight);
        MCciselnik[quantity] = &scene.add<Stepper>(std::string("MCciselnik") + names[quantity],
                                                   fieldWidth, fieldHeight, Stepper::behind);
        labels[quantity]->moveTo(place + Point{0, fromEdge});
        MCciselnik[quantity]->moveTo(place);
        MCciselnik[quantity]->setRange(-99, 99, 0.1, 0);
        MCciselnik[quantity]->onChange = [this, quantity](double) { stepperChanged(quantity); };
        rows.art.line(1, palette::rule, 0.6).fill(palette::card, 0.6);
        rows.art.roundRect(x + 0.5, place.y + 0.5, fieldWidth - 1, fieldHeight - 1, 6)
            .endFill()
            .noLine();
    }
    MCciselnik[direction]->setRange(-360, 360, 0.5, 0);
    scene.raise(MCstupen);
    MCstupen.art.add(stage::outlines("°", {.size = letterSize}), stage::at(1.5, 0));
    MCstupen.y = MCciselnik[direction]->y + fromEdge;
    whileTyped.start();

    // Captions: a_x, a_y, |a| and the angle.
    const auto addCaption = [this](const char* formula, double size, Point place) {
        rows.art.add(stage::formula(formula, size, palette::ink), stage::at(place));
    };
    const double letterEnd = x - 14;
    y += 2;  // the letters' lines, within the rows
    addCaption("x", 12, {letterEnd + 1, y + 9});
    addCaption("y", 12, {letterEnd + 1, y + pitch + 9});
    addCaption("phi", captionSize, {letterEnd - 6, y + 3 * pitch + 1});
    sourX.moveTo(letterEnd, y);
    sourY.moveTo(letterEnd, y + pitch);
    velText.moveTo(letterEnd + 9, y + 2 * pitch + 1);
    for (Text* caption : {&sourX, &sourY, &velText}) {
        caption->setFormat({.size = captionSize,
                            .colour = palette::ink,
                            .italic = true,
                            .align = TextFormat::right});
    }
    show(none);
}

void Values::show(Form form) {
    for (const Quantity quantity : all) {
        MCciselnik[quantity]->visible = form == steppers;
        labels[quantity]->visible = form == texts;
    }
    MCstupen.visible = form == steppers;
}

void Values::nameAfter(const std::string& letter, stage::Colour colour) {
    const TextFormat format{.size = letterSize, .colour = colour, .leftMargin = 2};
    for (const Quantity quantity : all) {
        MCciselnik[quantity]->setFormat(format);
        labels[quantity]->setFormat(format);
    }
    MCstupen.colour = stage::ColourChange::tint(colour);
    sourX.setText(letter);
    sourY.setText(letter);
    velText.setText("|" + letter + "|");
}

void Values::write(Point components) {
    const double angle = stage::degrees(std::atan2(-components.y, components.x));  // anticlockwise
    const double values[] = {components.x / unit, -components.y / unit,
                             std::hypot(components.x, components.y) / unit,
                             std::fmod(angle + 360, 360)};
    for (const Quantity quantity : all) {
        if (MCciselnik[quantity]->visible) MCciselnik[quantity]->setValue(values[quantity]);
        labels[quantity]->setText(stage::text(stage::rounded(values[quantity], 1)) +
                                  (quantity == direction ? "°" : ""));
    }
    // A hair below the x axis the angle is rounded up to a full turn, from which "+" leads nowhere.
    if (MCciselnik[direction]->value() == 360) MCciselnik[direction]->setValue(0);
    // The degree sign follows the number; a point is narrower than a digit.
    const std::string number = MCciselnik[direction]->valueText();
    MCstupen.x = MCciselnik[direction]->x + 9 * double(number.size()) +
                 (number.find('.') == number.npos ? 6 : 0);
}

void Values::reset() {
    for (Stepper* stepper : MCciselnik) stepper->setValue(0);
}

Point Values::tip(Quantity changed, Point components) const {
    if (changed == X) return {unit * MCciselnik[X]->value(), components.y};
    if (changed == Y) return {components.x, -unit * MCciselnik[Y]->value()};
    const double r = unit * MCciselnik[length]->value(),
                 phi = stage::radians(MCciselnik[direction]->value());
    return stage::polar(r, -phi);
}

}  // namespace mat_vektory
