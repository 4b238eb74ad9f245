#include "sims/electricity/common/rlc_readout.h"

#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

using namespace rlc;
namespace palette = stage::palette;

namespace {

constexpr double margin = 5;  // px above and below the rows
constexpr int lineCount(int view) { return view == 3 ? 3 : 5; }
// px; less in the second view, where the card must end above the peak of resonance.
constexpr double lineHeight(int view) { return view == 2 ? 17.5 : 19; }

void drawCard(stage::Drawing& art, int view) {
    const double height = 2 * margin + lineHeight(view) * lineCount(view);
    art.line(1.5, guide)
        .fill(palette::card, 0.95)
        .roundRect(0, -height, readoutWidth(view), height, 8)
        .endFill()
        .noLine();
}

}  // namespace

RlcReadout::RlcReadout() : Film(3, drawCard, false) {
    int line = 0;
    for (const char* row : {"Rtext", "Ltext", "Ztext", "FI1text", "FI2text"})
        addRow(row, 1, line++);
    addRow("Ctext", 1, 1);  // it takes turns with the coil's
    line = 0;
    for (const char* row : {"Xtext", "Rtext", "Ltext", "Ctext", "Ztext"}) addRow(row, 2, line++);
    line = 0;
    for (const char* row : {"Xtext", "Rtext", "Stext"}) addRow(row, 3, line++);
}

void RlcReadout::addRow(const char* name, int view, int line) {
    auto& text = add<stage::Text>(name, "", stage::TextFormat{.size = 14, .colour = palette::ink});
    text.moveTo(readoutWidth(view) - 70, lineHeight(view) * (line - lineCount(view)) - margin);
    hold(text, view, view);
}

void RlcReadout::write(const char* row, const std::string& symbol, stage::Colour colour,
                       const std::string& markup) {
    auto& text = get<stage::Text>(row);
    text.pen.clear();
    if (!markup.empty())
        text.pen.add(stage::formula(symbol, 15, colour),
                     stage::at(-6 - stage::formulaWidth(symbol, 15), -1));
    text.setFormat({.size = 14, .colour = colour});
    text.setMarkup(markup);
}

}  // namespace kit
