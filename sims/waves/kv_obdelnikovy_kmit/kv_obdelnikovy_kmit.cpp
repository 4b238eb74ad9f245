// A square wave put together from its odd harmonics:
// y = 4 / pi (sin x + 1/3 sin 3x + 1/5 sin 5x + ...).
#include <cmath>
#include <functional>
#include <vector>

#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/sizes.h"
#include "sims/waves/kv_obdelnikovy_kmit/equation.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace kv_obdelnikovy_kmit {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{680, 420};
constexpr kit::Sizes sizes{sceneSize};

// The k-th term, whose frequency is that of the wave 2 k - 1 times.
double harmonic(int k, double x) {
    const int m = 2 * k - 1;
    return 4 / stage::pi * std::sin(m * x) / m;
}

// --- Places, px

constexpr Point O{44, 214};        // the graph's origin
constexpr double amplituda = 100;  // of the wave
constexpr double period = 480;
constexpr double axisReach = 140;  // of the upright axis, to either side
constexpr double columnX = 556;    // of the buttons
constexpr double columnWidth = 94;
constexpr double buttonHeight = 40;

constexpr stage::Colour areaColour = 0xE6EEF9;  // between the wave and its axis

class SquareWave : public stage::Module {
public:
    SquareWave();

private:
    void addGraph();
    void addButtons();
    void obdelnik();    // draws the wave
    void sinus(int n);  // draws its first terms and their sum
    void drawCurve(double width, stage::Colour, const std::function<double(int)>& f);

    Item& MCgraf = add("MCgraf");
    Equation equation{*this, {18, 34}, 16};
    Item& panel = add("panel");
    // Any number of terms.
    stage::Stepper& tlacitko10 = add<stage::Stepper>("tlacitko10", columnWidth, 38);
    Item& choiceFrame = add("choiceFrame");  // around the button that was chosen
    Item& MCcara0 = add("MCcara0");          // the square wave
    Item& MCcara1 = add("MCcara1");          // its harmonics and their sum
};

SquareWave::SquareWave() : Module(sceneSize) {
    kit::paper(*this);
    addGraph();
    addButtons();
    obdelnik();
    kit::addPointingHand(*this, get<stage::Button>("tlacitko2").place() + Point{2, 20}, 90);
}

void SquareWave::addGraph() {
    kit::card(art, {8, 6, 532, 406}, sizes.corner);
    MCgraf.moveTo(O);
    stage::Drawing& axes = MCgraf.art;
    axes.fill(areaColour).rect(0, -amplituda, period / 2, amplituda).endFill();
    axes.fill(areaColour).rect(period / 2, 0, period / 2, amplituda).endFill();
    axes.line(kit::thin, palette::rule);
    for (int i = 1; i <= 4; ++i) {
        axes.moveTo(i * period / 4, -axisReach).lineTo(i * period / 4, axisReach);
    }
    for (const double y : {-amplituda, amplituda}) axes.moveTo(0, y).lineTo(period, y);
    axes.noLine();
    kit::axis(axes, {0, axisReach}, {0, -axisReach - 16}, "y", 16);
    kit::axis(axes, {0, 0}, {period + 13, 0}, "x", 16);
    const struct {
        const char* number;
        Point middle;
    } numbers[] = {{"1", {-13, -amplituda}},
                   {"0", {-13, 0}},
                   {"-1", {-16, amplituda}},
                   {"pi", {period / 2, axisReach + 14}},
                   {"2 pi", {period, axisReach + 14}}};
    for (const auto& n : numbers) {
        const double width = stage::formulaWidth(n.number, 15);
        axes.add(stage::formula(n.number, 15, palette::softInk),
                 stage::at(n.middle.x - width / 2, n.middle.y - 9));
    }
}

void SquareWave::addButtons() {
    kit::card(panel.art, {columnX - 8, 68, columnWidth + 16, 344}, sizes.corner);
    panel.art.add(stage::formula("n", 22, palette::ink),
                  stage::at(columnX + columnWidth / 2 - 6, 72));
    for (int n = 1; n <= Equation::termCount; ++n) {
        const std::string number = std::to_string(n);
        auto& button = add<stage::Button>("tlacitko" + number, number, columnWidth, buttonHeight);
        button.setFormat({.size = 18});
        button.moveTo(columnX, 104 + 50 * (n - 1));
        button.onTap = [this, n, &button](auto&) {
            sinus(n);
            choiceFrame.moveTo(button.place());
            choiceFrame.visible = true;
        };
    }
    choiceFrame.art.line(2.5, palette::accent);
    choiceFrame.art.roundRect(0, 0, columnWidth, buttonHeight, 8).noLine();
    choiceFrame.finger = stage::Finger::through;
    choiceFrame.visible = false;
    tlacitko10.moveTo(columnX, 364);
    tlacitko10.setFormat({.size = 18});
    tlacitko10.setRange(1, 50, 1, 5);  // "+" leads to six, for which there is no button
    tlacitko10.onChange = [this](double n) {
        sinus(int(n));
        choiceFrame.visible = false;
    };
    raise(choiceFrame);
}

void SquareWave::obdelnik() {
    MCcara0.moveTo(O);
    MCcara1.moveTo(O);
    MCcara0.pen.line(1.5, 0);
    MCcara0.pen.polyline({{0, 0},
                          {0, -amplituda},
                          {period / 2, -amplituda},
                          {period / 2, amplituda},
                          {period, amplituda},
                          {period, 0}});
}

constexpr double dx = 0.01;  // rad: from one point of a curve to the next

void SquareWave::drawCurve(double width, stage::Colour colour,
                           const std::function<double(int)>& f) {
    stage::Drawing& pen = MCcara1.pen;
    pen.line(width, colour).moveTo(0, 0);
    for (int i = 0; i * dx <= 2 * stage::pi; ++i) {
        pen.lineTo(i * dx * period / (2 * stage::pi), -amplituda * f(i));
    }
    pen.lineTo(period, 0);
}

void SquareWave::sinus(int n) {
    MCcara1.pen.clear();
    std::vector<double> sum(std::size_t(2 * stage::pi / dx) + 1);
    for (int k = 1; k <= n; ++k) {
        drawCurve(1.5, termColour(k), [&sum, k](int i) {
            const double y = harmonic(k, i * dx);
            sum[i] += y;
            return y;
        });
    }
    if (n >= 2) drawCurve(2.5, 0, [&sum](int i) { return sum[i]; });
    equation.show(n);
}

const stage::Registration here = stage::simulation<SquareWave>("kv_obdelnikovy_kmit");

}  // namespace
}  // namespace kv_obdelnikovy_kmit
