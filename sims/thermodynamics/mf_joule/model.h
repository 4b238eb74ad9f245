// Joule's experiment: the work of two falling weights, E = 2 m g h, warms a kilogram of water by
// E / c. They fall 1.5 m at a time, until the water is warmer by one kelvin.
#pragma once

#include "stage/numbers.h"

namespace mf_joule {

constexpr double zavazi = 3;               // kg: each weight
constexpr double startTemperature = 14.5;  // °C
constexpr double dropHeight = 1.5;         // m of one drop
constexpr double zavaziPrirustek = 2.1;    // px that the weights move in a frame of the crank
constexpr double pxPerMetre = 1115;        // px of their way in a metre that they fall

struct Experiment {
    double g = 9.8;      // m/s^2
    double c = 4180;     // J/(kg K)
    bool DOLU = true;    // the weights fall; else they are wound up
    bool KONEC = false;  // the water is warm enough
    int POCET = 0;       // drops that are done
    double cas = 0;      // px that the weights have fallen in this drop

    double h = 0;       // m: fallen in all
    double E = 0;       // J
    double deltaT = 0;  // K, to a thousandth

    double hMax() const { return c / (2 * zavazi * g); }  // m: where E has warmed the water by 1 K
    double teplota() const { return startTemperature + deltaT; }  // °C: the water's

    // Reckons h, E and deltaT from how far the weights have come, which may end the drop, or the
    // experiment.
    void prepocitatHodnoty();
    // Reckons E and deltaT from h alone: when g or c is set anew it ends nothing.
    void computeEnergy() {
        E = 2 * zavazi * g * h;
        deltaT = stage::rounded(E / c, 3);
    }
};

inline void Experiment::prepocitatHodnoty() {
    h = stage::rounded(dropHeight * POCET + cas / pxPerMetre, 2);
    if (h >= hMax()) {
        h = stage::rounded(hMax(), 2);
        E = c;
        deltaT = 1;
        KONEC = true;
        return;
    }
    if (h >= dropHeight * (POCET + 1)) {
        h = dropHeight * (POCET + 1);
        DOLU = false;
        ++POCET;
    }
    computeEnergy();
}

}  // namespace mf_joule
