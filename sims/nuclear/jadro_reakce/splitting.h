// How a heavy nucleus splits that has taken in a neutron: into two fragments and free neutrons.
#pragma once

#include <vector>

#include "sims/nuclear/jadro_reakce/nucleon_film.h"

namespace jadro_reakce {

// The nucleons of the sample that a uranium nucleus is drawn from, `meritko` times as large, on
// whole px.
std::vector<Castice> uran(double meritko);

struct Odstepek {
    int nukleonu, protonu;  // of the sample
    stage::Point kam;       // its middle in the end, from the nucleus's
};

struct Stepeni {
    double meritko;
    std::vector<Castice> nukleony;   // the neutron that is taken in last
    int roztazeni, odtrzeni, konec;  // frames: it begins to stretch, it breaks, all have arrived
    Odstepek leva, prava;
    std::vector<stage::Point> neutrony;  // where the free ones go
};

// Where each nucleon goes from the frame `roztazeni` on; before that its way is the caller's.
std::vector<Cesta> cestyStepeni(const Stepeni&);

}  // namespace jadro_reakce
