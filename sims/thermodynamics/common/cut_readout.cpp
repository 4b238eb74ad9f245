#include "sims/thermodynamics/common/cut_readout.h"

#include "common/glyph_row.h"
#include "common/number_text.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

void writeInto(stage::Item& field, const std::string& text) {
    if (auto* row = dynamic_cast<CvertikalniText*>(&field))
        row->ukazString(text);
    else
        static_cast<stage::Text&>(field).setText(text);
}

CutReadout::CutReadout(stage::Item& scene, const std::string& name, const std::string& symbol,
                       const std::string& unit, stage::Colour colour, const Place& where,
                       bool hasDrawnLetters)
    : item(scene.add("MC" + name)), homeX(where.x) {
    item.moveTo(where.x, where.y);
    scene.add("znacka_" + name)
        .art.add(stage::formula(symbol + " =", where.size, colour),
                 stage::at(where.symbolX, where.y - where.above));
    item.art.add(stage::formula(unit, where.size, stage::palette::softInk),
                 stage::at(0.3 * where.size, 0));
    if (hasDrawnLetters) {
        auto& row = item.add<CvertikalniText>("text_" + name);
        row.barva = colour;
        row.zarovnani = Alignment::right;
        row.setScale(where.size / 24);
        field = &row;
    } else {
        field = &item.add<stage::Text>("text_" + name, "",
                                       stage::TextFormat{.size = where.size,
                                                         .colour = colour,
                                                         .bold = true,
                                                         .align = stage::TextFormat::right});
    }
}

void CutReadout::zaokrouhlit_velicinu(double value, int places) {
    if (value >= 0) writeInto(*field, cutTo(places, value));
}

void CutReadout::showWhole(double value) { writeInto(*field, tisice(value)); }

}  // namespace kit
