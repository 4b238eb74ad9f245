// An electric spark: a white core in a magenta line that strays more and more from its way.
#pragma once

#include "stage/item.h"

namespace kit {

struct Spark {
    double length;                // px
    double spread;                // px: twice as far as it may stray at its end
    stage::Point along = {1, 0};  // its direction, a unit vector in the layers' px
    bool toTarget = false;        // ends exactly `length` away, else somewhat before
    double frayed = 0;  // px: its frayed end, which strays by up to half of that, whatever `spread`
};

// A new spark from the layers' origin in place of the last one. The core lies above the glow, which
// is blurred along y, or along x if the spark is upright.
void drawSpark(stage::Item& glow, stage::Item& core, const Spark&);

}  // namespace kit
