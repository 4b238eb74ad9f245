// The brightest stars on a sphere around the globe, seen from outside.
#pragma once

#include <array>
#include <vector>

#include "stage/item.h"

namespace gp_foucalt {

struct Star {
    double rightAscension, declination;  // degrees, equinox of 2000
};
extern const std::array<Star, 200> starTable;

class Stars {
public:
    explicit Stars(stage::Item& layer);  // a layer whose origin is the globe's middle

    // The sky turns by `step` degrees; seen under the tilt of the view.
    void otocitHvezdy(double step, double otocenoX);

private:
    struct ChvezdaFoucaltExterni : stage::Item {
        double uhelSirka = 0, uhelVyska = 0;  // rad: declination and right ascension, as turned
    };
    std::vector<ChvezdaFoucaltExterni*> hvezdy;
};

}  // namespace gp_foucalt
