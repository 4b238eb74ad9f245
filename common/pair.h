// A number that is set with a slider and a stepper side by side: each shows what the other one
// does.
#pragma once

#include <functional>
#include <string>

#include "stage/controls.h"

namespace kit {

struct PairRange {
    double minimum, maximum, value;  // of the slider
    double scale = 1;                // the slider's units in one of the stepper's
    double step = 1;                 // of the stepper
};

struct PairPlace {
    double x, y;                        // the slider's left end, its middle line
    double length = 110, stepper = 96;  // px
    double thumb = 29;
    double letters = 18;  // px
};

class Pair {
public:
    // `index`: what its names end in, after `MCscroll` and `MCciselnik`.
    Pair(stage::Item& scene, const std::string& index, const PairRange&, const PairPlace&,
         std::function<void()> zmena);

    double value() const { return stepper.value(); }
    void set(double value);  // silently

    stage::Slider& slider;
    stage::Stepper& stepper;

private:
    const double scale;
};

}  // namespace kit
