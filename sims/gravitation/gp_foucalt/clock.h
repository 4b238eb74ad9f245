// The time since the pendulum was let go, and the time in which its plane turns once.
#pragma once

#include "sims/gravitation/gp_foucalt/model.h"
#include "stage/item.h"
#include "stage/text.h"

namespace gp_foucalt {

class Clock {
public:
    Clock(stage::Item& scene, stage::Point place);
    void nastavHodinky(int casZeme);    // frames, ten of which are an hour
    void dejPeriodu(const PlaneTurn&);  // writes T

private:
    stage::Item &MChodinky, &MChodiny, &MCminuty;  // all of it, its hands
    stage::Text &tHodiny, &tPerioda;               // t, T
    stage::Item& nekonecno;                        // "T = infinity", on the equator
};

}  // namespace gp_foucalt
