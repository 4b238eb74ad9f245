// A pin that stands straight out of the globe.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

class Pin : public stage::Item {
public:
    explicit Pin(stage::Colour);

    kit::Place where;

    // Puts its foot on a point of the globe; on the far side it is not seen.
    void nastavSpendlik(kit::Point3, double radius);

private:
    Item &MCocel, &head;  // needle and head
    Item& ball;           // the head's ball
};

}  // namespace gp_sourad_geol
