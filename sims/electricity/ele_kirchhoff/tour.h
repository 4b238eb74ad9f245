// Goes through the nodes, branches and loops of a circuit: shows each on the grid, in its colour,
// and its equation.
#pragma once

#include "sims/electricity/ele_kirchhoff/counter.h"
#include "sims/electricity/ele_kirchhoff/equation_view.h"
#include "sims/electricity/ele_kirchhoff/grid.h"

namespace ele_kirchhoff {

class Tour {
public:
    struct Places {
        stage::Rect counters, equation;
        stage::Point buttons;  // that show all, or nothing
    };
    Tour(stage::Item& scene, Grid&, const Places&);

    Analysis analysis;

    void start(const Analysis&);  // everything is shown
    void finish();
    // `equation`: that of what is chosen, and the buttons that turn it.
    void showPanels(bool counters, bool equation);

    stage::Item& MCtlacitka;                  // the buttons that show all, or nothing
    std::function<void(bool show)> onChoice;  // one was tapped while no counters are seen

private:
    void addButtons();
    void tlacitkoUzly(bool forward);    // to the next node, or to the one before
    void tlacitkoVetve(bool forward);   // the same of branches
    void tlacitkoSmycky(bool forward);  // the same of loops
    void tlacitkoUzlyVetve();           // the chosen node: with its branches, or alone
    void tlacitkoSmyckyVetve();         // the chosen loop: with its branches, or alone
    void tlacitkoVetveSmer();           // turns the chosen branch
    void tlacitkoSmyckySmer();          // turns the chosen loop
    void showEverywhere(int choice);

    void showNodes(int choice);
    void showBranches(int choice);
    void showLoops(int choice);
    void showDirections();
    void ukazatVetveUzlu();    // the branches of the chosen node, and its equation
    void ukazatVetveSmycky();  // those of the chosen loop, and its equation

    Grid& grid;
    stage::Item& card;
    Counter MCuzly, MCvetve, MCsmycky;  // of nodes, of branches, of loops
    EquationView equationView;
    bool showsDirections = false;  // the buttons that turn what is chosen
};

}  // namespace ele_kirchhoff
