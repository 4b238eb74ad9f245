// The equation of one node or one loop, each term in the colour of its branch.
#pragma once

#include "sims/electricity/ele_kirchhoff/equations.h"
#include "stage/controls.h"

namespace ele_kirchhoff {

class Vypocty {
public:
    // The signs stand before the laws for nodes and for loops.
    Vypocty(stage::Item& scene, const stage::Rect& karta, const stage::Drawing& znakUzlu,
            const stage::Drawing& znakSmycky);

    void vycistiVypocty();
    void ukaz(const RovniceUzlu&);
    void ukaz(const RovniceSmycky&);

    stage::ScrollPane& MCvypocty1;

private:
    stage::Item &zakonUzlu, &zakonSmycky;  // both, while there is no equation, then its own
    stage::Item* obsah = nullptr;
};

}  // namespace ele_kirchhoff
