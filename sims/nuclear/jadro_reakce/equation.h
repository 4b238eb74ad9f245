// The equation of a reaction, written from left to right.
#pragma once

#include <initializer_list>

#include "stage/drawing.h"

namespace jadro_reakce {

struct Term {
    const char* symbol;
    int A = 0, Z = 0;  // A = 0: it is no nuclide but a sign, or says how many
};

struct Equation {
    stage::Drawing left, right;  // what goes in; the arrow and what comes out
};
// On the scene, behind the title that names the reaction.
Equation equation(std::initializer_list<Term> left, std::initializer_list<Term> right);

}  // namespace jadro_reakce
