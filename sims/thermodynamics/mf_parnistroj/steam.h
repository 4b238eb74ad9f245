// Steam on its way through pipes: puffs that follow each other at even distances.
#pragma once

#include <string>
#include <vector>

#include "sims/thermodynamics/common/path.h"
#include "stage/film.h"

namespace mf_parnistroj {

using kit::Path;  // the middle of a pipe, from corner to corner

struct PuffLook {
    stage::Colour colour;
    double radius;  // px of a puff
};

// Several films of the same length that run together, each of them a puff on its way.
class Flow {
public:
    explicit Flow(int frameCount) : frameCount(frameCount) {}
    // The puff is so many frames ahead of the counter.
    stage::Film& addPuff(stage::Item& scene, const std::string& name, const Path&, const PuffLook&,
                         double ahead = 0);
    void advance(double rychlost);  // one step of the engine

private:
    void show();

    struct Puff {
        stage::Film* film;
        double ahead;  // frames
    };
    const int frameCount;
    double snimek = 1;  // the counter, from 1 to `frameCount`
    std::vector<Puff> puffs;
};

}  // namespace mf_parnistroj
