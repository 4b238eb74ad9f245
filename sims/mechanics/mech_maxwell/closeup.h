// A closer look at the wheel, in a circle on the free wall beside the scene: there one sees how the
// threads wind.
#pragma once

#include "sims/mechanics/mech_maxwell/apparatus.h"

namespace mech_maxwell {

class Detail {
public:
    Detail(stage::Item& scene, const Model&, const Pohled&);

    void nakresliStojan() { pristroj.nakresliStojan(); }
    void sledujSetrvacnik();  // it stays in the middle

    stage::Item& kruh;

private:
    const Model& model;
    const Pohled& pohled;
    stage::Item &vyrez, &obsah;
    Pristroj pristroj;  // once more, enlarged
    stage::Item& obruba;
};

}  // namespace mech_maxwell
