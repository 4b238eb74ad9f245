// The choice of a city for a pin: a box that opens a list, and the coordinates of the chosen one.
#pragma once

#include <functional>

#include "sims/gravitation/gp_sourad_geol/cities.h"
#include "stage/controls.h"

namespace gp_sourad_geol {

class VyberMesta {
public:
    // n: the pin's number, which ends the items' names. Left top corners of the box and of the
    // coordinates.
    VyberMesta(stage::Item& scene, int n, stage::Point box, stage::Point souradnice);

    void nastav(int mesto);  // silent
    void zavri() { seznam.visible = false; }
    const char* data() const { return itemsVyber[std::size_t(seznam.selected())].data; }
    std::function<void()> onChange;

private:
    void ukazList();

    stage::Item& scene;
    stage::Button& box;
    stage::Text& label;
    stage::List& seznam;
    stage::Text &editSirka, &editDelka;
};

}  // namespace gp_sourad_geol
