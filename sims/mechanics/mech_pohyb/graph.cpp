#include "sims/mechanics/mech_pohyb/graph.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/dashes.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_pohyb {

using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double overhang = 20;  // px that an axis is longer than its scale
constexpr int mostLabels = 10;   // on an axis; that of the time has them all
double letterSize(const Extent& extent) { return extent.isTiny ? 8.5 : 10; }  // px

void drawDashed(stage::Drawing& art, double dx, double dy) {
    kit::dashed(art, {}, {dx, dy}, {.width = 0.75, .colour = palette::softInk, .alpha = 0.8},
                {.dash = 4, .gap = 3});
}

}  // namespace

Graph::Graph(const Extent& extent)
    : extent(extent),
      osaX(add("osaX")),
      osaY(add("osaY")),
      MCpaprsekDilky(add("MCpaprsekDilky")),
      MCpaprsekGraf(add("MCpaprsekGraf")),
      osaCisloX(add("osaCisloX")),
      osaCisloY(add("osaCisloY")),
      MCcarkovanaX(add("MCcarkovanaX")),
      MCcarkovanaY(add("MCcarkovanaY")),
      MCbod(add("MCbod")) {
    kit::arrow(osaX.art, {0, 0}, {extent.width + overhang, 0}, 0, 1);
    kit::arrow(osaY.art, {0, 0}, {0, -extent.height - overhang}, 0, 1);
    const double size = letterSize(extent);
    const auto addLabel = [&](const std::string& name, TextFormat::Align align) {
        stage::Item& item = add(name);
        auto& text = item.add<stage::Text>(
            "cisloText", "", TextFormat{.size = size, .colour = palette::ink, .align = align});
        if (align == TextFormat::right) text.y = -size * 0.58;
        return Label{&item, &text};
    };
    for (int i = 0; i < mostLabels; ++i) {
        labelsX.push_back(addLabel("osaCisloX" + std::to_string(i), TextFormat::centre));
        labelsY.push_back(addLabel("osaCisloY" + std::to_string(i), TextFormat::right));
    }
    osaCisloX.art.add(stage::formula("t [(s)]", size + 1, palette::ink),
                      stage::at(extent.width + 4, -23));  // above the arrow
    osaCisloY.moveTo(8, -extent.height - overhang - 2);
    drawDashed(MCcarkovanaX.art, 0, extent.height);
    MCcarkovanaX.y = -extent.height;
    drawDashed(MCcarkovanaY.art, extent.width, 0);
    MCcarkovanaY.x = -2;
    MCbod.art.line(1, palette::card).fill(palette::ink).circle(0, 0, 3.2).endFill();
}

void Graph::setAxes(double timeRange, const char* quantity, const ValueAxis& axis) {
    osaCisloY.art.clear();
    osaCisloY.art.add(stage::formula(quantity, letterSize(extent) + 1, palette::ink));
    stage::Drawing& pen = MCpaprsekDilky.pen;
    pen.clear();
    const auto drawMarks = [&](int count, const Marks& marks, bool isUpright) {
        const double length = isUpright ? extent.height : extent.width;
        const double gap = length / (count * marks.parts);
        // No line is thinner than a pixel of the screen: the fine ones are paler, and so are close
        // ones, or they would run into a bar.
        pen.line(marks.width, 0, std::min({1.0, marks.width + 0.1, (gap - 1) / 6}));
        for (int i = 1; i <= count * marks.parts; ++i) {
            const double place = gap * i;
            if (isUpright)
                pen.moveTo(-marks.length, -place).lineTo(marks.length, -place);
            else
                pen.moveTo(place, -marks.length).lineTo(place, marks.length);
        }
    };
    const bool isTiny = extent.isTiny, isSmall = extent.width < 360;
    drawMarks(mostLabels, {10, 2, 0.3}, false);
    drawMarks(mostLabels, {2, 3, isSmall ? 0.5 : 0.6}, false);
    drawMarks(mostLabels, {1, isTiny ? 4.0 : 5.0, isTiny ? 0.6 : 1.0}, false);
    for (const Marks& marks : axis.marks) {
        if (marks.parts > 1) drawMarks(axis.labelCount, marks, true);
    }
    drawMarks(axis.labelCount, {1, isSmall ? 4.0 : 5.0, 0.5}, true);

    const int every = extent.height / axis.labelCount < 8 ? 2 : 1;  // px: closer labels would touch
    for (int i = 0; i < mostLabels; ++i) {
        labelsX[i].cisloText->setText(stage::text((i + 1) * timeRange / mostLabels));
        labelsX[i].item->moveTo((i + 1) * extent.width / mostLabels, 4);
        labelsY[i].item->visible = i < axis.labelCount && (i + 1) % every == 0;
        labelsY[i].cisloText->setText(stage::text((i + 1) * axis.step));
        labelsY[i].item->moveTo(isSmall ? -5 : -6, -(i + 1) * extent.height / axis.labelCount);
    }
}

void Graph::startTrace(double setting, stage::Colour colour, double width, double value) {
    moveCursors(0, value);
    const auto [place, isNew] = traces.try_emplace(setting);
    active = &place->second;
    if (isNew) {
        active->line = &MCpaprsekGraf.add("");
        active->line->pen.line(width, colour).moveTo(0, -value * extent.height);
    }
    MCpaprsekGraf.raise(*active->line);
}

void Graph::goOn(double cas, double value, double cursorTime, double cursorValue) {
    const stage::Point to{cas * extent.width, -value * extent.height};
    if (active && to.x > active->reach) {
        active->line->pen.lineTo(to);
        active->reach = to.x;
    }
    moveCursors(cursorTime, cursorValue);
}

void Graph::moveCursors(double cas, double value) {
    MCcarkovanaX.x = cas * extent.width;
    MCcarkovanaY.y = -value * extent.height;
    MCbod.moveTo(MCcarkovanaX.x, MCcarkovanaY.y);
}

void Graph::clear() {
    MCpaprsekGraf.removeAll();
    traces.clear();
    active = nullptr;
    moveCursors(0, 0);
}

}  // namespace mech_pohyb
