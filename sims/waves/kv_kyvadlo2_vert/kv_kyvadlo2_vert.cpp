// The same scene for a device held upright: it lies on its side, its top at the right. Nobody turns
// a computer's screen: there the original stands.
#include "common/computer.h"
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

static std::unique_ptr<stage::Module> make() {
    if (kit::onComputer()) return stage::Registration::find("kv_kyvadlo2")();
    return std::make_unique<UprightPendulumFlight>();
}
const stage::Registration upright{"kv_kyvadlo2_vert", make};

}  // namespace kv_kyvadlo2
