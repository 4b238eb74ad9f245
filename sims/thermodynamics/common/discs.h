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

class Zahradka {
public:
    static constexpr stage::Rect rect{0, 0, 500, 360};
    static constexpr double molekula = 20;  // radius and mass of a molecule

    // `nastavitKoule` puts the discs at their start; `predKrokem` may watch them before each step.
    Zahradka(
        stage::Module& scene, std::function<void()> nastavitKoule,
        std::function<void()> predKrokem = [] {});
    Disk& pridej(stage::Colour, double polomer = molekula);  // in the order in which they move
    void vypust(Disk&, stage::Point);                        // from there, in a random direction
    void zacni();

    stage::Item& MCzahradka;
    std::vector<Disk> poleKouli;

private:
    void update();
    void nastavRychlost(double v);

    const std::function<void()> nastavitKoule, predKrokem;
    bool akce = true;  // it runs
    Pair rychlost;
    stage::EveryFrame kresleni;
};

}  // namespace kit
