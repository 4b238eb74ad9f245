// The Sun, the Earth and the Moon from above: why the Moon is lit as it is.
#pragma once

#include "sims/gravitation/common/globe.h"
#include "stage/item.h"

namespace gp_mesic_geol {

class SolarView {
public:
    SolarView(stage::Item& scene, stage::Point stred);

    // Longitudes in degrees, the time in s since 1970, universal time.
    void nakresli(double longitudeZeme, double longitudeMesic, double cas, kit::Place misto);

private:
    void nakresliSit(double longitudeZeme, double cas, kit::Place misto);

    kit::Globe zeme;
    stage::Item &MCsoustava, &MCslunce, &MCslunce2, &MCzeme, &MCpaprsekZeme, &MCmesic;
};

}  // namespace gp_mesic_geol
