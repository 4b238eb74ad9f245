#include "sims/mechanics/mech_rovina/arrows.h"

#include "common/dashes.h"
#include "common/readout.h"

namespace mech_rovina {

Arrow::Arrow(stage::Colour paint, double thickness, double ahead)
    : paint(paint), thickness(thickness), headLength(thickness * 1.3 + 8), ahead(ahead) {
    const double half = thickness / 2 + 5;
    // The head reaches past the shaft, but its tip lies where the force ends.
    MCsipka.art.fill(paint)
        .polygon({{ahead, -half}, {ahead + headLength - overshoot, 0}, {ahead, half}})
        .endFill();
    MCsipka.art.fill(paint, 0).rect(0, -1, headLength, 2).endFill();
    setLength(0);
}

void Arrow::setLength(double px) {
    lengthNow = px;
    MCcara.visible = MCsipka.visible = px > 0;
    // The shaft is as long as the arrow; what the head would not cover of it is not seen.
    const double seen = std::max(0.0, px - headLength + overshoot + 1);
    MCcara.pen.clear();
    MCcara.pen.fill(paint).rect(ahead, -thickness / 2, seen, thickness).endFill();
    MCcara.pen.fill(paint, 0).rect(0, -thickness / 2, px, thickness).endFill();
    MCsipka.x = px - headLength + overshoot;
}

void Arrow::drawDashes(double y) {
    MCcarka.pen.clear();
    kit::dashed(MCcarka.pen, {0, y}, {lengthNow, y}, {.width = 1.5, .colour = paint});
}

constexpr double letterSize = 24;  // px

BarLabel::BarLabel(stage::Colour colour, const std::string& subscript)
    : text_rovny(add<stage::Text>("text_rovny")) {
    const std::string symbol = subscript.empty() ? "F" : "F_" + subscript;
    art.add(stage::formula(symbol, letterSize, colour), stage::at(0, -labelHeight));
    Item& popis = add("popis");  // the subscript is drawn with its letter
    popis.visible = false;
    text_rovny.setFormat({.size = letterSize, .colour = colour});
    text_rovny.moveTo(stage::formulaWidth(symbol, letterSize) + 4, -labelHeight);
    equalsSign.setFormat(text_rovny.format());
    equalsSign.setText("= ");
    equalsSign.moveTo(text_rovny.place());
    equalsSign.visible = false;
}

void BarLabel::write(const std::string& value) {
    const bool isBare = value.find('=') == std::string::npos;
    kit::setReadout(text_rovny, value);
    equalsSign.visible = isBare;
    text_rovny.x = equalsSign.x + (isBare ? equalsSign.textSize().width : 0);
}

}  // namespace mech_rovina
