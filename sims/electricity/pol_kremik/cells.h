// The pieces that the crystal is put together from, drawn once for a fixed view: an eighth of a
// cell with atoms, one without, and a whole cell of eight eighths. Each knows where it comes from
// and where it belongs.
#pragma once

#include "sims/electricity/pol_kremik/crystal.h"

namespace pol_kremik {

constexpr double L = 2 * mrizkaKonstanta;  // px: the edge of an eighth

// px on the scene of one step along each axis of the model.
struct Odstupy {
    stage::Point x;  // along the model's x axis
    stage::Point y;  // along its y axis
    double z;        // straight down, along its z axis
};
const Odstupy& odstupy();

struct Bunka : stage::Item {
    stage::Point zacatek, konec;  // px
};

struct CbunkaKremikExterni : Bunka {
    explicit CbunkaKremikExterni(int poradi);
};

struct CbunkaPrazdnaKremikExterni : Bunka {
    explicit CbunkaPrazdnaKremikExterni(int poradi);
    stage::Item& MCkonecCar = add("MCkonecCar");  // the stubs at the corner where an atom will be
};

struct CbunkaCelaKremikExterni : Bunka {
    explicit CbunkaCelaKremikExterni(int poradi);
};

}  // namespace pol_kremik
