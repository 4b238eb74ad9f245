// How a heavy nucleus splits that has taken in a neutron: into two fragments and free neutrons.
#pragma once

#include <vector>

#include "sims/nuclear/jadro_reakce/nucleon_film.h"

namespace jadro_reakce {

// The nucleons of the sample that a uranium nucleus is drawn from, `scale` times as large, on
// whole px.
std::vector<Particle> uranium(double scale);

struct Fragment {
    int nucleons, protons;     // of the sample
    stage::Point destination;  // its middle in the end, from the nucleus's
};

struct Splitting {
    double scale;
    std::vector<Particle> nucleons;          // the last one is the neutron that it has taken in
    int stretchFrame, breakFrame, endFrame;  // it stretches, it breaks, all have arrived
    Fragment left, right;
    std::vector<stage::Point> neutrons;  // where the free ones go
};

// Where each nucleon goes from the frame `stretchFrame` on; before that its way is the caller's.
std::vector<Path> splittingPaths(const Splitting&);

}  // namespace jadro_reakce
