// The spring's scene, wider than the screen.
#include "sims/waves/kv_pruzina/panel.h"

namespace kv_pruzina {

class SpringFlight : public kit::PannedRoot {
public:
    SpringFlight()
        : PannedRoot({700, 500, kit::flightFrames}, {.alongX = true, .least = -500, .most = -100},
                     std::make_unique<Cpanel>()) {
        Panel.x = -100;
    }
};

const stage::Registration here = stage::simulation<SpringFlight>("kv_pruzina");

}  // namespace kv_pruzina
