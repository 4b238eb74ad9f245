// The pendulum's scene, higher than the screen.
#include "sims/waves/kv_kyvadlo2/panel.h"

namespace kv_kyvadlo2 {

class PendulumFlight : public kit::PannedRoot {
public:
    PendulumFlight()
        : PannedRoot({450, 720, kit::flightFrames}, {.alongX = false, .least = -480, .most = 0},
                     std::make_unique<Cpanel>()) {}
};

const stage::Registration here = stage::simulation<PendulumFlight>("kv_kyvadlo2");

}  // namespace kv_kyvadlo2
