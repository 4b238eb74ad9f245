#include "sims/thermodynamics/common/humidity_chart.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "stage/controls.h"
#include "stage/formula.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
namespace palette = stage::palette;

const HumidityPlaces humidityAcross{
    .sceneSize = {1370, 856},
    .axisSize = 24,
    .cards = {{{622, 574, 684, 258},
               {622, 380, 684, 176}}},  // above the sliders, where no hand covers it
    .rows = {{{650, 582, 628, 36}, {650, 704, 628, 36}, {650, 396, 628, 52}, {650, 476, 628, 52}}},
    .nameSize = 32,
    .numberSize = 50,
    .pairs = {{{.x = 650, .y = 658, .width = 628, .unit = "[°C]", .stepper = 206, .unitWidth = 46},
               {.x = 650, .y = 782, .width = 628, .stepper = 206, .unitWidth = 46}}},
    .window = {632, 24, 664, 318},
    .displays = {{{1066, 226, 196, 44}, {1066, 274, 196, 44}}}};

const HumidityPlaces humidityUpright{
    .sceneSize = {600, 960},
    .axisSize = 16.5,
    .cards = {{{6, 850, 588, 106},
               {50, 6, 482, 70}}},  // the app's strip lies right or left of the upper one
    .rows = {{{60, 14, 196, 22}, {60, 45, 196, 22}, {272, 45, 252, 22}, {272, 14, 252, 22}}},
    .nameSize = 16.5,
    .numberSize = 19,
    .pairs = {{{.x = 42, .y = 878, .width = 540, .unit = "[°C]", .height = 46, .unitWidth = 34},
               {.x = 42, .y = 929, .width = 540, .height = 46, .unitWidth = 34}}},
    .isUpright = true};

namespace {

// The labels of a device held upright, each at its row: short names left, long ones right.
constexpr std::array<std::string_view, 4> uprightLabels{"temperature", "dew_point", "absolute",
                                                        "relative"};

constexpr double overhang = 20;    // px of the grid beyond the axes
constexpr double unitPart = 0.75;  // of a number's size: that of the unit behind it

// A drop 24 px high.
constexpr const char* drop = "M0 -17C4 -9 7 -6 7 -1A7 7 0 0 1 -7 -1C-7 -6 -4 -9 0 -17Z";

// What is set has a sign: a thermometer and a drop. `p`: its middle.
void drawThermometer(Drawing& art, Point p, stage::Colour colour) {
    art.line(edge, colour).fill(palette::card);
    art.roundRect(p.x - 4, p.y - 17, 8, 26, 4).endFill().noLine();
    art.fill(colour).circle(p.x, p.y + 11, 7).rect(p.x - 1.5, p.y - 8, 3, 14).endFill();
}
void drawDrop(Drawing& art, Point p, stage::Colour colour) {
    art.fill(colour).path(drop, p.x, p.y + 5).endFill();
}

PairPlace withUnit(PairPlace place, const char* unit) {
    place.unit = unit;
    return place;
}

}  // namespace

HumidityChart::HumidityChart(const HumidityPlaces& places, const HumidityAxis& axis,
                             const std::array<HumidQuantity, 4>& quantities, const PairRange& range,
                             bool hasLeftCursor)
    : Module(places.sceneSize, 2),
      places(places),
      quantities(quantities),
      temperature(*this, "1", {.minimum = 0, .maximum = 60, .value = 18, .step = 0.5, .snap = 1},
                  places.pairs[0], [this] { zmena(); }),
      second(*this, "2", range, withUnit(places.pairs[1], quantities[1].unit),
             [this] { zmena(); }) {
    paper(*this);
    drawGrid(axis, hasLeftCursor);
    drawCrossHair(axis.height, hasLeftCursor);
    for (const Rect& r : places.cards) card(panel.art, r, Sizes(size).corner);
    if (!places.isUpright) buildWindow();
    for (const HumidQuantity& quantity : this->quantities) addReadout(quantity);
    if (places.isUpright) {
        const double x = (places.cards[0].x + places.pairs[0].x) / 2 + 2;
        drawThermometer(panel.art, {x, places.pairs[0].y}, quantities[0].colour);
        drawDrop(panel.art, {x, places.pairs[1].y}, quantities[1].colour);
        temperature.writeOn(add<CvertikalniText>("MCvertikalniText1"));
        second.writeOn(add<CvertikalniText>("MCvertikalniText2"));
    }

    label(2, "s0");
    rule(2, [this] { showLabels(); });
}

void HumidityChart::drawGrid(const HumidityAxis& axis, bool hasLeftCursor) {
    const double topY = posunY - axis.height;
    chartField(rectangle.art, {posunX, topY, 6 * mezeraX, axis.height}, 0xDDDDDD);

    // The names and numbers lie below, so that the curves' layer can be cut at the chart's edge.
    Drawing &art = MCgraf.art, &captions = rectangle.art;
    const stage::TextFormat format{.size = places.axisSize, .colour = palette::ink};
    art.line(1.5, palette::rule);
    for (int i = 0; i <= 6; ++i) {
        const double x = posunX + mezeraX * i;
        art.moveTo(x, posunY + overhang).lineTo(x, topY);
        const std::string number = std::to_string(10 * i);
        captions.add(
            stage::outlines(number, format),
            stage::at(x - stage::measure(number, format).width / 2, posunY + overhang + 1));
    }
    captions.add(stage::formula("[°C]", places.axisSize, palette::softInk),
                 stage::at(endX + places.axisSize, posunY + overhang + 1));

    for (int i = 0; i <= axis.lineCount; ++i) {
        const double y = posunY - axis.mezeraY * i;
        art.moveTo(posunX - overhang, y).lineTo(endX, y);
        if (i == 0 && hasLeftCursor) continue;  // the cursor lies there: one 0 serves both axes
        const std::string number = std::to_string(int(std::lround(axis.step * i)));
        const stage::TextSize textSize = stage::measure(number, format);
        captions.add(stage::outlines(number, format),
                     stage::at(posunX - 4 - textSize.width, y - 0.95 * textSize.height));
    }
    art.moveTo(posunX, topY).lineTo(endX, topY).noLine();
    const double letters = 0.9 * places.axisSize;
    captions.add(stage::formula(axis.unit, letters, palette::softInk),
                 stage::at(posunX - 4 - stage::formulaWidth(axis.unit, letters),
                           posunY - axis.mezeraY * axis.lineCount + 5));
}

void HumidityChart::drawCrossHair(double height, bool hasLeftCursor) {
    MCx.y = posunY;
    MCx.art.line(1.5, red, 0.55).moveTo(0, 0).lineTo(0, -height).noLine();
    MCx.art.fill(red).polygon({{0, 0}, {-7, -13}, {7, -13}}).endFill();
    MCy.x = posunX;
    MCy.art.line(1.5, red, 0.55).moveTo(0, 0).lineTo(6 * mezeraX, 0).noLine();
    MCy.art.fill(red).polygon({{0, 0}, {13, -7}, {13, 7}}).endFill();

    drawCursor(MCkurzor.art, hasLeftCursor);
}

// On the sill stands what reads the room's air: a thermometer's number over a drop's.
void HumidityChart::buildWindow() {
    coldWindow.emplace(*this, places.window);
    const Rect &top = places.displays[0], &bottom = places.displays[1];
    const Rect glass{top.x - 46, top.y - 4, top.width + 54, bottom.bottom() - top.y + 4};
    Drawing& art = add("instrument").art;
    plate(art, {glass.x - 10, glass.y - 10, glass.width + 20, glass.height + 20}, 12, 0xE8ECF0);
    art.line(thin, palette::softInk).fill(0xEAF1E4);
    art.roundRect(glass.x, glass.y, glass.width, glass.height, 6).endFill().noLine();
    drawThermometer(art, {top.x - 22, top.y + 22}, quantities[0].colour);
    drawDrop(art, {top.x - 22, bottom.y + 24}, quantities[1].colour);
}

void HumidityChart::mistWindow(double t, double dewPoint) {
    if (coldWindow) coldWindow->show(t, dewPoint);
}

// What follows stands above what is set; held upright, each quantity has its own row.
const Rect& HumidityChart::rowOf(const HumidQuantity& quantity) const {
    if (!places.isUpright) return places.rows[indexOf(quantity)];
    return places.rows[std::find(uprightLabels.begin(), uprightLabels.end(), quantity.label) -
                       uprightLabels.begin()];
}

bool HumidityChart::inInstrument(const HumidQuantity& quantity) const {
    return !places.isUpright && indexOf(quantity) < 2;
}

bool HumidityChart::inLeftColumn(const HumidQuantity& quantity) const {
    return places.isUpright && rowOf(quantity).x < places.rows[2].x;
}

// px from a value's point to the end of its row: two decimals and the widest unit; in the left
// column there are only degrees, to a tenth.
double HumidityChart::behindPoint(const HumidQuantity& quantity, double numberSize) const {
    const stage::TextFormat format{.size = numberSize, .bold = true};
    return inLeftColumn(quantity)
               ? stage::measure(".0", format).width + 1.5 * unitPart * numberSize
               : stage::measure(".00", format).width + 2.35 * unitPart * numberSize;
}

double HumidityChart::nameWidth(const HumidQuantity& quantity) const {
    if (inInstrument(quantity)) return rowOf(quantity).width;
    const stage::TextFormat format{.size = places.numberSize, .bold = true};
    return rowOf(quantity).width - stage::measure("000.", format).width -
           behindPoint(quantity, places.numberSize);
}

// Held upright, the columns share the room for names as this language needs it: px that their
// border moves to the right.
double HumidityChart::columnShift() const {
    if (!places.isUpright) return 0;
    double left = 0, right = 0, leftRoom = 0, rightRoom = 0;
    for (const HumidQuantity& quantity : quantities) {
        const double width =
            stage::measure(language[quantity.key] + ":", {.size = places.nameSize}).width;
        double& most = inLeftColumn(quantity) ? left : right;
        most = std::max(most, width);
        (inLeftColumn(quantity) ? leftRoom : rightRoom) = nameWidth(quantity);
    }
    return (leftRoom + rightRoom) * left / (left + right) - leftRoom;
}

// Values stand one below the other at their points.
void HumidityChart::addReadout(const HumidQuantity& quantity) {
    const Rect& nameRow = rowOf(quantity);
    const Rect& row = inInstrument(quantity) ? places.displays[indexOf(quantity)] : nameRow;
    const double letterSize = inInstrument(quantity) ? Sizes(size).readout : places.numberSize;
    const std::string readout = quantity.readout;
    Item& holder = *quantity.holder
                       ? (child(quantity.holder) ? *child(quantity.holder) : add(quantity.holder))
                       : *this;
    const stage::TextFormat format{.size = letterSize, .colour = quantity.colour, .bold = true};
    const double digitWidth = stage::measure("0", format).width,
                 dotWidth = stage::measure(".", format).width;
    const double unitSize = unitPart * letterSize;
    const double x = row.right() - behindPoint(quantity, letterSize);

    add<Text>(quantity.label)
        .moveTo(
            nameRow.x,
            nameRow.y + (inInstrument(quantity) ? 0 : 0.9 * (places.numberSize - places.nameSize)));
    stage::TextFormat right = format;
    right.align = stage::TextFormat::right;
    Text& whole = holder.add<Text>("text_" + readout + "_cele", "", right);
    whole.moveTo(x, row.y);
    Text& decimals = holder.add<Text>("text_" + readout + "_des", "", format);
    decimals.moveTo(x + dotWidth, row.y);
    Item& dot = holder.add("tecka_" + readout);
    dot.art.add(stage::outlines(".", format), stage::at(x, row.y));
    Item& unitItem = holder.add("jednotka_" + readout);
    const double decimalsWidth =
        (inLeftColumn(quantity) ? 1.45 : 2.45) * digitWidth;  // px, with a gap
    unitItem.art.add(
        stage::formula(quantity.unit, unitSize, palette::softInk),
        stage::at(x + dotWidth + decimalsWidth, row.y + 0.9 * (letterSize - unitSize)));
    readouts[indexOf(quantity)] = {&whole, &decimals, &dot, &unitItem};
}

void HumidityChart::showLabels() {
    stage::TextFormat format{.size = places.nameSize};
    const double offset = columnShift();
    for (const HumidQuantity& quantity : quantities)
        format = stage::fitting({language[quantity.key] + ":"}, format,
                                nameWidth(quantity) + (inLeftColumn(quantity) ? offset : -offset));
    for (const HumidQuantity& quantity : quantities) {
        Text& field = get<Text>(quantity.label);
        format.colour = quantity.colour;
        field.setFormat(format);
        field.setText(language[quantity.key] + ":");
        if (inLeftColumn(quantity)) {
            for (Item* part : readouts[indexOf(quantity)]) part->x += offset;
        } else {
            field.x += offset;
        }
    }
    if (!places.isUpright) return;

    // In place of the fields stand copies with letters twice as large, at half the scale.
    Item& MCvertKontejner = add("MCvertKontejner");
    int i = 0;
    for (const std::string_view label : uprightLabels) {
        Text& field = get<Text>(std::string(label));
        stage::TextFormat f = field.format();
        f.size *= 2;
        Text& copy = MCvertKontejner.add<Text>("bitmap" + std::to_string(++i), field.text(), f);
        copy.moveTo(field.place());
        copy.setScale(0.5);
        field.visible = false;
    }
}

void HumidityChart::labelCurve(const std::string& formula, Point end, bool beforeEnd) {
    const double width = stage::formulaWidth(formula, places.axisSize);
    rectangle.art.add(stage::formula(formula, places.axisSize, blue),
                      beforeEnd ? stage::at(end.x - width - 14, end.y + 4)
                                : stage::at(end.x + 12, end.y - 0.6 * places.axisSize));
}

void HumidityChart::drawDrops(const Curve& height, double upTo) {
    const double topY = posunY - upTo;
    const auto limit = [&](double t) { return std::clamp(posunY - height(t), topY, posunY); };
    std::vector<Point> wet{{endX, topY}, {posunX, topY}};
    for (int t = 0; t <= 60; ++t) wet.push_back({place(t, 0).x, limit(t)});
    Drawing& art = rectangle.art;
    art.fill(palette::water, 0.16).polygon(wet).endFill();
    art.fill(palette::water, 0.5);
    constexpr double pitch = 52, margin = 26;  // px
    for (int row = 0; row * pitch < posunY - topY; ++row) {
        const double bottom = topY + 2 * margin + row * pitch;
        for (double x = posunX + margin * (1 + row % 2); x < endX - margin; x += pitch) {
            if (bottom + margin > limit((x + margin - posunX) * 10 / mezeraX)) continue;
            if (bottom + margin > limit((x - margin - posunX) * 10 / mezeraX)) continue;
            art.path(drop, x, bottom);
        }
    }
    art.endFill();
}

void HumidityChart::dim(bool isOld) {
    MCx.alpha = MCy.alpha = isOld ? 0.35 : 1;
    for (const auto& parts : readouts)
        for (Item* part : parts) part->alpha = MCx.alpha;
}

void HumidityChart::extendTrace() {
    const Point from = MCcara.pen.pen(), to = MCkurzor.place();
    if (tracePieces.insert({from.x, from.y, to.x, to.y}).second) MCcara.pen.lineTo(to);
}

void HumidityChart::startTrace(double width) {
    tracePieces.clear();
    MCcara.pen.clear();
    MCcara.pen.line(width, red).moveTo(MCkurzor.x, MCkurzor.y);
}

HumidityChart::SplitNumber HumidityChart::split(double value, int places) {
    const std::string number = fixed(places, value);
    const std::size_t point = number.find('.');
    return {number.substr(0, point), number.substr(point + 1)};
}

void HumidityChart::zaokrouhlit_velicinu(double value, int places, const std::string& name) {
    const SplitNumber text = split(value, places);
    for (const HumidQuantity& quantity : quantities) {
        if (quantity.readout != name) continue;
        const Item& holder = *quantity.holder ? *child(quantity.holder) : *this;
        holder.get<Text>("text_" + name + "_cele").setText(text.whole);
        holder.get<Text>("text_" + name + "_des").setText(text.decimals);
    }
}

}  // namespace kit
