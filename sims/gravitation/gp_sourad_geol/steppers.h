// A place that is entered in degrees and minutes, each in a stepper of its own.
#pragma once

#include <functional>
#include <string>

#include "sims/gravitation/common/shoreline.h"
#include "stage/controls.h"

namespace gp_sourad_geol {

class PlaceSteppers {
public:
    // n: the pin's number, which ends the steppers' names. `leftTop`: of the first one.
    PlaceSteppers(stage::Item& scene, int n, stage::Point leftTop);

    kit::Place where() const { return {Z.value, X.value}; }
    void show(kit::Place);  // silent
    std::function<void()> onChange;

private:
    struct Coordinate {
        double highest;  // degrees
        stage::Stepper &degrees, &minutes;
        double value = 0;  // degrees; finer than the steppers show until one of them changes
        bool isBelowZero = false;  // less than one degree south or west

        void show(double);
        void read();
    };
    Coordinate addCoordinate(stage::Item& scene, const std::string& axis, int n, double highest,
                             stage::Colour, stage::Point);

    Coordinate Z, X;  // latitude, longitude
};

}  // namespace gp_sourad_geol
