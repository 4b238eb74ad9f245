// The voltage's letter: U in some countries, V in others. A button exchanges it in all formulas.
#pragma once

#include <string>
#include <vector>

#include "stage/controls.h"
#include "stage/film.h"

namespace kit {

class VoltageLetters {
public:
    // A formula with the voltage as U in it.
    stage::Film& add(stage::Item& parent, const std::string& name, const std::string& formula,
                     double size, stage::Colour);
    stage::Button& addButton(stage::Item& scene, const std::string& name, double x, double y,
                             double size);

private:
    std::vector<stage::Film*> formulas;
};

}  // namespace kit
