// Steam on its way through pipes: puffs that follow each other at even distances.
#pragma once

#include <string>
#include <vector>

#include "stage/film.h"

namespace mf_parnistroj {

using Cesta = std::vector<stage::Point>;  // px: the middle of a pipe, from corner to corner

// The place so far along a way, 0 at its start, 1 at its end.
stage::Point naCeste(const Cesta&, double dil);

struct VzhledPary {
    stage::Colour barva;
    double polomer;  // px of a puff
};

// Several films of the same length that run together, each of them a puff on its way.
class Proud {
public:
    explicit Proud(int snimku) : snimku(snimku) {}
    // The puff is so many frames ahead of the counter.
    stage::Film& pridej(stage::Item& scena, const std::string& jmeno, const Cesta&,
                        const VzhledPary&, double napred = 0);
    void posun(double rychlost);  // one step of the engine

private:
    void ukaz();

    struct Obl {
        stage::Film* film;
        double napred;  // frames
    };
    const int snimku;
    double snimek = 1;  // the counter, from 1 to `snimku`
    std::vector<Obl> oblaky;
};

}  // namespace mf_parnistroj
