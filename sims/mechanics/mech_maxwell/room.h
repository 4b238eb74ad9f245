// The room behind the apparatus: two walls, and the energy panel that slides along them.
#pragma once

#include "sims/mechanics/mech_maxwell/energy_panel.h"
#include "sims/mechanics/mech_maxwell/view.h"

namespace mech_maxwell {

class Room {
public:
    Room(stage::Item& scene, const SceneView&);

    void drawWalls();
    void nastaveniGrafu();  // puts the panel on the walls, where its handle is

    stage::Item& MCstena;        // the walls
    MCgraf_2& MCgraf;            // the energy panel
    stage::Film& MCukazovatko2;  // slides the panel along the walls

private:
    stage::Matrix panelOnWall() const;

    const SceneView& view;
    // What takes the finger on the handle: the whole panel, and a sign above it.
    stage::Item &surface, &sign;
};

}  // namespace mech_maxwell
