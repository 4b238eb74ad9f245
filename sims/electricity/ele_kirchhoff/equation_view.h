// The equation of one node or one loop, each term in the colour of its branch.
#pragma once

#include "sims/electricity/ele_kirchhoff/equations.h"
#include "stage/controls.h"

namespace ele_kirchhoff {

class EquationView {
public:
    EquationView(stage::Item& scene, const stage::Rect& card);

    void vycistiVypocty();  // no equation
    void show(const NodeEquation&);
    void show(const LoopEquation&);

    stage::ScrollPane& MCvypocty1;  // what it stands in

private:
    stage::Item* content = nullptr;  // the equation
};

}  // namespace ele_kirchhoff
