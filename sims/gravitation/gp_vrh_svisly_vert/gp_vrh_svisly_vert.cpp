// The vertical throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_svisly/gp_vrh_svisly.h"

namespace gp_vrh_svisly {

class VERTgp_vrh_svisly_1 : public VrhSvisly {
public:
    VERTgp_vrh_svisly_1()
        : VrhSvisly({{500, 800, 12},
                     200,
                     {250, 506},
                     {16, 520},
                     {.x = 268,
                      .y = 714,
                      .width = 194,
                      .symbol = "v_0",
                      .twoLines = true,
                      .height = 36}}) {
        rychlost.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_svisly_1>>("gp_vrh_svisly_vert");

}  // namespace gp_vrh_svisly
