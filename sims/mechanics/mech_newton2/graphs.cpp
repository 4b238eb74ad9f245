#include "sims/mechanics/mech_newton2/graphs.h"

#include <algorithm>

#include "common/art.h"
#include "common/readout.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mech_newton2 {

using stage::Point;
namespace palette = stage::palette;

namespace {

// The range of the speed axis in m/s, where the speed is constant; the range of the acceleration
// axis as a multiple of the acceleration.
constexpr double maxGraf = 1.2;
constexpr stage::Rect area{678, 138, 368, 510};  // px: the graph with its margins
constexpr Point origin{area.x + 20, area.y + area.height - 20};
constexpr int graphWidth = int(area.width) - 40, graphHeight = int(area.height) - 60;

constexpr struct {
    const char *symbol, *unit;
    stage::Colour colour;
} quantities[] = {
    {"s", "m", barvaDraha}, {"v", "m.s^-1", barvaRychlost}, {"a", "m.s^-2", barvaZrychleni}};

// View buttons: sliders for the panel, the symbols of what a graph shows.
void drawViewButton(stage::Drawing& art, int view, bool isChosen) {
    art.line(1, isChosen ? palette::accent : palette::rule)
        .fill(isChosen ? palette::card : palette::accentSoft);
    art.roundRect(0.5, 0.5, 71, 43, 9).endFill().noLine();
    if (view == 1) {
        for (int i = 0; i < 3; ++i) {
            const double y = 12 + 10 * i, x = i == 1 ? 44 : 28;
            art.line(2, palette::softInk)
                .moveTo(20, y)
                .lineTo(52, y)
                .line(1.5, palette::softInk)
                .fill(palette::card)
                .circle(x, y, 3.6)
                .endFill()
                .noLine();
        }
        return;
    }
    const int first = view == 5 ? 0 : view - 2, last = view == 5 ? 2 : first;
    for (int i = first; i <= last; ++i) {
        const double x = 36 + (view == 5 ? 18 * (i - 1) : 0), size = view == 5 ? 21 : 24;
        art.add(
            stage::formula(quantities[i].symbol, size, quantities[i].colour),
            stage::at(x - stage::formulaWidth(quantities[i].symbol, size) / 2, 22 - size * 0.62));
    }
}

void labelGraph(stage::Drawing& art, int view) {
    art.fill(0, 0).rect(0, -area.height, area.width, area.height).endFill();
    const double labelY = -area.height + 14;
    if (view < 5) {
        const auto& quantity = quantities[view - 2];
        art.add(stage::formula(std::string(quantity.symbol) + " [(" + quantity.unit + ")]", 16,
                               quantity.colour),
                stage::at(12, labelY));
    } else {
        for (int i = 0; i < 3; ++i)
            art.add(stage::formula(quantities[i].symbol, 16, quantities[i].colour),
                    stage::at(16.0 + 30 * i, labelY));
    }
    const double width = stage::formulaWidth("t [(s)]", 16), x = area.width - 24 - width;
    art.fill(palette::card).rect(x - 3, -47, width + 6, 21).endFill();
    art.add(stage::formula("t [(s)]", 16, palette::ink), stage::at(x, -47));
}

}  // namespace

Graphs::Graphs(stage::Item& scene, stage::Item& panel, const Model& model)
    : scene(scene),
      model(model),
      viewButtons([&] {
          std::array<stage::Button*, 5> buttons;
          for (int k = 1; k <= 5; ++k) {
              stage::Button& b = *(buttons[k - 1] = &scene.add<stage::Button>(
                                       "MCtlacitko" + std::to_string(k), "", 72, 44));
              b.moveTo(648 + 76 * (k - 1), 14);
              b.setLook([this, k](stage::Drawing& art, stage::ButtonState) {
                  drawViewButton(art, k, k == GRAF);
              });
          }
          return buttons;
      }()),
      views([&] {
          std::array<stage::Item*, 5> all{&panel};
          for (int k = 2; k <= 5; ++k) {
              all[k - 1] = &scene.add("MCgraf" + std::to_string(k));
              all[k - 1]->moveTo(area.x, area.bottom());
              all[k - 1]->visible = false;
              labelGraph(all[k - 1]->art, k);
          }
          return all;
      }()),
      axes(scene, origin, graphWidth, graphHeight),
      MCcaraX(scene.add("MCcaraX")),
      MCcaraY(scene.add("MCcaraY")),
      MCpaprsekGraf{&scene.add("MCpaprsekGraf1"), &scene.add("MCpaprsekGraf2"),
                    &scene.add("MCpaprsekGraf3")},
      points(scene.add("points")),
      MCdata(scene.add<stage::Film>("MCdata", 4, stage::Film::Draw{}, false)) {
    for (stage::Item* layer : MCpaprsekGraf) layer->moveTo(origin);
    points.moveTo(origin);
    points.finger = stage::Finger::through;
    MCcaraX.art.line(1, palette::softInk, 0.8).moveTo(0, 0).lineTo(0, -graphHeight - 10);
    MCcaraY.art.line(1, palette::softInk, 0.8).moveTo(0, 0).lineTo(graphWidth + 10, 0);
    MCcaraX.moveTo(origin + Point{0, 5});
    MCcaraY.moveTo(origin - Point{5, 0});

    // The time stands on every frame, below it what the view shows.
    MCdata.moveTo(664, 82);
    const auto addReadout = [&](const std::string& name, const char* symbol,
                                const std::string& unit, stage::Colour colour, double y) {
        stage::Text& text = kit::addValue(MCdata, name, symbol, "[" + unit + "]", 0, y,
                                          {.size = 17, .colour = colour});
        return Readout{&text, text.x};
    };
    dataCas = addReadout("dataCas", "t", "s", palette::ink, 0);
    constexpr const char* names[] = {"dataDraha", "dataRychlost", "dataZrychleni"};
    for (int i = 0; i < 3; ++i)
        data[i] = addReadout(names[i], quantities[i].symbol, quantities[i].unit,
                             quantities[i].colour, 30);
    for (int i = 0; i < 3; ++i) {
        MCdata.hold(*data[i].text, i + 1, i + 1);
        MCdata.hold(*data[i].text, 4, 4);
    }
    MCdata.pose([this](int frame) {
        constexpr double sideBySide[] = {0, 118, 258};  // px
        for (int i = 0; i < 3; ++i)
            data[i].text->x = data[i].offset + (frame == 4 ? sideBySide[i] : 0);
    });

    for (int k = 1; k <= 5; ++k) viewButtons[k - 1]->onTap = [this, k](auto&) { prepniGraf(k); };
    showCursor(false);
    prepniGraf(1);
}

std::vector<Graphs::Axis> Graphs::valueAxes() const {
    if (GRAF == 1) return {};
    if (GRAF < 5) return {{Quantity(GRAF - 2), 0, 0}};
    return {{Quantity::distance, 0, barvaDraha},
            {Quantity::speed, posunGrafu / 2, barvaRychlost},
            {Quantity::acceleration, posunGrafu, barvaZrychleni}};
}

double Graphs::range(Quantity quantity) const {
    const bool isUniform = model.ZRYCHLENI == 0;
    switch (quantity) {
        case Quantity::distance:
            return 1;
        case Quantity::speed:
            return isUniform ? maxGraf : model.rychlostCelkem;
        default:
            return isUniform ? 1 : maxGraf * model.ZRYCHLENI;
    }
}

double Graphs::secondsPerPx() const { return model.casCelkem / (graphWidth - offset()); }

Point Graphs::pointOf(Quantity quantity, double cas) const {
    return {offset() + cas / secondsPerPx(),
            -model.valueOf(quantity, cas) * graphHeight / range(quantity)};
}

void Graphs::prepniGraf(int view) {
    const int before = GRAF;
    GRAF = view;
    for (const int k : {before, GRAF}) {
        const bool isChosen = k == GRAF;
        stage::Button& button = *viewButtons[k - 1];
        button.enabled = !isChosen;  // no taps, no hand
        button.redraw();
        views[k - 1]->visible = isChosen;
    }
    drawView();
}

void Graphs::drawView() {
    axes.zrusCas();
    axes.zrusY();
    clearCurves();
    showCursor(GRAF > 1 && model.canMove());
    if (GRAF == 1) return;

    axes.nakresliCas(model.casCelkem, offset());
    for (const Axis& axis : valueAxes()) axes.nakresliY(range(axis.quantity), axis.x, axis.colour);
    if (GRAF == 5) axes.nakresliX();
    nakresliGraf();
    MCdata.goTo(GRAF - 1);
}

void Graphs::refresh() {
    if (GRAF > 1) drawView();
}

void Graphs::showCursor(bool on) {
    MCcaraX.visible = MCcaraY.visible = MCdata.visible = points.visible = on;
}

void Graphs::showPoints(double cas) {
    points.pen.clear();
    if (cas > model.cas + secondsPerPx() / 2) return;  // the curves don't reach it yet
    points.pen.line(1, palette::card);
    for (const Axis& axis : valueAxes()) {
        const Point p = pointOf(axis.quantity, cas);
        points.pen.fill(quantities[int(axis.quantity)].colour).circle(p.x, p.y, 5).endFill();
    }
}

void Graphs::clearCurves() {
    for (stage::Item* layer : MCpaprsekGraf) layer->pen.clear();
}

// The curves from time 0 to now, a point for each px of the time axis.
void Graphs::nakresliGraf() {
    if (!model.canMove()) return;
    const double perPx = secondsPerPx();
    const int pointCount = int(stage::rounded(model.cas / perPx));
    const std::vector<Axis> curves = valueAxes();
    for (std::size_t k = 0; k < curves.size(); ++k) {
        stage::Drawing& pen = MCpaprsekGraf[k]->pen;
        pen.line(1, quantities[int(curves[k].quantity)].colour);
        for (int i = 0; i <= pointCount; ++i) {
            const Point p = pointOf(curves[k].quantity, i * perPx);
            i == 0 ? pen.moveTo(p) : pen.lineTo(p);
        }
    }
}

void Graphs::kresliGraf() {
    if (GRAF == 1) return;
    const std::vector<Axis> curves = valueAxes();
    for (std::size_t i = 0; i < curves.size(); ++i) {
        stage::Drawing& pen = MCpaprsekGraf[i]->pen;
        pen.line(1, quantities[int(curves[i].quantity)].colour);
        const Point p = pointOf(curves[i].quantity, model.cas);
        model.cas == 0 ? pen.moveTo(p) : pen.lineTo(p);
    }
    const Point tip = origin + pointOf(curves[0].quantity, model.cas);
    MCcaraX.x = tip.x;
    MCcaraY.y = tip.y;
    showPoints(model.cas);
    MCdata.alpha = 0;  // it reads the finger's place, not the cart's
}

void Graphs::moveCursor() {
    if (!MCdata.visible) return;
    MCdata.alpha = 1;
    const Point finger = scene.fromScreen(stage::Stage::now().finger());
    if (finger.x > origin.x && finger.x <= origin.x + graphWidth) MCcaraX.x = finger.x;
    if (GRAF == 5 && finger.y >= origin.y - graphHeight && finger.y < origin.y)
        MCcaraY.y = finger.y;

    const double fromZero = std::max(MCcaraX.x - origin.x - offset(), 0.0);  // px
    const double cas = fromZero * secondsPerPx();
    const auto write = [](const Readout& readout, double value) {
        readout.text->setText(stage::text(stage::rounded(value, 2)));
    };
    write(dataCas, cas);
    showPoints(cas);
    for (const Axis& axis : valueAxes()) {
        write(data[int(axis.quantity)], model.valueOf(axis.quantity, cas));
        if (GRAF < 5) MCcaraY.y = origin.y + pointOf(axis.quantity, cas).y;
    }
}

}  // namespace mech_newton2
