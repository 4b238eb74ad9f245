#include "sims/waves/common/superposition.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double posun = 20, axisLength = 600;  // px: the margin before the time axis, its length
constexpr double amplituda = 30;                // px
constexpr double secondWidth = 10;              // px a second
constexpr double sirka = 80, vyska = 90;        // px: of the place for the readings
constexpr double stripWidth = 306, stripHeight = 23;  // px: of the strip behind them
constexpr double cursorTop = 20;                      // px: where the cursor's line begins
constexpr double fingerWidth = 28;                    // px: what a finger takes of that line
constexpr stage::Rect cursorPlaces{posun, 24, axisLength, 210};
constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, purple = 0xFF00FF;

constexpr double pitch = 50;      // px from row to row
constexpr double rowHeight = 42;  // px: of a stepper
// The controls' card ends with the page; the chart's and the readouts' go down to it.
stage::Rect panel(int controls) {
    const double height = 14 + rowHeight + pitch * (controls - 1);
    return {6, 494 - height, 788, height};
}
double chartBottom(int controls) { return panel(controls).y - 6; }
stage::Rect column(int controls) { return {640, 100, 154, chartBottom(controls) - 100}; }

// Both axes lie in a grid of 5 s; the numbers stand at its lower edge, clear of the curves.
void drawAxes(stage::Drawing& art, double axisY, double sumAxisY, double bottom) {
    card(art, {6, 2, 628, bottom - 2});  // the cursor's handle too stands on it
    for (const auto& [y, reach] :
         {std::pair{axisY, amplituda}, std::pair{sumAxisY, 2 * amplituda}}) {
        art.line(thin, palette::rule, 0.8);
        for (int s = 0; s <= 60; s += 5) {
            const double x = posun + s * secondWidth;
            art.moveTo(x, y - reach).lineTo(x, y + reach);
        }
        for (const double edge : {y - reach, y + reach})
            art.moveTo(posun, edge).lineTo(posun + axisLength, edge);
        art.noLine();
        art.line(1, palette::softInk).moveTo(posun, y).lineTo(posun + axisLength, y).noLine();
    }
    arrow(art, {posun + axisLength - 8, sumAxisY}, {posun + axisLength + 11, sumAxisY},
          palette::softInk, 1);
    const double numbersY = sumAxisY + 2 * amplituda + 3;
    const stage::TextFormat format{
        .size = 14, .colour = palette::softInk, .align = stage::TextFormat::centre};
    for (int s = 0; s <= 50; s += 10) {
        const std::string number = std::to_string(s);
        const double x = posun + s * secondWidth - stage::measure(number, format).width / 2;
        art.add(stage::outlines(number, format), stage::at(x, numbersY));
    }
    art.add(stage::formula("t [(s)]", 15, palette::ink),
            stage::at(posun + axisLength - 28, numbersY));
}

// In the middle of what is left below the numbers.
void writeFormulas(stage::Drawing& art, double from, double to, const std::string& first,
                   const std::string& second) {
    constexpr double size = 21;
    const struct {
        const std::string& formula;
        stage::Colour colour;
    } formulas[] = {{first, blue}, {second, red}, {"y = y_1 + y_2", purple}};
    double room = axisLength;
    for (const auto& f : formulas) room -= stage::formulaWidth(f.formula, size);
    double x = posun + room / 6;
    for (const auto& f : formulas) {
        art.add(stage::formula(f.formula, size, f.colour),
                stage::at(x, (from + to) / 2 - 0.6 * size));
        x += stage::formulaWidth(f.formula, size) + room / 3;
    }
}

}  // namespace

Superposition::Superposition(stage::Module& scene, int controls, Oscillation first,
                             Oscillation second)
    : scene(scene),
      controls(controls),
      first(std::move(first)),
      second(std::move(second)),
      axes(scene.add("axes")),
      MCsinusoida1(scene.add("MCsinusoida1")),
      MCsinusoida2(scene.add("MCsinusoida2")),
      MCsinusoida(scene.add("MCsinusoida")),
      MCukazatel(scene.add("MCukazatel")),
      MCosa(MCukazatel.add("MCosa")),
      MCdata(MCukazatel.add("MCdata")),
      strip(MCdata.add("strip")),
      axisY(controls == 2 ? 80 : 54),
      sumAxisY(axisY + 120) {
    paper(scene);
    card(scene.art, panel(controls));
    card(scene.art, column(controls));
    const double gridBottom = sumAxisY + 2 * amplituda;
    drawAxes(axes.art, axisY, sumAxisY, chartBottom(controls));
    writeFormulas(axes.art, gridBottom + 16, chartBottom(controls), this->first.formula,
                  this->second.formula);
    for (stage::Item* layer : {&MCsinusoida1, &MCsinusoida2}) layer->moveTo(posun, axisY);
    MCsinusoida.moveTo(posun, sumAxisY);
    addCursor(gridBottom);
}

void Superposition::addCursor(double gridBottom) {
    MCukazatel.moveTo(posun, 80);
    const double lineLength = gridBottom - cursorTop;
    MCosa.art.fill(0, 0).rect(-fingerWidth / 2, 0, fingerWidth, lineLength).endFill();
    MCosa.art.line(1.5, palette::ink).moveTo(0, 0).lineTo(0, lineLength).noLine();
    handle(MCosa.art, Ways::aside, {.middle = {0, -5}, .size = 24});  // above the curves
    for (std::size_t i = 0; i < dots.size(); ++i) {
        const stage::Colour colours[] = {blue, red, purple};
        dots[i] = &MCukazatel.add("");
        dots[i]->art.line(1.5, 0xFFFFFF).fill(colours[i]).circle(0, 0, 4.5).endFill().noLine();
    }

    // The strip is as low as the gap between both charts, where it lies at first.
    MCdata.y = 10 + vyska;
    const double middle = (axisY + sumAxisY - amplituda) / 2 - MCukazatel.y - MCdata.y;
    strip.art.line(1, palette::softInk).fill(palette::card, 0.94);
    strip.art.roundRect(0, middle - stripHeight / 2, stripWidth, stripHeight, 6).endFill().noLine();
    const struct {
        stage::Text*& text;
        const char *name, *symbol, *unit;
        stage::Colour colour;
        double x;  // px
    } readings[] = {{textT, "textT", "t", "[s]", palette::ink, 8},
                    {textY1, "textY1", "y_1", "", blue, 86},
                    {textY2, "textY2", "y_2", "", red, 162},
                    {textY, "textY", "y", "", purple, 238}};
    for (const auto& r : readings)
        r.text = &kit::addValue(MCdata, r.name, r.symbol, r.unit, r.x, middle - 10,
                                {.size = 15, .colour = r.colour});

    MCukazatel.handCursor = true;
    MCukazatel.onPress = [this](auto&) { MCukazatel.startDrag(cursorPlaces); };
    MCukazatel.onMove = [this](auto&) {
        if (MCukazatel.isDragged()) showReadings();
    };
    MCukazatel.onRelease = [this](auto&) { MCukazatel.stopDrag(); };
}

void Superposition::draw() {
    firstSweep.changeTo(first.f());
    secondSweep.changeTo(second.f());
    drawCurves();
    showReadings();
    calming.start();
}

void Superposition::drawCurves() {
    const auto strength1 = [this](double t) { return firstSweep.strength(t); };
    const auto strength2 = [this](double t) { return secondSweep.strength(t); };
    const struct {
        stage::Item& layer;
        stage::Colour colour;
        double width;
        std::function<double(double)> y, strength;
    } curves[] = {{MCsinusoida1, blue, 1.25, first.y, strength1},
                  {MCsinusoida2, red, 1.25, second.y, strength2},
                  {MCsinusoida, purple, 2, [this](double t) { return first.y(t) + second.y(t); },
                   [&](double t) { return std::min(strength1(t), strength2(t)); }}};
    for (const auto& curve : curves) {
        stage::Drawing& pen = curve.layer.pen;
        pen.clear();
        pen.moveTo(0, -amplituda * curve.y(0));
        for (int i = 1; i <= int(axisLength); ++i) {
            const double t = i / secondWidth;
            if (i % int(secondWidth) == 1) {
                const double alpha = curve.strength(t);  // round ends would lie over each other
                pen.line({.width = curve.width,
                          .colour = curve.colour,
                          .alpha = alpha,
                          .cap = alpha < 1 ? stage::Cap::flat : stage::Cap::round});
            }
            pen.lineTo(i, -amplituda * curve.y(t));
        }
    }
}

void Superposition::Sweep::changeTo(double next) {
    if (next == f) return;
    const double now = stage::milliseconds();
    if (now < until) pace += std::abs(next - f);
    until = now + 1000 / 6.0;  // more than six changes a second flicker
    f = next;
}

// A slider that is moved steadily keeps pace * t at 0.1 where the waves move by a fiftieth of a
// period a frame: there the eye follows. At 0.4 it no longer does.
double Superposition::Sweep::strength(double t) const {
    return 1 - 0.8 * stage::smooth(pace * t, 0.1, 0.4);
}

bool Superposition::sweeps() const {
    constexpr double end = axisLength / secondWidth;  // s
    return std::min(firstSweep.strength(end), secondSweep.strength(end)) < 1;
}

void Superposition::calmDown() {
    if (!sweeps()) {
        firstSweep.pace = secondSweep.pace = 0;  // the next change begins anew
        return calming.stop();
    }
    for (Sweep* sweep : {&firstSweep, &secondSweep}) sweep->pace *= 0.8;
    drawCurves();
}

void Superposition::showReadings() {
    // The readings go to the other side of the line where they come too near to an end; in between
    // they keep theirs.
    constexpr double farthest = 400;  // px: so far they may reach on the right
    // px: the strip comes back later than it went, or a finger that trembles would throw it about.
    constexpr double play = 12;
    const double late = MCdata.x + strip.x < 0 ? play : 0;
    const double x = MCukazatel.x;
    if (x - sirka < 0)
        MCdata.x = 10;
    else if (x + sirka > farthest)
        MCdata.x = -10 - sirka;
    // The strip stays on the card: left of the line where there is room for it, else at its right.
    const double stripX = std::clamp(x < posun + stripWidth - late ? x + 10 : x - 10 - stripWidth,
                                     posun - play, posun + stripWidth);
    const double shift = stripX - x - MCdata.x - strip.x;
    strip.x += shift;
    for (stage::Text* text : {textT, textY1, textY2, textY}) text->x += shift;
    MCosa.y = cursorTop - MCukazatel.y;  // up and down the cursor moves only its readings

    const double t = stage::rounded((x - posun) / secondWidth, 1);
    const double y1 = stage::rounded(first.y(t), 2), y2 = stage::rounded(second.y(t), 2);
    textT->setText(desetiny1(t));
    textY1->setText(desetiny2(y1));
    textY2->setText(desetiny2(y2));
    textY->setText(desetiny2(stage::rounded(y1 + y2, 2)));

    const double heights[] = {axisY - amplituda * y1, axisY - amplituda * y2,
                              sumAxisY - amplituda * (y1 + y2)};
    for (std::size_t i = 0; i < dots.size(); ++i) dots[i]->y = heights[i] - MCukazatel.y;
    // Where both oscillations meet, the first one is seen around the second.
    dots[0]->setScale(std::abs(y1 - y2) < 0.15 ? 1.6 : 1);
}

// --- Around the chart

PairPlace Superposition::row(int row, const std::string& symbol, const std::string& unit) const {
    return {.x = 20,
            .y = panel(controls).y + 7 + rowHeight / 2 + pitch * row,
            .width = 760,
            .symbol = symbol,
            .unit = unit,
            .height = rowHeight};
}

stage::Text& Superposition::addValue(int line, int lines, const std::string& name,
                                     const std::string& symbol, const std::string& unit) {
    const stage::Rect card = column(controls);
    const double size = 21, y = card.y + card.height * (line + 0.5) / lines;
    return kit::addValue(scene, name, symbol, unit, card.x + 12, y - 0.62 * size, {.size = size});
}

}  // namespace kit
