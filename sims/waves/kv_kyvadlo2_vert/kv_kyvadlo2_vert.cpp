// The same scene for a device held upright: it lies on its side, its top at the right.
#include "sims/waves/kv_kyvadlo2/panel.h"

namespace kv_kyvadlo2 {

class UprightPendulumFlight : public kit::PannedRoot {
public:
    UprightPendulumFlight()
        : PannedRoot({720, 450, kit::flightFrames}, {.alongX = true, .least = 720, .most = 1180},
                     std::make_unique<Cpanel>()) {
        Panel.rotation = 90;
        Panel.x = 720;
    }
};

const stage::Registration upright = stage::simulation<UprightPendulumFlight>("kv_kyvadlo2_vert");

}  // namespace kv_kyvadlo2
