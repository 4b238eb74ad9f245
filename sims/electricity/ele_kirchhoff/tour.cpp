#include "sims/electricity/ele_kirchhoff/tour.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/sizes.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double margin = 8, rowHeight = 46, buttonSize = 39;  // px

// --- Signs, around (0, 0)

void drawNode(Drawing& art) {
    art.fill(uzelBarva).roundRect(-14, -14, 28, 28, 5).endFill();
    art.line(3, palette::ink).moveTo(-14, 0).lineTo(14, 0).moveTo(0, 0).lineTo(0, 14).noLine();
    art.fill(palette::ink).circle(0, 0, 5).endFill();
}

void drawBranch(Drawing& art) {
    art.line({.width = 10, .colour = branchColour(2), .cap = stage::Cap::flat}).moveTo(-10, 0);
    art.lineTo(10, 0).line(3, palette::ink).moveTo(-14, 0).lineTo(14, 0).noLine();
    art.fill(palette::ink).circle(-12, 0, 4).circle(12, 0, 4).endFill();
}

// An arrow that runs round, with the clock or against it.
void drawAround(Drawing& art, bool withClock, Colour colour) {
    constexpr double r = 10.5, end = 205;  // px, degrees
    Drawing circle, tip;
    circle.line({.width = 3.5, .colour = colour, .cap = stage::Cap::flat}).arc(0, 0, r, -70, end);
    circle.noLine();
    kit::arrowHead(tip, colour, 0, 12);
    const double a = stage::radians(end), c = std::cos(a), s = std::sin(a);
    circle.add(tip, {-s, c, -c, -s, r * c - 8 * s, r * s + 8 * c});
    art.add(circle, {withClock ? 1.0 : -1.0, 0, 0, 1, 0, 0});
}

void drawLoop(Drawing& art) { drawAround(art, true, loopColour(0)); }

// There and back: a branch bends, so that one arrow would contradict those on the grid.
void drawTurn(Drawing& art, bool) {
    for (const double way : {1.0, -1.0})
        kit::arrow(art, {-13 * way, -7 * way}, {13 * way, -7 * way}, palette::accent, 3.5);
}

}  // namespace

Tour::Tour(stage::Item& scene, Grid& grid, const Places& places)
    : MCtlacitka(scene.add("MCtlacitka")),
      grid(grid),
      card(scene.add("counterCard")),
      MCuzly(scene, "MCuzly", {places.counters.x + margin, places.counters.y + margin},
             {.sign = drawNode}),
      MCvetve(scene, "MCvetve",
              {places.counters.x + margin, places.counters.y + margin + rowHeight},
              {.sign = drawBranch, .arrow = drawTurn, .hasEquation = false}),
      MCsmycky(scene, "MCsmycky",
               {places.counters.x + margin, places.counters.y + margin + 2 * rowHeight},
               {.sign = drawLoop,
                .arrow = [](Drawing& art,
                            bool direction) { drawAround(art, direction, palette::accent); }}),
      equationView(scene, places.equation) {
    kit::card(card.art, places.counters, kit::Sizes::of(scene).corner);
    MCtlacitka.moveTo(places.buttons);
    addButtons();
    MCuzly.onStep = [this](bool forward) { tlacitkoUzly(forward); };
    MCvetve.onStep = [this](bool forward) { tlacitkoVetve(forward); };
    MCsmycky.onStep = [this](bool forward) { tlacitkoSmycky(forward); };
    MCuzly.onToggle = [this] { tlacitkoUzlyVetve(); };
    MCsmycky.onToggle = [this] { tlacitkoSmyckyVetve(); };
    MCvetve.onTurn = [this] { tlacitkoVetveSmer(); };
    MCsmycky.onTurn = [this] { tlacitkoSmyckySmer(); };
}

// The buttons' signs are those that the counters show for all and for none.
void Tour::addButtons() {
    const struct {
        const char *name, *sign;
        int choice;
    } both[] = {{"bVyberVse", "☺", all}, {"bVyberNic", "0", none}};
    double x = 0;
    for (const auto& one : both) {
        auto& button = MCtlacitka.add<stage::Button>(one.name, one.sign, buttonSize, buttonSize);
        button.moveTo(x, 0);
        button.setFormat({.size = 26, .colour = palette::ink, .bold = true});
        button.onTap = [this, choice = one.choice](auto&) {
            card.visible ? showEverywhere(choice) : onChoice(choice == all);
        };
        x += buttonSize + 5;
    }
}

void Tour::start(const Analysis& found) {
    analysis = found;
    grid.showLabels(analysis);
    equationView.vycistiVypocty();
    showEverywhere(all);
}

void Tour::finish() {
    showNodes(none);
    showBranches(none);
    showLoops(none);
}

void Tour::showPanels(bool counters, bool equation) {
    card.visible = counters;
    for (Counter* counter : {&MCuzly, &MCvetve, &MCsmycky}) counter->panel.visible = counters;
    equationView.MCvypocty1.visible = showsDirections = equation;
    showDirections();
}

// --- What the grid shows

void Tour::showNodes(int choice) {
    for (int i = 0; i < int(analysis.poleUZLU.size()); ++i) {
        grid.ukazUzel(analysis.poleUZLU[i], choice == all || choice == i);
    }
}

void Tour::showBranches(int choice) {
    grid.hideBranches();
    for (int i = 0; i < int(analysis.poleVETVI.size()) && choice != none; ++i) {
        const bool isChosen = choice == all || choice == i;
        grid.obarviVetev(analysis, i, isChosen ? branchColour(i) : nevyraznaBarva);
    }
}

void Tour::showLoops(int choice) {
    grid.hideLoops();
    for (int i = 0; i < int(analysis.poleSMYCEK.size()) && choice != none; ++i) {
        const bool isChosen = choice == all || choice == i;
        grid.colourLoop(analysis, i, isChosen ? loopColour(i) : nevyraznaBarva);
    }
}

void Tour::showDirections() {
    MCvetve.hideDirection();
    MCsmycky.hideDirection();
    if (!showsDirections) return;
    if (MCvetve.showsOne()) {
        MCvetve.showDirection(analysis.poleVETVI[MCvetve.choice].smer);
    }
    if (MCsmycky.showsOne()) {
        MCsmycky.showDirection(analysis.poleSMYCEK[MCsmycky.choice].smer);
    }
}

// The branches that meet at the chosen node, and the law for their currents.
void Tour::ukazatVetveUzlu() {
    if (!MCuzly.showsOne()) return;
    MCvetve.choose(all);
    MCsmycky.choose(all);
    showLoops(none);
    const NodeEquation equation = nodeEquation(analysis, analysis.poleUZLU[MCuzly.choice]);
    grid.hideBranches();
    for (int i = 0; i < int(analysis.poleVETVI.size()); ++i) {
        const bool belongs =
            std::any_of(equation.begin(), equation.end(),
                        [i](const NodeCurrent& current) { return current.vetev == i; });
        grid.obarviVetev(analysis, i, belongs ? branchColour(i) : nevyraznaBarva);
    }
    equationView.show(equation);
}

// The branches of the chosen loop, and the law for the voltages along it.
void Tour::ukazatVetveSmycky() {
    if (!MCsmycky.showsOne()) return;
    MCvetve.choose(all);
    const CsmyckaKirchhoff& loop = analysis.poleSMYCEK[MCsmycky.choice];
    grid.hideBranches();
    for (const auto& section : loop.vetve) {
        grid.obarviVetev(analysis, section.vetev, branchColour(section.vetev));
    }
    equationView.show(loopEquation(grid.schema, analysis, loop));
}

// --- What the finger does

void Tour::tlacitkoUzly(bool forward) {
    equationView.vycistiVypocty();
    showLoops(none);
    showBranches(none);
    MCuzly.step(forward, int(analysis.poleUZLU.size()));
    showNodes(MCuzly.choice);
    MCuzly.showToggle(MCuzly.showsOne());
    if (MCuzly.showsEquation()) ukazatVetveUzlu();
}

void Tour::tlacitkoVetve(bool forward) {
    equationView.vycistiVypocty();
    showLoops(none);
    showNodes(none);
    MCvetve.step(forward, int(analysis.poleVETVI.size()));
    showBranches(MCvetve.choice);
    showDirections();
}

void Tour::tlacitkoSmycky(bool forward) {
    equationView.vycistiVypocty();
    showBranches(none);
    showNodes(none);
    MCsmycky.step(forward, int(analysis.poleSMYCEK.size()));
    showLoops(MCsmycky.choice);
    MCsmycky.showToggle(MCsmycky.showsOne());
    if (MCsmycky.showsEquation()) ukazatVetveSmycky();
    showDirections();
}

void Tour::tlacitkoUzlyVetve() {
    MCuzly.toggle();
    showNodes(MCuzly.choice);  // a step to a branch or a loop has hidden it
    if (MCuzly.showsEquation()) return ukazatVetveUzlu();
    showBranches(none);
    equationView.vycistiVypocty();
}

void Tour::tlacitkoSmyckyVetve() {
    MCsmycky.toggle();
    showLoops(MCsmycky.choice);
    if (MCsmycky.showsEquation()) return ukazatVetveSmycky();
    showBranches(none);
    equationView.vycistiVypocty();
}

void Tour::tlacitkoVetveSmer() {
    bool& direction = analysis.poleVETVI[MCvetve.choice].smer;
    direction = !direction;
    equationView.vycistiVypocty();
    showBranches(MCvetve.choice);
    showDirections();
}

void Tour::tlacitkoSmyckySmer() {
    bool& direction = analysis.poleSMYCEK[MCsmycky.choice].smer;
    direction = !direction;
    equationView.vycistiVypocty();
    showLoops(MCsmycky.choice);
    ukazatVetveSmycky();  // whatever its toggle says
    showDirections();
}

void Tour::showEverywhere(int choice) {
    for (Counter* counter : {&MCuzly, &MCvetve, &MCsmycky}) counter->choose(choice);
    showNodes(choice);
    showBranches(choice);
    showLoops(choice);
}

}  // namespace ele_kirchhoff
