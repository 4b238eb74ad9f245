// A box of molecules seen from above. With it come the controls of the simulations that use it:
// their speed, and the run buttons.
#pragma once

#include <functional>
#include <vector>

#include "common/bounce.h"
#include "common/pair.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit {

class MoleculeBox {
public:
    static constexpr stage::Rect rect{0, 0, 500, 360};
    static constexpr double moleculeSize = 20;  // radius and mass of a molecule

    // `nastavitKoule` puts the discs at their start; `beforeStep` may watch them before each step.
    MoleculeBox(
        stage::Module& scene, std::function<void()> nastavitKoule,
        std::function<void()> beforeStep = [] {});
    Disc& add(stage::Colour, double radius = moleculeSize);  // in the order in which they move
    void release(Disc&, stage::Point);                       // from there, in a random direction
    void start();

    stage::Item& MCzahradka;      // the box
    std::vector<Disc> poleKouli;  // the discs

private:
    void drawBox(stage::Module& scene);
    void addButtons(stage::Module& scene);
    void update();                  // one step
    void nastavRychlost(double v);  // of all molecules
    bool isStill() const;           // without speed no step moves anything

    const std::function<void()> nastavitKoule, beforeStep;
    bool akce = true;  // it runs
    Pair speed;
    stage::EveryFrame kresleni;  // makes the steps
};

}  // namespace kit
