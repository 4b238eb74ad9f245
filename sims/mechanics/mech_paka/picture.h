// The weights, the beam and its stand.
#pragma once

#include "stage/film.h"

namespace mech_paka {

// A weight; its origin is the middle of its lower edge. Its frames show how it is hooked on: to a
// ring seen from the side, to one seen from the front, or to the beam.
class Weight : public stage::Film {
public:
    explicit Weight(int mass);

    bool zav() const { return i >= 0; }  // hangs on the beam

    const int m;    // mass
    int i = -1;     // hook; -1: none
    int j = -1;     // place in the hook's chain, 0 at the top; -1: none
    double y0 = 0;  // px: its y when the beam is level
};
struct Czavazi1paka : Weight {
    Czavazi1paka() : Weight(1) {}
};
struct Czavazi2paka : Weight {
    Czavazi2paka() : Weight(2) {}
};
struct Czavazi5paka : Weight {
    Czavazi5paka() : Weight(5) {}
};

void drawBeam(stage::Drawing&);                  // the pivot at (0, 0)
void drawStand(stage::Drawing&, double height);  // from the pivot down
void drawBearing(stage::Drawing&);               // what holds the beam, in front of it

}  // namespace mech_paka
