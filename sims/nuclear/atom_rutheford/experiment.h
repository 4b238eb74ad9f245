// The experiment: particles fly through a gold foil, and the screen around it lights up where they
// land. All this happens in a plane, which is seen from above at a slant.
#pragma once

#include <array>

#include "sims/nuclear/atom_rutheford/particle.h"
#include "stage/film.h"

namespace atom_rutheford {

class Experiment {
public:
    explicit Experiment(stage::Item& scene);
    void enter();
    void kresleni2();  // a frame

    // The three buttons.
    void go() { kreslit2 = true; }
    void step() {
        kreslit2 = false;
        kresleni2();
    }
    void halt() { kreslit2 = false; }

    bool kreslit2 = true;  // the particle flies

private:
    struct Panel {               // of the screen
        stage::Item* afterglow;  // glows on where a particle has landed
        stage::Film* flash;
        int framesLeft = 0;  // so long it still glows
    };
    void addScreen(stage::Item& scene);
    void addFlashes(stage::Item& scene);
    void release();  // the next particle
    void flash();
    void showAfterglow();

    Particle alpha;
    double startY = 0;       // px: where it set out
    double polomerPred = 0;  // px: how far from the foil it was a frame ago
    std::array<Panel, 15> panels;
    stage::Item* MCalfa2;
};

}  // namespace atom_rutheford
