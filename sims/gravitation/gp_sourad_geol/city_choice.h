// The choice of a city for a pin: a box that opens a list, and the coordinates of the chosen one.
#pragma once

#include <functional>

#include "common/drop_down.h"
#include "sims/gravitation/gp_sourad_geol/cities.h"

namespace gp_sourad_geol {

class VyberMesta {
public:
    // n: the pin's number, which ends the items' names. Left top corners of the box and of the
    // coordinates.
    VyberMesta(stage::Item& scene, int n, stage::Point box, stage::Point souradnice);

    void nastav(int mesto);  // silent
    const char* data() const { return itemsVyber[vyber.selected()].data; }
    std::function<void()> onChange;

private:
    kit::DropDown vyber;
    stage::Text &editSirka, &editDelka;
};

}  // namespace gp_sourad_geol
