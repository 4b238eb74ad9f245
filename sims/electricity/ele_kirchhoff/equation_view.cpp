#include "sims/electricity/ele_kirchhoff/equation_view.h"

#include "common/art.h"
#include "common/sizes.h"
#include "sims/electricity/ele_kirchhoff/block.h"
#include "stage/film.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Item;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double paneWidth = 240, paneHeight = 235;  // px, which the card enlarges

// px, in a term; a digit: of its index
constexpr double letterSize = 26, indexSize = 14, signWidth = 14, digitWidth = 10;

enum Sign { plus = 1, minus, noSign };

// A letter, `letterWidth` px wide, with its index and its sign.
Item& addTerm(Item& parent, const char* name, const char* letter, double letterWidth, Colour colour,
              const std::string& index, Sign sign) {
    Item& term = parent.add(name);
    term.art.add(stage::outlines(letter, {.size = letterSize, .bold = true, .italic = true}),
                 stage::at(signWidth, 0));
    auto& MCznamenko = term.add<stage::Film>(
        "MCznamenko", 3,
        [](stage::Drawing& art, int frame) {
            constexpr double x = 7, y = 0.58 * letterSize, r = 4.5;
            if (frame == noSign) return;
            art.line({.width = 2.5, .cap = stage::Cap::flat}).moveTo(x - r, y).lineTo(x + r, y);
            if (frame == plus) art.moveTo(x, y - r).lineTo(x, y + r);
            art.noLine();
        },
        false);
    MCznamenko.goTo(sign);
    auto& text = term.add<stage::Text>("cislo", index, TextFormat{.size = indexSize, .bold = true});
    text.moveTo(signWidth + letterWidth, 0.5 * letterSize);
    obarviKlip(term, colour);
    return term;
}

Item& addCurrent(Item& parent, int branch, Sign sign) {
    return addTerm(parent, "CproudKirchhoff", "I", 9, branchColour(branch),
                   std::to_string(branch + 1), sign);
}

Item& addEquals(Item& parent) {
    Item& sign = parent.add("CrovnitkoKirchhoff");
    sign.art.line({.width = 2.5, .colour = palette::ink, .cap = stage::Cap::flat});
    for (const double y : {0.47 * letterSize, 0.69 * letterSize})
        sign.art.moveTo(0, y).lineTo(11, y);
    sign.art.noLine();
    return sign;
}

Item& addZero(Item& parent) {
    Item& sign = parent.add("CnulaKirchhoff");
    sign.art.add(stage::outlines("0", {.size = letterSize, .colour = palette::ink, .bold = true}));
    return sign;
}

// The width of an index like 3 or 3/2, whose slash takes no room.
double indexWidth(const std::string& label) {
    return digitWidth * double(label.size() - (label.find('/') == label.npos ? 0 : 1));
}

// Terms one behind the other, in as many rows as they need.
class Rows {
public:
    // Begins a new row unless this one has room for the next term.
    void makeRoom(double width) {
        if (x + scale * width <= edge) return;
        x = start;
        ++row;
    }
    void put(Item& term, double width) {
        term.setScale(scale);
        term.moveTo(x, rowY(row));
        x += scale * width;
    }
    double height() const { return rowY(row + 1); }

private:
    static constexpr double scale = 0.8, start = 8 * scale, edge = 234;  // px
    static double rowY(int row) { return scale * (10 + 44 * row); }
    double x = start;
    int row = 0;
};

}  // namespace

EquationView::EquationView(Item& scene, const stage::Rect& card)
    : MCvypocty1(scene.add<stage::ScrollPane>("MCvypocty1", paneWidth, paneHeight)) {
    const double scale = std::min(card.width / paneWidth, card.height / paneHeight);
    kit::card(MCvypocty1.art, {0, 0, card.width / scale, card.height / scale},
              kit::Sizes::of(scene).corner / scale);
    MCvypocty1.moveTo(card.x, card.y);
    MCvypocty1.setScale(scale);
    vycistiVypocty();
}

void EquationView::vycistiVypocty() {
    if (content) content->leave();
    content = &MCvypocty1.content().add("CkirchhoffVypocty");
    MCvypocty1.setContentHeight(paneHeight);
    MCvypocty1.setScrollPosition(0);
}

// Shows the law twice: the sum of all currents is 0, and what flows in = what flows out.
void EquationView::show(const NodeEquation& equation) {
    constexpr double start = 8, step = 40, upperY = 10, lowerY = 115;
    vycistiVypocty();
    double x = start;
    for (const NodeCurrent& current : equation) {
        const bool isFirst = x == start;
        addCurrent(*content, current.vetev,
                   !current.flowsIn ? minus
                   : isFirst        ? noSign
                                    : plus)
            .moveTo(x, upperY);
        x += step;
    }
    addEquals(*content).moveTo(x, upperY);
    addZero(*content).moveTo(x + 22, upperY);

    x = start;
    const auto addSide = [&](bool flowsIn) {  // says whether anything stands there
        const double from = x;
        for (const NodeCurrent& current : equation) {
            if (current.flowsIn != flowsIn) continue;
            addCurrent(*content, current.vetev, x == from ? noSign : plus).moveTo(x, lowerY);
            x += step;
        }
        return x > from;
    };
    if (!addSide(true)) {
        addZero(*content).moveTo(x, lowerY);
        x += 28;
    }
    addEquals(*content).moveTo(x, lowerY);
    x += 10;
    if (!addSide(false)) addZero(*content).moveTo(x + 12, lowerY);
}

void EquationView::show(const LoopEquation& equation) {
    constexpr double equalsWidth = 16, zeroWidth = 16;
    vycistiVypocty();
    Rows rows;
    bool isFirst = true;
    const auto sign = [&isFirst](const CtextKirchhoff& term) {
        return term.hodnota < 0 ? minus : isFirst ? noSign : plus;
    };
    for (const CtextKirchhoff& resistor : equation.resistors) {
        const double resistanceWidth = 18 + indexWidth(resistor.nazev);
        const double currentWidth = 32 + indexWidth(std::to_string(resistor.vetev + 1));
        rows.makeRoom(resistanceWidth + currentWidth);
        rows.put(addTerm(*content, "CodporKirchhoff", "R", 19, branchColour(resistor.vetev),
                         resistor.nazev, sign(resistor)),
                 resistanceWidth);
        rows.put(addCurrent(*content, resistor.vetev, noSign), currentWidth);
        isFirst = false;
    }
    rows.makeRoom(equalsWidth);
    rows.put(addEquals(*content), equalsWidth);
    isFirst = true;
    for (const CtextKirchhoff& source : equation.sources) {
        const double voltageWidth = 33 + indexWidth(source.nazev);
        rows.makeRoom(voltageWidth);
        rows.put(addTerm(*content, "CnapetiKirchhoff", "U", 19, branchColour(source.vetev),
                         source.nazev, sign(source)),
                 voltageWidth);
        isFirst = false;
    }
    if (equation.sources.empty()) {
        rows.makeRoom(zeroWidth);
        rows.put(addZero(*content), zeroWidth);
    }
    MCvypocty1.setContentHeight(std::max(rows.height(), paneHeight));
}

}  // namespace ele_kirchhoff
