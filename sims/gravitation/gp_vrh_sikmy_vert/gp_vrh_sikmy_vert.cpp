// The oblique throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

namespace gp_vrh_sikmy {

class VERTgp_vrh_sikmy_1 : public VrhSikmy {
public:
    VERTgp_vrh_sikmy_1()
        : VrhSikmy(
              {{480, 768, 12},
               {56, 420},
               216,
               {214, 486},
               {16, 500},
               {.x = 16, .y = 582, .width = 184, .symbol = "v_0", .twoLines = true, .height = 36},
               {.x = 16,
                .y = 676,
                .width = 184,
                .symbol = "alpha",
                .unit = "°",
                .twoLines = true,
                .height = 36}}) {
        rychlost.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        sklon.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_sikmy_1>>("gp_vrh_sikmy_vert");

}  // namespace gp_vrh_sikmy
