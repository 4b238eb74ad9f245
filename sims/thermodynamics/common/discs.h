// Discs in a box that collide elastically: molecules seen from above. With them come the controls
// of the simulations that use them: their speed, and the run buttons.
#pragma once

#include <functional>
#include <vector>

#include "common/pair.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit {

struct Disk {
    stage::Item* vec;                     // its place is the disc's, in the box
    double polomer;                       // px
    double hmotnost;                      // only the ratio of two matters
    double uhel = 0;                      // radians: the direction it was sent in
    double rychlostX = 0, rychlostY = 0;  // px a step
};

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
