#include "sims/thermodynamics/common/cut_readout.h"

#include "common/glyph_row.h"
#include "common/number_text.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

CutReadout::CutReadout(stage::Item& scene, const std::string& name, const std::string& symbol,
                       const std::string& unit, stage::Colour colour, const Place& where,
                       bool drawnLetters)
    : item(scene.add("MC" + name)), place(where.x) {
    item.moveTo(where.x, where.y);
    scene.add("znacka_" + name)
        .art.add(stage::formula(symbol + " =", where.size, colour),
                 stage::at(where.start, where.y - where.above));
    item.art.add(stage::formula(unit, where.size, stage::palette::softInk),
                 stage::at(0.3 * where.size, 0));
    if (drawnLetters) {
        auto& rada = item.add<CvertikalniText>("text_" + name);
        rada.barva = colour;
        rada.zarovnani = 1;
        rada.setScale(where.size / 24);
        pole = &rada;
    } else {
        pole = &item.add<stage::Text>("text_" + name, "",
                                      stage::TextFormat{.size = where.size,
                                                        .colour = colour,
                                                        .bold = true,
                                                        .align = stage::TextFormat::right});
    }
}

void CutReadout::pis(const std::string& text) {
    if (auto* rada = dynamic_cast<CvertikalniText*>(pole))
        rada->ukazString(text);
    else
        static_cast<stage::Text*>(pole)->setText(text);
}

void CutReadout::zaokrouhlit_velicinu(double value, int places) {
    if (value >= 0) pis(cutTo(places, value));
}

void CutReadout::zaokrouhlit_velicinu2(double value) { pis(tisice(value)); }

}  // namespace kit
