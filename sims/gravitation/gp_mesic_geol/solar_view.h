// The Sun, the Earth and the Moon from above: why the Moon is lit as it is.
#pragma once

#include "sims/gravitation/common/globe.h"
#include "stage/item.h"

namespace gp_mesic_geol {

class SolarView {
public:
    SolarView(stage::Item& scene, stage::Point middle);

    // The Earth's and the Moon's longitude in degrees, the time in s since 1970, universal time.
    void nakresli(double longitudeZeme, double longitudeMesic, double cas, kit::Place place);

private:
    void drawGrid(double longitudeZeme, double cas, kit::Place place);

    kit::Globe earth;
    stage::Item &MCsoustava,      // all of it
        &MCslunce,                // what goes round the Sun with the Earth
        &MCslunce2,               // the Sun's spots
        &MCzeme, &MCpaprsekZeme,  // the Earth, its grid
        &MCmesic;                 // the Moon
};

}  // namespace gp_mesic_geol
