// An electric spark: a white core in a magenta line that strays more and more from its way.
#pragma once

#include "stage/item.h"

namespace kit {

struct Spark {
    double length;                // px
    double spread;                // px: twice as far as it may stray at its end
    stage::Point along = {1, 0};  // its direction, a unit vector in the layers' px
    bool toTarget = false;        // ends exactly `length` away, else somewhat before
    double frayed = 0;  // px before its end, where it strays by half as much whatever its spread
};

// A new spark from the layers' origin in place of the last one. The core lies above the glow, which
// is blurred across x; layers whose sparks run along y pass true.
void drawSpark(stage::Item& glow, stage::Item& core, const Spark&, bool upright = false);

}  // namespace kit
