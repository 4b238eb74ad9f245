// Goes through the nodes, branches and loops of a circuit: shows each on the grid, in its colour,
// and its equation.
#pragma once

#include "sims/electricity/ele_kirchhoff/board.h"
#include "sims/electricity/ele_kirchhoff/counter.h"
#include "sims/electricity/ele_kirchhoff/equation_view.h"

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
    // Directions are turned only before the equations are written.
    void showPanels(bool counters, bool directions);

    stage::Item& MCtlacitka;
    std::function<void(bool show)> onChoice;  // those buttons, where the counters are not seen

private:
    void addButtons();
    // Of nodes, branches, loops: the next one or the one before; with its branches, or alone;
    // turned.
    void tlacitkoUzly(bool forward);
    void tlacitkoVetve(bool forward);
    void tlacitkoSmycky(bool forward);
    void tlacitkoUzlyVetve();
    void tlacitkoSmyckyVetve();
    void tlacitkoVetveSmer();
    void tlacitkoSmyckySmer();
    void showEverywhere(int choice);

    void showNodes(int choice);
    void showBranches(int choice);
    void showLoops(int choice);
    void showDirections();
    void ukazatVetveUzlu();    // and its equation
    void ukazatVetveSmycky();  // and its equation

    Grid& grid;
    stage::Item& card;
    Counter MCuzly, MCvetve, MCsmycky;
    EquationView equationView;
    bool showsDirections = false;
};

}  // namespace ele_kirchhoff
