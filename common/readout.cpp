#include "common/readout.h"

#include <algorithm>

#include "common/sizes.h"
#include "stage/formula.h"

namespace kit {

Equation::Equation(stage::Item& parent, double x, double y, const ReadoutStyle& wanted)
    : style(wanted), parent(parent), start{x, y} {
    if (style.size == 0) style.size = Sizes::of(parent).readout;
}

Equation& Equation::write(const std::string& formula) {
    // Degrees, exponents and decimal points stand close to their number.
    const bool close = formula == "°" || formula == "[°]" || formula.starts_with("{}");
    const double space = 0.27 * style.size;
    const stage::Drawing written = stage::formula(formula, style.size, style.colour);
    // Up to its last stroke: an operation at its end would bring a space of its own.
    const double width = formula.ends_with('.') ? stage::formulaWidth(formula, style.size)
                                                : written.bounds().right() + space;
    if (fields.empty()) {
        before.add(written, stage::at(beforeWidth, 0));
        beforeWidth += width;
        return *this;
    }
    Field& last = fields.back();
    if (last.width == 0 && !close) last.width = space;
    last.behind->art.add(written, stage::at(last.width, 0));
    last.width += width;
    return *this;
}

stage::Text& Equation::field(const std::string& name, bool bold) {
    stage::Text& text = parent.add<stage::Text>(
        name, "", stage::TextFormat{.size = style.size, .colour = style.colour, .bold = bold});
    text.moveTo(start);
    if (fields.empty()) {
        text.x += std::max(beforeWidth, style.symbolWidth);
        text.add("before").art.add(before, stage::at(-beforeWidth, 0));
    }
    fields.push_back({&text, &text.add("behind"), 0});
    return text;
}

void Equation::lineUp() const {
    for (std::size_t i = 1; i < fields.size(); ++i) {
        const Field& before = fields[i - 1];
        fields[i].text->x = before.text->x + before.text->textSize().width + before.width;
    }
}

stage::Text& addReadout(stage::Item& parent, const std::string& name, const std::string& symbol,
                        const std::string& exponent, double x, double y,
                        const ReadoutStyle& style) {
    Equation line(parent, x, y, style);
    stage::Text& text = line.write(symbol + " =").field(name, false);
    if (!exponent.empty()) line.write("{}^{" + exponent + "}");
    return text;
}

stage::Text& addValue(stage::Item& parent, const std::string& name, const std::string& symbol,
                      const std::string& unit, double x, double y, const ReadoutStyle& style) {
    Equation line(parent, x, y, style);
    stage::Text& text = line.write(symbol + " =").field(name);
    if (!unit.empty()) line.write(unit);
    return text;
}

void setReadout(stage::Text& field, const std::string& text) {
    const std::size_t from = text.find_first_of("-0123456789"),
                      to = text.find_last_of("0123456789") + 1;
    if (to == 0) return field.setText(text);
    field.setMarkup(text.substr(0, from) + "<b>" + text.substr(from, to - from) + "</b>" +
                    text.substr(to));
}

}  // namespace kit
