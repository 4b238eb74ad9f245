#include "sims/waves/kv_obdelnikovy_kmit/equation.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/colours.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kv_obdelnikovy_kmit {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

static constexpr int firstHue = 216;  // degrees

static stage::Colour hueColour(double degrees) {
    return kit::HSB2RGB(std::floor(std::fmod(degrees, 360)), 100, 100);
}

stage::Colour termColour(int k) { return hueColour(firstHue + 72 * (k - 1)); }

// From a piece's own place to the bracket that closes the formula behind it, px.
static constexpr double afterFirst = 30, afterOthers = 54;

Equation::Equation(Item& scene, stage::Point origin, double letterSize)
    : origin(origin),
      letterSize(letterSize),
      MC0(scene.add("MC0")),
      MCtecky(scene.add("MCtecky")),
      MC10(scene.add("MC10")),
      MCkonec1(scene.add("MCkonec1")),
      MCkonec2(scene.add("MCkonec2")) {
    for (std::size_t i = 0; i < MC.size(); ++i) {
        MC[i] = &scene.add("MC" + std::to_string(i + 1));
    }
    addBeginning();
    addTerms();
    addLastTerm();
    for (Item* piece : {&MC0, &MCtecky, &MC10, &MCkonec1, &MCkonec2}) piece->visible = false;
    for (Item* term : MC) term->visible = false;
}

// As high as the fractions, its middle at the item's own height.
void Equation::drawBracket(Item& piece, bool isLeft, double x) const {
    const double height = 1.15 * letterSize, depth = 0.32 * letterSize, side = isLeft ? -1 : 1;
    const double edge = isLeft ? x + depth : x;
    piece.art.line(0.08 * letterSize, palette::ink).moveTo(edge, -height);
    piece.art.curveTo(edge + 2 * side * depth, 0, edge, height).noLine();
}

void Equation::addBeginning() {
    MC0.moveTo(origin);
    MC0.art.add(stage::formula("y = {4}/{pi}", letterSize, palette::ink),
                stage::at(0, -0.6 * letterSize));
    drawBracket(MC0, true, stage::formulaWidth("y = {4}/{pi}", letterSize) + 0.2 * letterSize);
}

// Each piece ends where the closing bracket may follow it.
void Equation::addTerms() {
    double x = origin.x + stage::formulaWidth("y = {4}/{pi}", letterSize) + 0.65 * letterSize;
    for (std::size_t i = 0; i < MC.size(); ++i) {
        const std::string m = std::to_string(2 * i + 1);
        const std::string term = i ? "{1}/{" + m + "} sin " + m + " x" : "sin x";
        const double plus = i ? stage::formulaWidth("+", letterSize) + 0.6 * letterSize : 0;
        const double width = plus + stage::formulaWidth(term, letterSize);
        const double start = (i ? afterOthers : afterFirst) - 0.1 * letterSize - width;
        MC[i]->moveTo(x - start, origin.y);
        Drawing& art = MC[i]->art;
        if (i) {
            art.add(stage::formula("+", letterSize, palette::ink),
                    stage::at(start + 0.3 * letterSize, -0.6 * letterSize));
        }
        art.add(stage::formula(term, letterSize, palette::ink),
                stage::at(start + plus, -0.6 * letterSize));
        x += width;
    }
    termsEnd = x;
    drawBracket(MCkonec1, false, 0.1 * letterSize);
    MCkonec1.y = origin.y;
}

void Equation::addLastTerm() {
    MCtecky.moveTo(termsEnd, origin.y);
    const double gap = 0.3 * letterSize, plus = stage::formulaWidth("+", letterSize);
    MCtecky.art.add(stage::formula("+", letterSize, palette::ink),
                    stage::at(gap, -0.6 * letterSize));
    MCtecky.art.add(stage::formula("...", letterSize, palette::ink),
                    stage::at(2 * gap + plus, -0.6 * letterSize));
    dotsWidth = 2 * gap + plus + stage::formulaWidth("...", letterSize);
    MC10.y = MCkonec2.y = origin.y;
    MC10.art.add(stage::formula("+", letterSize, palette::ink), stage::at(gap, -0.6 * letterSize));
    sin = &MC10.add("sin");
    sin->art.add(stage::formula("sin", letterSize, palette::ink), stage::at(0, -0.6 * letterSize));
    x = &MC10.add("x");
    x->art.add(stage::formula("x", letterSize, palette::ink), stage::at(0, -0.6 * letterSize));
    textCislo1 = &MC10.add<stage::Text>("textCislo1", "", stage::TextFormat{.size = letterSize});
    textCislo2 = &MC10.add<stage::Text>("textCislo2", "", stage::TextFormat{.size = letterSize});
    drawBracket(MCkonec2, false, 0);
}

void Equation::show(int n) {
    const bool isLong = n > termCount;
    MC0.visible = true;
    for (int i = 0; i < termCount; ++i) MC[i]->visible = i < n;
    MCtecky.visible = n > termCount + 1;
    MC10.visible = MCkonec2.visible = isLong;
    MCkonec1.visible = !isLong;
    if (isLong)
        showLastTerm(2 * n - 1);
    else
        MCkonec1.x = MC[n - 1]->x + (n == 1 ? afterFirst : afterOthers);
    colourTerms(n);
}

// 1 / m sin m x, behind the fifth term or the dots.
void Equation::showLastTerm(int m) {
    for (stage::Text* number : {textCislo1, textCislo2}) number->setText(std::to_string(m));
    const double gap = 0.3 * letterSize, width = textCislo1->textSize().width;
    MC10.x = termsEnd + (MCtecky.visible ? dotsWidth : 0);
    const double fractionX = 2 * gap + stage::formulaWidth("+", letterSize);
    Drawing& fraction = MC10.pen;
    fraction.clear();
    fraction.line(0.07 * letterSize, palette::ink)
        .moveTo(fractionX, 0)
        .lineTo(fractionX + width, 0)
        .noLine();
    fraction.add(stage::formula("1", letterSize, palette::ink),
                 stage::at(fractionX + width / 2 - 0.28 * letterSize, -1.2 * letterSize));
    textCislo1->moveTo(fractionX, 0);
    sin->x = fractionX + width + 0.15 * letterSize;
    textCislo2->moveTo(sin->x + stage::formulaWidth("sin", letterSize) + 0.17 * letterSize,
                       -0.6 * letterSize);
    x->x = textCislo2->x + width + 0.05 * letterSize;
    MCkonec2.x = MC10.x + x->x + stage::formulaWidth("x", letterSize) + 0.2 * letterSize;
}

// A long series runs once round the circle of hues instead.
void Equation::colourTerms(int n) {
    const auto colour = [n](int k) {
        return stage::ColourChange::tint(n > termCount ? hueColour(firstHue + (k - 1) * 360.0 / n)
                                                       : termColour(k));
    };
    for (int k = 1; k <= std::min(n, termCount); ++k) MC[k - 1]->colour = colour(k);
    if (n > termCount) MC10.colour = colour(n);
}

}  // namespace kv_obdelnikovy_kmit
