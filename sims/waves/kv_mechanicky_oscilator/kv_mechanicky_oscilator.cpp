// A weight on a spring: T = 2 pi sqrt(m / k). Its energy goes to and fro between the spring and the
// motion, and their sum stays.
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_mechanicky_oscilator {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{736, 460};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s

struct Model {
    double hmotnost = 100;  // kg: m
    int tuhost = 200;       // N/m: k
    double cas = 0;         // s

    double perioda() const { return 2 * stage::pi * std::sqrt(hmotnost / tuhost); }  // s: T
    double amplituda() const { return 31 + 0.38 * hmotnost; }                        // px: A
    // px: y of the weight at rest. A heavy one hangs lower, but all rise to the same height.
    double r_poloha() const { return 100 + amplituda(); }

    void step() { cas += prirustek; }
    // s: what the clock shows.
    double timeInPeriod() const { return cas - std::floor(cas / perioda()) * perioda(); }

    // Downward, px. The velocity is drawn as large as the displacement.
    double phase() const { return 2 * stage::pi * cas / perioda(); }
    double displacement() const { return amplituda() * std::sin(phase()); }
    double velocity() const { return amplituda() * std::cos(phase()); }

    double energy() const { return hmotnost * amplituda() * amplituda() / 2; }
    double kineticEnergy() const { return hmotnost * velocity() * velocity() / 2; }
    double potentialEnergy() const { return energy() - kineticEnergy(); }
};

// --- Places, px

constexpr double benchY = 336;
constexpr Point hook{100, 20};  // where the spring hangs
constexpr double rodX = 24;     // of the stand
constexpr double rulerX = 158;

constexpr stage::Rect graphCard{204, 10, 354, 320};
constexpr Point motionGraph{239, 88}, energyGraph{239, 322};  // where the curves begin
constexpr double graphWidth = 308;                            // how far they are seen
constexpr double motionReach = 74, energyReach = 150;         // of the upright axes
constexpr double sinus_pomer = 40;                            // a second in the graphs
constexpr double amplituda_pomer = 0.8;       // px of the graph for one of the scene
constexpr double amplituda_pomer2 = 0.00025;  // px for one unit of energy

struct Curve {
    const char* name;
    stage::Colour colour;
    Point origin;
};
constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000;
constexpr std::array<Curve, 4> curves{{{"MCcara1", blue, motionGraph},
                                       {"MCcara2", red, motionGraph},
                                       {"MCcara11", blue, energyGraph},
                                       {"MCcara22", red, energyGraph}}};

class Oscillator : public stage::Module {
public:
    Oscillator();

private:
    void addStand();
    void addGraphs();
    void addReadouts();

    void nastaveni();
    void kresleni();
    void showModel();
    double curveY(std::size_t curve) const;  // px: of its newest point

    Model model;

    Item& MCzed = add("MCzed");        // the stand
    Item& MCpoloha = add("MCpoloha");  // where the weight rests
    // The stiffest spring is pale: a dark edge sets it off from the wall.
    kit::Spring& springEdge =
        add<kit::Spring>("", kit::Spring::Shape{.width = 32, .turns = 10, .wire = 3.2});
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 32, .turns = 10, .wire = 2.2});
    Item& MCzavazi = add("MCzavazi");  // the weight
    Item& MCsipka = add("MCsipka");    // points from it at the ruler
    double pomer_hmotnost = 0;         // the weight's height for its width

    Item& axes = add("axes");
    std::vector<kit::TimeCurve> traces;
    stage::Text *textM, *textK, *textT, *textCAS;
    Item& controlsCard = add("controlsCard");
    kit::Pair massPair{
        *this,
        "1",
        {.minimum = 30, .maximum = 150, .value = 100, .snap = 1},
        {.x = 222, .y = 372, .width = 478, .symbol = "m", .unit = "[kg]", .stepper = 130},
        [this] { nastaveni(); }};
    kit::Pair stiffnessPair{*this,
                            "2",
                            {.minimum = 10, .maximum = 500, .value = 200, .snap = 1},
                            {.x = 222, .y = 423, .width = 478, .symbol = "k", .unit = "[N.m^-1]"},
                            [this] { nastaveni(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Oscillator::Oscillator() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {93, benchY}, 176);
    addStand();
    addGraphs();
    addReadouts();
    kit::lineUp({&massPair, &stiffnessPair});
    nastaveni();
}

void Oscillator::addStand() {
    stage::Drawing& art = MCzed.art;
    kit::stand(art, {.rodX = rodX, .armY = 15, .armEndX = 170, .footEndX = 180, .benchY = benchY});
    stage::Drawing lyingRuler;
    kit::ruler(lyingRuler, benchY - 9 - hook.y, 18, 50, 5);
    art.add(lyingRuler, {0, 1, 1, 0, rulerX, hook.y});

    // At rest the weight hangs here.
    kit::dashed(MCpoloha.art, {rodX + 6, 0}, {rulerX, 0},
                {.width = 1.25, .colour = palette::softInk}, {.dash = 7, .gap = 5});

    MCpruzina.moveTo(hook);
    springEdge.moveTo(hook);
    springEdge.colour = stage::ColourChange::tint(palette::ink);
    MCzavazi.x = hook.x;
    kit::brassBlock(MCzavazi.art, {-28, -21, 56, 42}, 5);
    pomer_hmotnost = MCzavazi.height() / MCzavazi.width();
    MCsipka.x = rulerX;
    MCsipka.art.line(kit::thin, 0x7A1F1B).fill(palette::force);
    MCsipka.art.polygon({{0, 0}, {-16, -6}, {-16, 6}}).endFill();
}

void Oscillator::addGraphs() {
    kit::card(axes.art, graphCard, sizes.corner);
    const struct {
        const char* name;
        Point origin;
        double up, down;             // px: of its upright axis
        const char *first, *second;  // quantities
    } graphs[] = {{"MCgrafYV", motionGraph, motionReach, motionReach, "y", "v"},
                  {"MCgrafE", energyGraph, energyReach, 0, "E_p", "E_k"}};
    for (const auto& g : graphs) {
        const Point p = g.origin;
        add(g.name).moveTo(p);
        axes.art.line(kit::thin, palette::rule);
        for (double x = p.x + sinus_pomer; x <= p.x + graphWidth; x += sinus_pomer) {
            axes.art.moveTo(x, p.y - g.up + 6).lineTo(x, p.y + g.down);
        }
        axes.art.noLine();
        kit::arrow(axes.art, {p.x, p.y + g.down}, {p.x, p.y - g.up}, palette::softInk, 1.25);
        const double size = sizes.readout * 0.9;
        for (const bool isFirst : {true, false}) {
            const char* symbol = isFirst ? g.first : g.second;
            axes.art.add(stage::formula(symbol, size, isFirst ? blue : red),
                         stage::at(p.x - 8 - stage::formulaWidth(symbol, size),
                                   p.y - g.up + (isFirst ? -3 : 19)));
        }
        // The newest points stand at the upright axis: time runs to the left.
        kit::arrow(axes.art, {p.x + graphWidth, p.y}, {p.x - 24, p.y}, palette::softInk, 1.25);
        axes.art.add(stage::formula("t", sizes.label, palette::softInk),
                     stage::at(p.x - 24, p.y - 24));
    }

    for (const Curve& curve : curves) {
        const stage::LineStyle style{.width = sizes.curve, .colour = curve.colour};
        const stage::Rect window{curve.origin.x, graphCard.y, graphWidth, graphCard.height};
        traces.emplace_back(*this, curve.name, style, window, sinus_pomer);
    }

    // How long a second is in both graphs: between them, clear of the highest curves.
    const double from = motionGraph.x + 2 * sinus_pomer, y = 168;
    kit::doubleArrow(axes.art, {from, y}, {from + sinus_pomer, y}, palette::softInk, 1);
    axes.art.add(stage::formula("1 [s]", sizes.label, palette::softInk),
                 stage::at(from + sinus_pomer + 6, y - 9));
}

void Oscillator::addReadouts() {
    constexpr double x = 580;
    kit::card(art, {568, 10, 146, 320}, sizes.corner);
    kit::card(controlsCard.art, {204, 345, 510, 106}, sizes.corner);
    const kit::ReadoutStyle style{.size = sizes.readout * 0.9};
    textM = &kit::addValue(*this, "textM", "m", "[kg]", x, 22, style);
    textK = &kit::addValue(*this, "textK", "k", "[N.m^-1]", x, 51, style);
    textT = &kit::addValue(*this, "textT", "T", "[s]", x, 80, style);
    textCAS = &kit::addValue(*this, "textCAS", "t - N T", "[s]", x, 109, style);
    art.line(1, palette::rule).moveTo(x, 144).lineTo(702, 144).noLine();
    art.add(stage::formula("T = 2 pi sqrt{{m}/{k}}", style.size, palette::ink), stage::at(x, 169));
    art.add(stage::formula("E = E_p + E_k", style.size, palette::ink), stage::at(x, 227));
    art.add(stage::formula("E_k = {1}/{2} m v^2", style.size, red), stage::at(x, 282));
}

void Oscillator::nastaveni() {
    run.PAUZA = false;
    model = {.hmotnost = massPair.value(), .tuhost = int(stiffnessPair.value())};
    const double m = model.hmotnost, width = 0.33333 * m + 20;
    MCzavazi.setSize(width, pomer_hmotnost * width);
    MCpoloha.y = model.r_poloha();
    // A stiffer spring is lighter.
    const double brightness = stage::rounded(stage::onLine(model.tuhost, {10, 0}, {500, 80}));
    MCpruzina.colour = stage::ColourChange::tint(kit::HSB2RGB(0, 0, brightness));
    showModel();

    textM->setText(stage::text(stage::rounded(m)));
    textK->setText(std::to_string(model.tuhost));
    textT->setText(kit::fixed(1, model.perioda()));
    for (std::size_t i = 0; i < traces.size(); ++i) traces[i].begin(curveY(i));
}

void Oscillator::kresleni() {
    model.step();
    showModel();
    for (std::size_t i = 0; i < traces.size(); ++i) traces[i].writeTo(model.cas, curveY(i));
}

void Oscillator::showModel() {
    textCAS->setText(kit::desetiny1(stage::rounded(model.timeInPeriod(), 1)));
    MCzavazi.y = MCsipka.y = model.r_poloha() + model.displacement();
    for (kit::Spring* spring : {&springEdge, &MCpruzina}) spring->setHeight(MCzavazi.y - hook.y);
}

double Oscillator::curveY(std::size_t curve) const {
    const double heights[] = {
        amplituda_pomer * model.displacement(), amplituda_pomer * model.velocity(),
        -amplituda_pomer2 * model.potentialEnergy(), -amplituda_pomer2 * model.kineticEnergy()};
    return curves[curve].origin.y + heights[curve];
}

const stage::Registration here = stage::simulation<Oscillator>("kv_mechanicky_oscilator");

}  // namespace
}  // namespace kv_mechanicky_oscilator
