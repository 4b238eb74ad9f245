// A simple pendulum with a small swing: T = 2 pi sqrt(l / g). Its weight pulls along the string
// with F_N = F_G cos theta, and back to the middle with F_T = F_G sin theta.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_kyvadlo {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{768, 480, 12};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double pomer = 100;                                // px a metre
constexpr double maxUhel = 12;                               // degrees: of the swing
constexpr double g = 10;                                     // m/s^2

struct Model {
    double delka = 100;  // px: l
    double cas = 0;      // s

    double perioda() const { return 2 * stage::pi * std::sqrt(delka / pomer / g); }  // s: T
    double amplituda() const { return delka * std::sin(stage::radians(maxUhel)); }   // px

    void step() { cas += prirustek; }
    double timeInPeriod() const { return std::fmod(cas, perioda()); }  // s

    // To the right, px. Velocity and acceleration are drawn as large as the displacement.
    double phase() const { return 2 * stage::pi * cas / perioda(); }
    double displacement() const { return amplituda() * std::sin(phase()); }
    double velocity() const { return amplituda() * std::cos(phase()); }
    double angle() const { return std::asin(displacement() / delka); }  // rad: theta
};

// --- Places, px

constexpr double benchY = 408;
constexpr Point pivot{134, 22};
constexpr double bobRadius = 9.5;
constexpr double weightLength = 144;  // of the weight's arrow
constexpr double rodX = 26;           // of the stand

constexpr stage::Rect graphCard{244, 14, 286, 382};
constexpr double graphX = 276, graphWidth = 240;  // where the curves begin, how far they are seen
constexpr double halfGraph = 54;                  // from a graph's middle to its end
constexpr double sinus_pomer = 40;                // a second in the graphs
constexpr double amplituda_pomer = 0.8;           // px of the graphs for one of the scene

constexpr stage::Colour colourG = 0x2367C9, colourN = 0x2E9E5B, colourT = 0xD64541;

struct Graph {
    const char *origin, *curve,  // the items' names
        *quantity;
    stage::Colour colour;
    double y;
};
constexpr std::array<Graph, 3> graphs{{{"MCgrafY", "MCcara1", "y", 0xFF8000, 78},
                                       {"MCgrafV", "MCcara2", "v", 0xFF00FF, 202},
                                       {"MCgrafA", "MCcara3", "a", 0xFF0000, 326}}};

// A force that acts on the bob: its shaft stretches, its head stands at the end.
struct Force {
    Item &shaft, &head, &label;
    double headLength;  // px

    void show(Point from, double length, double turn) {
        const double angle = stage::radians(turn);
        shaft.moveTo(from);
        shaft.setHeight(length);
        shaft.rotation = head.rotation = turn;
        head.setScale(std::min(1.0, length / headLength));  // it never reaches back beyond the bob
        head.moveTo(from.x - length * std::sin(angle), from.y + length * std::cos(angle));
    }
};

class Pendulum : public stage::Module {
public:
    Pendulum();

private:
    void addStand();
    void addGraphs();
    void drawTimeScale();
    void addReadouts();
    void drawComponents();  // how the weight is split, larger than in a small swing
    Force addForce(const std::string& symbol, stage::Colour);

    void nastaveni();
    void drawLength();
    void kresleni();
    void showForces();
    void showLabels();                       // the forces' names
    double curveY(std::size_t graph) const;  // px: of its newest point

    Model model;

    Item& MCzed = add("MCzed");  // the stand
    Item& lengthMark = add("lengthMark");
    Item& MClano = add("MClano");    // the string
    Item& MCkoule = add("MCkoule");  // the bob
    Force G = addForce("G", colourG), N = addForce("N", colourN), T = addForce("T", colourT);

    Item& axes = add("axes");
    std::vector<kit::TimeCurve> curves;
    stage::Text *textL, *textT, *textCAS;
    kit::Pair lengthPair{*this,
                         "1",
                         {.minimum = 20, .maximum = 230, .value = 100, .snap = 1},
                         {.x = 264, .y = 444, .width = 466, .symbol = "l", .unit = "[cm]"},
                         [this] { nastaveni(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Pendulum::Pendulum() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {56, benchY}, 96);
    addStand();
    addGraphs();
    addReadouts();
    kit::softGround(T.label, 0xF6F8FB);  // the plumb line passes behind it
    nastaveni();
}

void Pendulum::addStand() {
    MCzed.moveTo(pivot);
    stage::Drawing& art = MCzed.art;
    stage::Drawing stand;
    kit::stand(stand,
               {.rodX = rodX, .armY = 14, .armEndX = 150, .footEndX = 104, .benchY = benchY});
    art.add(stand, stage::at(-pivot.x, -pivot.y));
    kit::plate(art, {-4, -6, 8, 8}, 2, palette::brass);
    // What the graph shows above its axis lies on this side.
    const stage::Colour colourY = graphs[0].colour;
    kit::arrow(art, {-8, 6}, {-64, 6}, colourY, 1.75);
    art.add(stage::formula("y", sizes.label, colourY), stage::at(-77, -5));

    MClano.moveTo(pivot);
    MClano.art.line({.width = 1.75, .colour = 0x5C4A33, .scales = false});
    MClano.art.moveTo(0, 0).lineTo(0, 100).noLine();
    kit::ball(MCkoule.art, 0, 0, bobRadius, palette::brass);
}

Force Pendulum::addForce(const std::string& symbol, stage::Colour colour) {
    Item &shaft = add("MCkota" + symbol), &head = add("MCsipka" + symbol),
         &label = add("label" + symbol);
    // The weight is seen behind the part of it that covers it. A shaft ends in a point below its
    // head, whose tip so stays sharp.
    const double w = symbol == "G" ? 2.5 : 1.5, headLength = 12 + 2 * w;
    shaft.art.fill(colour);
    shaft.art
        .polygon(
            {{-w, 0}, {w, 0}, {w, 0.9 * weightLength}, {0, weightLength}, {-w, 0.9 * weightLength}})
        .endFill();
    kit::arrowHead(head.art, colour, 90, headLength);
    const double size = 1.15 * sizes.label;  // the index is read on a phone too
    const stage::Drawing name = stage::formula("F_" + symbol, size, colour);
    label.art.add(name, stage::at(-name.bounds().width / 2, -size * 0.6));
    return {shaft, head, label, headLength};
}

void Pendulum::addGraphs() {
    kit::card(axes.art, graphCard, sizes.corner);
    for (const Graph& graph : graphs) {
        add(graph.origin).moveTo(graphX, graph.y);
        axes.art.line(kit::thin, palette::rule);
        for (double x = graphX + sinus_pomer; x < graphX + graphWidth; x += sinus_pomer) {
            axes.art.moveTo(x, graph.y - halfGraph + 8).lineTo(x, graph.y + halfGraph - 8);
        }
        axes.art.noLine();
        kit::arrow(axes.art, {graphX, graph.y + halfGraph - 4}, {graphX, graph.y - halfGraph},
                   palette::softInk, 1.25);
        axes.art.add(stage::formula(graph.quantity, sizes.readout, graph.colour),
                     stage::at(graphX - 18, graph.y - halfGraph - 5));
        // The newest point stands at the axis of the quantity: time runs to the left.
        kit::axis(axes.art, {graphX + graphWidth, graph.y}, {graphX - 22, graph.y}, "t",
                  sizes.label);

        const stage::LineStyle style{.width = sizes.curve, .colour = graph.colour};
        const stage::Rect window{graphX, graph.y - halfGraph, graphWidth, 2 * halfGraph};
        curves.emplace_back(*this, graph.curve, style, window, sinus_pomer);
    }
    drawTimeScale();
}

// How long a second is in all graphs.
void Pendulum::drawTimeScale() {
    const double y = graphs.back().y + halfGraph + 2, from = graphX + 2 * sinus_pomer;
    kit::doubleArrow(axes.art, {from, y}, {from + sinus_pomer, y}, palette::softInk, 1);
    axes.art.add(stage::formula("1 [s]", sizes.label, palette::softInk),
                 stage::at(from + sinus_pomer + 6, y - 10));
}

void Pendulum::addReadouts() {
    constexpr double x = 560;
    kit::card(art, {542, 14, 203, 382}, sizes.corner);
    textL = &kit::addValue(*this, "textL", "l", "[m]", x, 24);
    textT = &kit::addValue(*this, "textT", "T", "[s]", x, 53);
    textCAS = &kit::addValue(*this, "textCAS", "t - N T", "[s]", x, 82);
    art.add(stage::formula("T = 2 pi sqrt{{l}/{g}}", 23, palette::accent), stage::at(x, 132));
    art.add(stage::formula("g = " + stage::text(g) + " [m.s^-2]", sizes.label, palette::softInk),
            stage::at(x, 181));
    art.line(1, palette::rule).moveTo(x, 208).lineTo(727, 208).noLine();
    drawComponents();
    kit::card(art, {244, 415, 501, 58}, sizes.corner);
}

void Pendulum::drawComponents() {
    constexpr Point top{608, 218};
    constexpr double stringLength = 82, force = 102, angle = 36;  // px, px, degrees
    const double theta = stage::radians(angle);
    const Point along{std::sin(theta), std::cos(theta)}, back{-along.y, along.x};
    const Point bob = top + along * stringLength, endG = bob + Point{0, force};
    const Point endN = bob + along * (force * along.y), endT = bob + back * (force * along.x);

    const stage::LineStyle guide{.width = 1, .colour = 0x8A97A5};
    kit::dashed(art, top, top + Point{0, stringLength}, guide, {.dash = 5, .gap = 4});
    for (const Point& end : {endN, endT}) kit::dashed(art, end, endG, guide, {.dash = 5, .gap = 4});
    art.line(1.75, 0x5C4A33).moveTo(top).lineTo(bob).noLine();
    art.line(1.25, palette::ink).arc(top.x, top.y, 46, 90 - angle, 90).noLine();
    kit::ball(art, bob.x, bob.y, 11, palette::brass);
    const struct {
        const char* symbol;
        Point end, label;  // the name's left upper corner, from the arrow's end
        stage::Colour colour;
    } forces[] = {{"F_G", endG, {-30, -16}, colourG},
                  {"F_N", endN, {4, -8}, colourN},
                  {"F_T", endT, {-28, -8}, colourT}};
    for (const auto& f : forces) {
        kit::arrow(art, bob, f.end, f.colour, 3.5);
        art.add(stage::formula(f.symbol, sizes.label, f.colour),
                stage::at(f.end.x + f.label.x, f.end.y + f.label.y));
    }
    art.add(stage::formula("theta", sizes.label, palette::ink), stage::at(top.x + 5, top.y + 22));
}

void Pendulum::nastaveni() {
    run.PAUZA = false;
    model = {.delka = lengthPair.value()};
    textL->setText(kit::desetiny2(stage::rounded(model.delka) / pomer));
    textT->setText(kit::fixed(1, model.perioda()));
    textCAS->setText("0.0");

    MClano.rotation = 0;
    MClano.setHeight(model.delka);
    MCkoule.moveTo(pivot.x, pivot.y + model.delka);
    drawLength();
    for (const Force* force : {&N, &T}) force->shaft.visible = force->head.visible = false;
    G.show(MCkoule.place(), weightLength, 0);
    showLabels();
    for (std::size_t i = 0; i < curves.size(); ++i) curves[i].begin(curveY(i));
}

// From the pivot to the middle of the bob at rest.
void Pendulum::drawLength() {
    constexpr double x = 48;  // px: between the stand and the swing
    const double top = pivot.y, bottom = pivot.y + model.delka, middle = (top + bottom) / 2;
    stage::Drawing& art = lengthMark.art;
    art.clear();
    // The plumb line ends at the bob: below it stands the weight's arrow.
    kit::dashed(art, pivot, {pivot.x, bottom}, {.width = 1, .colour = 0x8A97A5},
                {.dash = 7, .gap = 5});
    art.line(kit::thin, palette::softInk, 0.6);
    art.moveTo(x - 5, top).lineTo(x + 5, top).moveTo(x - 5, bottom).lineTo(pivot.x, bottom);
    art.noLine();
    const double headLength = std::min(kit::headLength, 0.4 * model.delka);
    for (const double end : {top, bottom}) {
        stage::Drawing head;
        kit::arrowHead(head, palette::ink, end == top ? -90 : 90, headLength);
        art.add(head, stage::at(x, end));
    }
    art.line(1.25, palette::ink)
        .moveTo(x, top + headLength)
        .lineTo(x, bottom - headLength)
        .noLine();
    art.add(stage::formula("l", sizes.readout, palette::ink),
            stage::at(x - 13, middle - 0.6 * sizes.readout));
}

void Pendulum::kresleni() {
    model.step();
    textCAS->setText(kit::desetiny1(stage::rounded(model.timeInPeriod(), 1)));

    const double theta = model.angle();
    MCkoule.moveTo(pivot.x + model.displacement(), pivot.y + model.delka * std::cos(theta));
    MClano.rotation = -stage::degrees(theta);
    showForces();
    for (std::size_t i = 0; i < curves.size(); ++i) curves[i].writeTo(model.cas, curveY(i));
}

void Pendulum::showForces() {
    constexpr double shortest = 3.6;  // px: a smaller arrowhead would be a dot
    const double theta = model.angle(), lengthT = weightLength * std::abs(std::sin(theta));
    N.shaft.visible = N.head.visible = T.shaft.visible = true;
    T.head.visible = lengthT >= shortest;
    G.show(MCkoule.place(), weightLength, 0);
    N.show(MCkoule.place(), weightLength * std::cos(theta), MClano.rotation);
    T.show(MCkoule.place(), lengthT, MClano.rotation + (theta > 0 ? 90 : 270));
    showLabels();
}

// Each name stands beside its arrowhead, G and N on opposite sides.
void Pendulum::showLabels() {
    const double side = model.angle() >= 0 ? 1 : -1;  // the first swing goes to the right
    G.label.moveTo(G.head.x - 18 * side, G.head.y - 6);
    N.label.moveTo(N.head.x + 16 * side, N.head.y - 6);
    T.label.moveTo(T.head.x - 16 * side, T.head.y + 2);
    for (const Force* force : {&N, &T}) force->label.visible = force->head.visible;
}

double Pendulum::curveY(std::size_t graph) const {
    const double values[] = {model.displacement(), model.velocity(), -model.displacement()};
    return graphs[graph].y + amplituda_pomer * values[graph];
}

const stage::Registration here = stage::simulation<Pendulum>("kv_kyvadlo");

}  // namespace
}  // namespace kv_kyvadlo
