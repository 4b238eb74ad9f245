#include "sims/mechanics/mech_newton2/axes.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mech_newton2 {

using stage::Colour;
using stage::Point;
using stage::Text;
using stage::TextFormat;

namespace {

constexpr double letterSize = 16;  // px
// The opacity of a grid line: half a px wide, it covers a whole one of the screen.
constexpr double gridAlpha = 0.25;
constexpr double overhang = 18;  // px that an axis reaches beyond the origin

// A number with one text field, below the time axis or left of a value axis.
struct CcisloX2Newton : stage::Item {
    CcisloX2Newton(const std::string& value, bool isLower) {
        add<Text>("cislo", value, TextFormat{.size = letterSize, .align = TextFormat::centre}).y =
            isLower ? 3 + letterSize : 3;
    }
};
struct CcisloY2Newton : stage::Item {
    explicit CcisloY2Newton(const std::string& value, bool isNarrow) {
        const double size = isNarrow && value.size() > 3 ? 13 : letterSize;
        Text& number =
            add<Text>("cislo", value, TextFormat{.size = size, .align = TextFormat::right});
        number.moveTo(-4, -size * 0.58);
        constexpr double toNextAxis = 20;  // px: narrow letters end before its ticks
        if (isNarrow) number.scaleX = std::min(1.0, toNextAxis / number.textSize().width);
    }
};

stage::Item& addZero(stage::Item& scene, const char* name) {
    stage::Item& item = scene.add(name);
    item.add<Text>("cislo", "0", TextFormat{.size = letterSize, .align = TextFormat::right});
    item.visible = false;
    return item;
}

// How a range is divided: by its leading digit, coarse or fine.
struct Division {
    double unit;  // 0.1, 1 or 10
    int units;    // the leading digit and one more
    bool hasCoarseNumbers, hasCoarseTicks;

    Division(double range, int threshold) {
        const double tenths = std::floor(10 * range);
        unit = tenths >= 100 ? 10 : tenths >= 10 ? 1 : 0.1;
        units = int(range / unit) + 1;
        hasCoarseNumbers = units - 1 > threshold;
        hasCoarseTicks = units > threshold;
    }
    // px between ticks, where a unit is `unitLength` px long.
    double tickStep(double unitLength) const { return unitLength / (hasCoarseTicks ? 10 : 50); }

    // Calls `write` with the place and the value of each number.
    template <class Write>
    void forEachNumber(double range, double length, const Write& write) const {
        const int parts = hasCoarseNumbers ? 1 : 5;
        for (int i = 1; i <= parts * units; ++i) {
            const double place = i * unit * length / (parts * range);
            if (place > length) break;
            write(place, stage::rounded(1000 * i * unit) / (1000 * parts));
        }
    }
};

std::string withDecimal(double value) {
    const std::string text = stage::text(value);
    return text.find('.') == text.npos ? text + ".0" : text;
}

// Half the length of a tick: every tenth is a major one, every fifth a middle one.
double halfTick(int j) { return j % 10 == 0 ? 5 : j % 5 == 0 ? 3.5 : 1.5; }

}  // namespace

Axes::Axes(stage::Item& scene, Point origin, int sirkaGrafu, int vyskaGrafu)
    : scene(scene),
      origin(origin),
      width(sirkaGrafu),
      height(vyskaGrafu),
      MCpaprsekGrafMaly(scene.add("MCpaprsekGrafMaly")),
      MCpaprsekGraf(scene.add("MCpaprsekGraf")),
      MCcislo0(addZero(scene, "MCcislo0")),
      MCcislo01(addZero(scene, "MCcislo01")),
      MCcislo02(addZero(scene, "MCcislo02")),
      MCcislo03(addZero(scene, "MCcislo03")) {
    MCpaprsekGrafMaly.moveTo(origin);
    MCpaprsekGraf.moveTo(origin);
}

void Axes::addNumber(std::vector<stage::Item*>& numbers, std::unique_ptr<stage::Item> item,
                     Point place) {
    const std::string name =
        (&numbers == &poleCiselX ? "cisloX" : "cisloY") + std::to_string(numbers.size() + 1);
    numbers.push_back(&scene.put(std::move(item), name));
    numbers.back()->moveTo(place);
}

void Axes::zrusCas() {
    for (stage::Item* item : poleCiselX) item->leave();
    poleCiselX.clear();
    MCpaprsekGraf.pen.clear();
    MCpaprsekGrafMaly.pen.clear();
    for (stage::Item* item : {&MCcislo0, &MCcislo01, &MCcislo02, &MCcislo03}) item->visible = false;
}

void Axes::zrusY() {
    for (stage::Item* item : poleCiselY) item->leave();
    poleCiselY.clear();
}

void Axes::nakresliCas(double casCelkem, int offset) {
    stage::Drawing &graf = MCpaprsekGraf.pen, &grafMaly = MCpaprsekGrafMaly.pen;
    graf.line(1).moveTo(-overhang, 0).lineTo(width, 0).moveTo(0, overhang).lineTo(0, -height);
    grafMaly.line(0.5, 0, gridAlpha);

    const struct {
        stage::Item& item;
        double x;
        Colour colour;
    } zeros[] = {{MCcislo0, 0, 0},
                 {MCcislo01, 0, barvaDraha},
                 {MCcislo02, posunGrafu / 2, barvaRychlost},
                 {MCcislo03, posunGrafu, barvaZrychleni}};
    for (const auto& [item, x, colour] : zeros) {
        item.visible = (&item == &MCcislo0) == (offset == 0);
        item.moveTo(origin + Point{x - 4, 2});
        item.colour = stage::ColourChange::tint(colour);
    }

    const int length = width - offset;  // of the whole time
    if (!(casCelkem > 0)) return;

    const Division division(casCelkem, 3);
    const double gap = division.unit * length / (casCelkem * (division.hasCoarseNumbers ? 1 : 5));
    // Close together they stand in two rows.
    const char* const widest = casCelkem < 10 ? "0.0" : "00.0";
    const bool isTight = gap < stage::measure(widest, {.size = letterSize}).width + 4;
    division.forEachNumber(casCelkem, length, [&](double x, double value) {
        addNumber(poleCiselX,
                  std::make_unique<CcisloX2Newton>(withDecimal(value),
                                                   isTight && poleCiselX.size() % 2 == 1),
                  origin + Point{offset + x, 2});
    });

    const double step = division.tickStep(division.unit * length / casCelkem);
    for (int j = 0; j * step + offset <= width; ++j) {
        const double x = j * step + offset, half = halfTick(j);
        graf.moveTo(x, -half).lineTo(x, j % 10 == 0 ? 4 : half);
        if (j % 10 == 0) grafMaly.moveTo(x, -8).lineTo(x, -height);
    }
}

void Axes::nakresliY(double range, int offset, Colour colour) {
    stage::Drawing &graf = MCpaprsekGraf.pen, &grafMaly = MCpaprsekGrafMaly.pen;
    graf.line(1, colour);
    grafMaly.line(0.5, colour, gridAlpha);
    if (colour) graf.moveTo(offset, overhang).lineTo(offset, -height);
    if (!(range > 0)) return;

    const Division division(range, 2);
    division.forEachNumber(range, height, [&](double y, double value) {
        const std::string text = division.unit > 1 ? stage::text(value) : withDecimal(value);
        addNumber(poleCiselY, std::make_unique<CcisloY2Newton>(text, colour != 0),
                  origin + Point{offset - 2.0, -y});
        poleCiselY.back()->colour = stage::ColourChange::tint(colour);
    });

    const double step = division.tickStep(division.unit * height / range);
    for (int j = 0; j * step <= height; ++j) {
        const double y = -j * step, half = halfTick(j);
        graf.moveTo(offset - (j % 10 == 0 ? 4 : half), y).lineTo(offset + half, y);
        if (j % 10 == 0 && !colour) grafMaly.moveTo(offset + 5, y).lineTo(width, y);
    }
}

void Axes::nakresliX() { MCpaprsekGraf.pen.line(1).moveTo(-overhang, 0).lineTo(width, 0); }

}  // namespace mech_newton2
