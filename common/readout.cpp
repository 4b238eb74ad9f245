#include "common/readout.h"

#include "stage/formula.h"

namespace kit {

stage::Text& addReadout(stage::Item& parent, const std::string& name, const std::string& symbol,
                        const std::string& exponent, double x, double y,
                        const ReadoutStyle& style) {
    stage::Item& art = parent.add("popis_" + name);
    art.moveTo(x, y);
    art.art.add(stage::formula(symbol + " =", style.size, style.colour));
    art.art.add(stage::formula("{}^{" + exponent + "}", style.size, style.colour),
                stage::at(style.width + 1, 0));
    const stage::TextFormat format{
        .size = style.size, .colour = style.colour, .align = stage::TextFormat::right};
    stage::Text& value = parent.add<stage::Text>(name, "", format, style.width, style.size * 1.3);
    value.moveTo(x, y);
    return value;
}

stage::Text& addValue(stage::Item& parent, const std::string& name, const std::string& symbol,
                      const std::string& unit, double x, double y, const ReadoutStyle& style) {
    stage::Text& value = addReadout(parent, name, symbol, "", x, y, style);
    value.setFormat({.size = style.size,
                     .colour = style.colour,
                     .bold = true,
                     .align = stage::TextFormat::right});
    parent.child("popis_" + name)
        ->art.add(stage::formula(unit, style.size), stage::at(style.width + style.size * 0.3, 0));
    return value;
}

}  // namespace kit
