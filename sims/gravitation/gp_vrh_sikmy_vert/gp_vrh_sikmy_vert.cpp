// The oblique throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

namespace gp_vrh_sikmy {

class VERTgp_vrh_sikmy_1 : public VrhSikmy {
public:
    VERTgp_vrh_sikmy_1()
        : VrhSikmy({{480, 768, 12},
                    {56, 420},
                    216,
                    {214, 486},
                    {16, 500},
                    {.x = 50, .y = 590, .length = 60, .stepper = 92},
                    {.x = 50, .y = 660, .length = 60, .stepper = 92}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_sikmy_1>>("gp_vrh_sikmy_vert");

}  // namespace gp_vrh_sikmy
