// The hand that pushes the cart where nothing accelerates it. It takes two items: the arm lies
// behind the cart's end wall, the fingers before it.
#pragma once

#include "stage/film.h"

namespace mech_newton2 {

class Hand : public stage::Film {
public:
    enum Part { arm, fingers };
    explicit Hand(Part);  // its grip at (0, 0); in frame 1 it waits, then it pushes
};

}  // namespace mech_newton2
