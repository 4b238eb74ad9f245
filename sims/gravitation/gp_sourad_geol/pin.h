// A pin that stands straight out of the globe.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

class Spendlik : public stage::Item {
public:
    explicit Spendlik(stage::Colour);

    kit::Place misto;

    // Puts its foot on a point of the globe; on the far side it is not seen.
    void nastavSpendlik(kit::Point3, double polomer);

private:
    Item &MCocel, &MCchlavicka;  // needle and head
    Item& kulicka;               // the head's ball
};

}  // namespace gp_sourad_geol
