// The choice of a city for a pin: a box that opens a list, and the coordinates of the chosen one.
#pragma once

#include <functional>

#include "common/drop_down.h"
#include "sims/gravitation/gp_sourad_geol/cities.h"

namespace gp_sourad_geol {

class CityChoice {
public:
    // n: the pin's number, which ends the items' names. Left top corners of the box and of the
    // coordinates.
    CityChoice(stage::Item& scene, int n, stage::Point box, stage::Point coordinates);

    void select(int city);  // silent
    const char* data() const { return itemsVyber[choice.selected()].data; }
    std::function<void()> onChange;

private:
    kit::DropDown choice;
    stage::Text &editSirka, &editDelka;  // latitude, longitude
};

}  // namespace gp_sourad_geol
