// A point that oscillates across and up and down at once draws a Lissajous figure:
// x = xm sin(2 pi f1 t), y = ym sin(2 pi f2 t + phi).
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/drop_down.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_lissajousovy_obrazce {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{560, 350, 12};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double amplituda = 124;                            // px: of both oscillations
constexpr Point centre{220, 170};                            // px: the figure's middle

// The frequency up and down for one across: both are back together after `denominator` periods
// across.
struct Ratio {
    int numerator, denominator;

    double value() const { return double(numerator) / denominator; }
    std::string label() const {
        return std::to_string(numerator) + " : " + std::to_string(denominator);
    }
};
constexpr std::array<Ratio, 8> ratios{
    {{1, 1}, {2, 1}, {3, 1}, {3, 2}, {4, 3}, {4, 5}, {5, 6}, {8, 9}}};
constexpr std::array<int, 5> phases{0, 45, 90, 135, 180};  // degrees
constexpr int atFirst = 4;                                 // chosen in both lists

struct Model {
    double frekvence1 = 0.2;        // Hz: f1, across
    Ratio ratio = ratios[atFirst];  // of f2 to f1
    double posun = stage::pi;       // rad: phi
    double cas = 0;                 // s since the figure was drawn

    double frekvence2() const { return ratio.value() * frekvence1; }       // Hz: f2
    double closesAfter() const { return ratio.denominator / frekvence1; }  // s: until it is closed
    Point pointAt(double t) const {
        return centre + Point{amplituda * std::sin(2 * stage::pi * frekvence1 * t),
                              amplituda * std::sin(2 * stage::pi * frekvence2() * t + posun)};
    }
};

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, purple = 0xFF00FF;

// --- Places, px

constexpr double mezera = 30;  // from the figure to its guide lines
constexpr double left = centre.x - amplituda, right = centre.x + amplituda;
constexpr double top = centre.y - amplituda, bottom = centre.y + amplituda;
constexpr double panelX = 384;  // of what stands beside the figure

class Lissajous : public stage::Module {
public:
    Lissajous();

private:
    void addGuides();
    void addPanel();
    void addPhases();
    void NastavF(int choice);  // another ratio
    void NastavP(int choice);  // another phase
    void nakresli();           // the whole figure anew
    void kresleni();
    void showProjections();

    Model model;

    Item& axes = add("axes");
    Item& MCkrivka = add("MCkrivka");  // the whole figure
    Item& MCcara1 = add("MCcara1");    // the guide lines, across and upright
    Item& MCcara2 = add("MCcara2");
    Item& MCkrivkaKreslit = add("MCkrivkaKreslit");  // what the point has drawn
    Item& projections = add("projections");          // from the dots to the point
    // The dots on the guide lines, 1 on the level one and 2 on the upright one, and the point.
    Item &MCkmit1 = add("MCkmit1"), &MCkmit2 = add("MCkmit2"), &MCkmit = add("MCkmit");
    std::array<Item*, phases.size()> phasePictures;
    stage::Text* textF2;
    kit::DropDown phaseList{*this,
                            {"MCposun", "MCposunLabel", "MCposunList"},
                            {panelX + 44, 152, 102, 32},
                            {.size = 18}};
    kit::DropDown ratioList{*this,
                            {"MCfrekvence", "MCfrekvenceLabel", "MCfrekvenceList"},
                            {panelX + 58, 20, 88, 32},
                            {.size = 18}};
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Lissajous::Lissajous() : Module(sceneSize) {
    kit::paper(*this);
    addGuides();
    addPanel();
    addPhases();
    nakresli();
    akceKresleni.start();
}

void Lissajous::addGuides() {
    kit::card(axes.art, {12, 6, 352, 338}, sizes.corner);
    const double y = top - mezera, x = left - mezera;
    MCcara1.art.line(1.5, blue).moveTo(left, y).lineTo(right, y).noLine();
    MCcara2.art.line(1.5, red).moveTo(x, top).lineTo(x, bottom).noLine();
    // x grows to the right, y downward.
    kit::axis(axes.art, {right, y}, {right + 15, y}, "x", 16, blue, 1.5);
    kit::arrow(axes.art, {x, bottom}, {x, bottom + 20}, red, 1.5);
    axes.art.add(stage::formula("y", 16, red), stage::at(x - 18, bottom + 4));

    kit::ball(MCkmit1.art, 0, 0, 8, 0x2F62E8);
    kit::ball(MCkmit2.art, 0, 0, 8, 0xE23B35);
    kit::ball(MCkmit.art, 0, 0, 9, 0xD63BD6);
    MCkmit1.moveTo(centre.x, y);
    MCkmit2.moveTo(x, centre.y);
    MCkmit.moveTo(centre);
}

void Lissajous::addPanel() {
    kit::card(art, {374, 6, 169, 338}, sizes.corner);
    art.add(stage::formula("f_2 : f_1", 18, palette::ink), stage::at(panelX, 25));
    art.add(stage::formula("phi", 18, palette::ink), stage::at(panelX, 157));
    const auto addReadout = [this](const char* name, const char* symbol, double y,
                                   stage::Colour colour) {
        return &kit::addValue(*this, name, symbol, "[Hz]", panelX, y,
                              {.size = 17, .colour = colour});
    };
    addReadout("textF1", "f_1", 66, blue)->setText(kit::desetiny2(model.frekvence1));
    textF2 = addReadout("textF2", "f_2", 94, red);
    textF2->setText(kit::fixed(2, model.frekvence2()));
    art.line(1, palette::rule);
    for (const double y : {134.0, 272.0}) art.moveTo(panelX, y).lineTo(533, y);
    art.noLine();
    art.add(stage::formula("x = x_m sin 2 pi f_1 t", 14, blue), stage::at(panelX, 284));
    art.add(stage::formula("y = y_m sin(2 pi f_2 t + phi)", 14, red), stage::at(panelX, 312));

    std::vector<stage::Choice> ratioRows, phaseRows;
    for (const Ratio& r : ratios) ratioRows.push_back({r.label()});
    for (const int phase : phases) phaseRows.push_back({std::to_string(phase) + "°"});
    ratioList.setRows(ratioRows, atFirst);
    phaseList.setRows(phaseRows, atFirst);
    for (kit::DropDown* list : {&ratioList, &phaseList}) list->setRowHeight(30);
    ratioList.onChosen = [this](int choice) { NastavF(choice); };
    phaseList.onChosen = [this](int choice) { NastavP(choice); };
}

// The phase as an angle.
void Lissajous::addPhases() {
    constexpr double r = 30;
    for (std::size_t i = 0; i < phases.size(); ++i) {
        phasePictures[i] = &add("MCfi" + std::to_string(i + 1));
        phasePictures[i]->moveTo(panelX + 74, 228);
        phasePictures[i]->visible = i == atFirst;
        stage::Drawing& picture = phasePictures[i]->art;
        picture.line(1, palette::rule).circle(0, 0, r).moveTo(-r - 8, 0).lineTo(r + 8, 0).noLine();
        if (phases[i] > 0) {
            picture.fill(red, 0.18).moveTo(0, 0).lineTo(r / 2, 0).arc(0, 0, r / 2, 0, -phases[i]);
            picture.lineTo(0, 0).endFill();
        }
        const double angle = stage::radians(-phases[i]);
        kit::arrow(picture, {0, 0}, {r * std::cos(angle), r * std::sin(angle)}, 0xE23B35, 2.5);
    }
}

void Lissajous::NastavF(int choice) {
    model.ratio = ratios[choice];
    textF2->setText(kit::fixed(2, model.frekvence2()));
    nakresli();
}

void Lissajous::NastavP(int choice) {
    for (int i = 0; i < int(phases.size()); ++i) phasePictures[i]->visible = i == choice;
    model.posun = stage::radians(phases[choice]);
    nakresli();
}

void Lissajous::nakresli() {
    MCkrivkaKreslit.pen.clear();
    MCkrivkaKreslit.pen.line(3, purple);
    MCkrivka.pen.clear();
    MCkrivka.pen.line(sizes.curve, 0xDDDDDD);
    constexpr int parts = 3600;
    MCkrivka.pen.moveTo(model.pointAt(0));
    for (int k = 1; k <= parts; ++k)
        MCkrivka.pen.lineTo(model.pointAt(model.closesAfter() * k / parts));
    model.cas = 0;
    showProjections();
}

void Lissajous::kresleni() {
    model.cas += prirustek;
    const Point p = model.pointAt(model.cas);
    MCkmit1.x = p.x;
    MCkmit2.y = p.y;
    MCkmit.moveTo(MCkmit1.x, MCkmit2.y);
    showProjections();

    // The trace begins a few steps later than the point; once it is closed, it stays.
    const double start = 4 * prirustek;
    stage::Drawing& trace = MCkrivkaKreslit.pen;
    if (model.cas <= start) {
        trace.moveTo(p);
    } else if (model.cas <= model.closesAfter() + start + prirustek) {
        constexpr int parts = 4;  // of a step, or the figure has corners
        for (int i = parts - 1; i >= 0; --i) {
            trace.lineTo(model.pointAt(model.cas - i * prirustek / parts));
        }
    }
}

void Lissajous::showProjections() {
    const stage::LineStyle upright{.width = 1, .colour = blue, .alpha = 0.5};
    const stage::LineStyle level{.width = 1, .colour = red, .alpha = 0.5};
    projections.pen.clear();
    kit::dashed(projections.pen, MCkmit1.place(), MCkmit.place(), upright, {.dash = 5, .gap = 4});
    kit::dashed(projections.pen, MCkmit2.place(), MCkmit.place(), level, {.dash = 5, .gap = 4});
}

const stage::Registration here = stage::simulation<Lissajous>("kv_lissajousovy_obrazce");

}  // namespace
}  // namespace kv_lissajousovy_obrazce
