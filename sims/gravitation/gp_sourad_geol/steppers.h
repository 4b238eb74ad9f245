// A place that is entered in degrees and minutes, each in a stepper of its own.
#pragma once

#include <functional>
#include <string>

#include "sims/gravitation/common/shoreline.h"
#include "stage/controls.h"

namespace gp_sourad_geol {

class Ciselniky {
public:
    // n: the pin's number, which ends the steppers' names. `leftTop`: of the first one.
    Ciselniky(stage::Item& scene, int n, stage::Point leftTop);

    kit::Place misto() const { return {Z.hodnota, X.hodnota}; }
    void ukaz(kit::Place);  // silent
    std::function<void()> onChange;

private:
    struct Souradnice {
        double nejvic;  // degrees
        stage::Stepper &stupne, &minuty;
        double hodnota = 0;     // degrees; finer than the steppers show until one of them changes
        bool podNulou = false;  // less than one degree south or west

        void ukaz(double);
        void precti();
    };
    Souradnice pridej(stage::Item& scene, const std::string& osa, int n, double nejvic,
                      stage::Colour, stage::Point);

    Souradnice Z, X;  // latitude, longitude
};

}  // namespace gp_sourad_geol
