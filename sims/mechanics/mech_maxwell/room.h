// The room behind the apparatus: two walls, and the energy panel that slides along them.
#pragma once

#include "sims/mechanics/mech_maxwell/energy_panel.h"
#include "sims/mechanics/mech_maxwell/view.h"

namespace mech_maxwell {

class Mistnost {
public:
    Mistnost(stage::Item& scene, const Pohled&);

    void nakresliSteny();
    void nastaveniGrafu();  // puts the panel on the walls, where its handle is

    stage::Item &MCstena, &udaje;  // the walls; on the left one the measures of the apparatus
    MCgraf_2& MCgraf;
    stage::Film& MCukazovatko2;  // slides the panel along the walls

private:
    const Pohled& pohled;
    // What takes the finger on the handle: the whole panel, and a sign above it.
    stage::Item &plocha, &znak;
    bool tahnout2 = false;  // it is being dragged
};

}  // namespace mech_maxwell
