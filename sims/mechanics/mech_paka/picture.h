// The weights, the beam and its stand.
#pragma once

#include "stage/film.h"

namespace mech_paka {

// A weight; its origin is the middle of its lower edge. Its frames show how it is hooked on: to a
// ring seen from the side, to one seen from the front, or to the beam.
class Zavazi : public stage::Film {
public:
    explicit Zavazi(int hmotnost);

    const int m;       // mass
    bool zav = false;  // hangs on the beam
    int p = 0;         // index in the pool
    int i = -1;        // hook; -1: none
    int j = -1;        // place in the hook's chain, 0 at the top; -1: none
    double y0 = 0;     // px: its y when the beam is level
};
struct Czavazi1paka : Zavazi {
    Czavazi1paka() : Zavazi(1) {}
};
struct Czavazi2paka : Zavazi {
    Czavazi2paka() : Zavazi(2) {}
};
struct Czavazi5paka : Zavazi {
    Czavazi5paka() : Zavazi(5) {}
};

void nakresliPaku(stage::Drawing&);                  // the pivot at (0, 0)
void nakresliStojan(stage::Drawing&, double vyska);  // from the pivot down
void nakresliLozisko(stage::Drawing&);               // what holds the beam, in front of it

}  // namespace mech_paka
