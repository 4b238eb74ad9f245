// The pieces that the crystal is put together from, drawn once for a fixed view: an eighth of a
// cell with atoms, one without, and a whole cell of eight eighths. Each knows where it comes from
// and where it belongs.
#pragma once

#include "sims/electricity/pol_kremik/crystal.h"

namespace pol_kremik {

constexpr double L = 2 * mrizkaKonstanta;  // px: the edge of an eighth

// px on the scene of one step along each axis of the model.
struct Axes {
    stage::Point x;  // along the model's x axis
    stage::Point y;  // along its y axis
    double z;        // straight down, along its z axis
};
const Axes& axes();

struct Cell : stage::Item {
    stage::Point zacatek, konec;  // px: where it comes from, where it belongs
};

struct CbunkaKremikExterni : Cell {  // an eighth with atoms
    explicit CbunkaKremikExterni(int ordinal);
};

struct CbunkaPrazdnaKremikExterni : Cell {  // an eighth without
    explicit CbunkaPrazdnaKremikExterni(int ordinal);
    stage::Item& MCkonecCar = add("MCkonecCar");  // the stubs at the corner where an atom will be
};

struct CbunkaCelaKremikExterni : Cell {  // a whole cell
    explicit CbunkaCelaKremikExterni(int ordinal);
};

}  // namespace pol_kremik
