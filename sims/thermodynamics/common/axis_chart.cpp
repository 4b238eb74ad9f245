#include "sims/thermodynamics/common/axis_chart.h"

#include <algorithm>

#include "common/axis.h"
#include "common/glyph_row.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000;
constexpr double gridLine = 1.5;  // px: the grid's lines

// Calls `draw` at each multiple of the step within the scale.
void forEach(const ChartScale& s, double step, const std::function<void(double px)>& draw) {
    if (step <= 0) return;
    for (int i = 0; s.from + i * step <= s.to + 1e-9; ++i) draw(i * step * s.px);
}

}  // namespace

void drawCursor(Drawing& art, bool left) {
    const double k = left ? -1 : 1;
    art.line(2.5, 0xFFFFFF).fill(red);
    art.polygon({{0, 0},
                 {k * 16, -10},
                 {k * 16, -4.5},
                 {k * 34, -4.5},
                 {k * 34, 4.5},
                 {k * 16, 4.5},
                 {k * 16, 10}});
    art.endFill().noLine();
}

AxisChart::AxisChart(Item& scene, Point origin, const ChartScale& xScale, const ChartScale& yScale,
                     const Looks& looks)
    : MCpozadi(scene.add("MCpozadi")),
      MCgraf(scene.add("MCgraf")),
      MCx(scene.add("MCx")),
      MCy(scene.add("MCy")),
      titles(scene.add("titles")),
      MCkurzor(scene.add("MCkurzor")),
      arrowhead(MCy.add("arrowhead")),
      cursorReach(looks.hasLeftCursor ? 46 : 22),
      xScale(xScale),
      yScale(yScale) {
    for (Item* item : {&MCpozadi, &MCgraf, &MCx, &MCy, &titles}) item->moveTo(origin);
    const double width = (xScale.to - xScale.from) * xScale.px,
                 height = (yScale.to - yScale.from) * yScale.px;

    Drawing& art = MCpozadi.art;
    chartField(art, {0, -height, width, height}, looks.background);
    art.line(gridLine, stage::palette::rule);
    forEach(xScale, xScale.gridStep,
            [&](double x) { art.moveTo(x, xScale.beyondAxis).lineTo(x, -height); });
    forEach(yScale, yScale.gridStep,
            [&](double y) { art.moveTo(-yScale.beyondAxis, -y).lineTo(width, -y); });
    art.line(gridLine, stage::palette::softInk);
    // Ticks, so many px to either side of the axis.
    const auto tickOnX = [&](double half) {
        return [&art, half](double x) { art.moveTo(x, -half).lineTo(x, half); };
    };
    const auto tickOnY = [&](double half) {
        return [&art, half](double y) { art.moveTo(-half, -y).lineTo(half, -y); };
    };
    forEach(xScale, xScale.longTickStep, tickOnX(4));
    forEach(xScale, xScale.shortTickStep, tickOnX(2));
    forEach(yScale, yScale.longTickStep, tickOnY(5));
    forEach(yScale, yScale.shortTickStep, tickOnY(2));
    art.noLine();
    MCgraf.art.line(gridLine, stage::palette::ink).moveTo(-20, 0).lineTo(width, 0);
    MCgraf.art.moveTo(0, 20).lineTo(0, -height).noLine();

    constexpr double letters = 24;  // px
    const double titleWidth = stage::formulaWidth(xScale.quantity, letters);
    // A light plate keeps the cross-hair off the letters.
    titles.art.fill(0xFAFBFC, 0.9)
        .roundRect(width - titleWidth - 12, -84, titleWidth + 8, 30, 5)
        .endFill();
    titles.art.add(stage::formula(xScale.quantity, letters, blue),
                   stage::at(width - titleWidth - 8, -84));
    // Above its axis: the curve and the cross-hair lie below, and the cursor has room before it.
    titles.art.add(stage::formula(yScale.quantity, letters, red), stage::at(40, -height - 28));
    // Drawn letters stand so close that the axes' ends would run through the first numbers.
    if (looks.hasDrawnLetters)
        titles.art.fill(0xFEFEFE).rect(-24, -3, 18, 6).rect(-3, 6, 6, 18).endFill();
    addNumbers(scene, looks);
    drawCursor(MCkurzor.art, looks.hasLeftCursor);

    // The cross-hair's arrowheads point at the axes from within, clear of the numbers.
    MCx.art.line(2, blue, 0.5).moveTo(0, 0).lineTo(0, -height).noLine();
    MCx.art.fill(blue).polygon({{0, 0}, {-7, -13}, {7, -13}}).endFill();
    MCy.art.line(2, red, 0.5).moveTo(0, 0).lineTo(width, 0).noLine();
    arrowhead.art.fill(red).polygon({{0, 0}, {13, -7}, {13, 7}}).endFill();
}

void AxisChart::addNumbers(Item& scene, const Looks& looks) {
    const Point o = MCgraf.place();
    const bool isLong = xScale.to > 1000;  // then the numbers stand in two rows
    const auto addNumber = [&](const std::string& name, double number, Point place, bool isBelow,
                               bool isLow) {
        const std::string text = tisice(number);
        const stage::Colour colour = isBelow ? blue : red;
        if (looks.hasDrawnLetters) {
            auto& row = scene.add<CvertikalniText>(name);
            row.barva = colour;
            row.zarovnani = isBelow ? Alignment::centre : Alignment::right;
            if (isBelow) row.odkud = 6;  // half a digit: centred letters stand that far to the left
            row.ukazString(text);
            // The longest one stays on its card.
            const double inward = isLong && number == xScale.to ? 8 : 0;
            row.moveTo(place.x - (isBelow ? inward : 4),
                       place.y - (isBelow ? 0 : looks.raised) + (isLow ? 22 : 0));
            if (isLong) row.setScale(isBelow ? 0.91 : 1);
            return;
        }
        const stage::TextFormat format{
            .size = isLong ? 22.0 : 25.0,
            .colour = colour,
            .align = isBelow ? stage::TextFormat::centre : stage::TextFormat::right};
        Item& holder = scene.add(name);
        holder.moveTo(place);
        auto& field = holder.add<stage::Text>("cislo", text, format);
        field.y = isBelow ? (isLow ? 20 : 0) : -field.textSize().height / 2;
        // The lowest number stands on the axis, which goes on to its left.
        if (!isBelow && place.y > o.y - 20)
            field.y = std::min(field.y, o.y - place.y - 0.9 * field.textSize().height);
    };
    int i = 0;
    for (double number = xScale.from; number <= xScale.to; number += xScale.numberStep, ++i)
        addNumber("MCmodreCisloDole" + std::to_string(int(number)), number,
                  {o.x + (i == 0 ? xScale.firstAside : i * xScale.numberStep * xScale.px), o.y + 4},
                  true, isLong && i % 2);
    i = 0;
    for (double number = yScale.from; number <= yScale.to; number += yScale.numberStep, ++i) {
        addNumber("MCcerveneCisloVlevo" + std::to_string(int(number)), number,
                  {o.x - 8, o.y - (i == 0 ? yScale.firstAside : i * yScale.numberStep * yScale.px)},
                  false, false);
        // A cursor near the axis lies below the number, as red as it is.
        if (looks.hasLeftCursor) softGround(scene.child(scene.count() - 1), 0xFFFFFF, thinRim);
    }
}

Point AxisChart::place(double x, double y) const {
    return {(x - xScale.from) * xScale.px, -(y - yScale.from) * yScale.px};
}

void AxisChart::drawCurve(Point from, int first, int last, double step,
                          const std::function<double(double x)>& y) {
    const Point start = place(from.x, from.y);
    MCgraf.art.line(Sizes::of(MCgraf).curve, red).moveTo(start);
    for (int i = first; i <= last; ++i) MCgraf.art.lineTo(place(i * step, y(i * step)));
    MCgraf.art.noLine();
}

void AxisChart::showCursor(double x, double y, double turn) {
    MCkurzor.moveTo(MCgraf.place() + place(x, y));
    MCkurzor.rotation = turn;
    MCx.moveTo(MCkurzor.x, MCgraf.y);
    MCy.moveTo(MCgraf.x, MCkurzor.y);
    arrowhead.visible = MCkurzor.x - MCgraf.x > cursorReach;  // else cursor and head are one spot
}

}  // namespace kit
