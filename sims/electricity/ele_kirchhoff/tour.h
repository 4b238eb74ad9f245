// Goes through the nodes, branches and loops of a circuit: shows each on the grid, in its colour,
// and its equation.
#pragma once

#include "sims/electricity/ele_kirchhoff/board.h"
#include "sims/electricity/ele_kirchhoff/counter.h"
#include "sims/electricity/ele_kirchhoff/equation_view.h"

namespace ele_kirchhoff {

class Prohlidka {
public:
    struct Mista {
        stage::Rect pocitadla, rovnice;
        stage::Point tlacitka;  // that show all, or nothing
    };
    Prohlidka(stage::Item& scene, Tabulka&, const Mista&);

    Rozbor rozbor;

    void zacni(const Rozbor&);  // everything is shown
    void skonci();
    // Directions are turned only before the equations are written.
    void ukazPanely(bool pocitadla, bool smery);

    stage::Item& MCtlacitka;
    std::function<void(bool ukaz)> onVyber;  // those buttons, where the counters are not seen

private:
    void postavTlacitka();
    void tlacitkoUzly(bool vpred);
    void tlacitkoVetve(bool vpred);
    void tlacitkoSmycky(bool vpred);
    void tlacitkoUzlyVetve();
    void tlacitkoSmyckyVetve();
    void tlacitkoVetveSmer();
    void tlacitkoSmyckySmer();
    void ukazVse(int kolik);

    void ukazUzly(int vyber);
    void ukazVetve(int vyber);
    void ukazSmycky(int vyber);
    void ukazSmery();
    void ukazatVetveUzlu();
    void ukazatVetveSmycky();

    Tabulka& tabulka;
    stage::Item& karta;
    Pocitadlo MCuzly, MCvetve, MCsmycky;
    Vypocty vypocty;
    bool smeryVidet = false;
};

}  // namespace ele_kirchhoff
