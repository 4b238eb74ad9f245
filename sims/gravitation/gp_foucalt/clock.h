// The time since the pendulum was let go, and the time in which its plane turns once.
#pragma once

#include "sims/gravitation/gp_foucalt/model.h"
#include "stage/item.h"
#include "stage/text.h"

namespace gp_foucalt {

class Hodinky {
public:
    Hodinky(stage::Item& scene, stage::Point misto);
    void nastavHodinky(int casZeme);  // frames, ten of which are an hour
    void dejPeriodu(const Stoceni&);

private:
    stage::Item &MChodinky, &MChodiny, &MCminuty;
    stage::Text &tHodiny, &tPerioda;
    stage::Item& nekonecno;
};

}  // namespace gp_foucalt
