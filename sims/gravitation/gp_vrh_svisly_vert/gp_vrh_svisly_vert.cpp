// The vertical throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_svisly/gp_vrh_svisly.h"

namespace gp_vrh_svisly {

class VERTgp_vrh_svisly_1 : public VerticalThrow {
public:
    VERTgp_vrh_svisly_1()
        : VerticalThrow(
              {.size = {500, 800, 12},
               .truckX = 200,
               .readouts = {14, 504, 472, 116},
               .columns = 2,
               .controls = {14, 632, 472, 68},
               .buttons = {16, 726},
               .speed = {.x = 32, .y = 666, .width = 436, .symbol = "v_0", .height = 46}}) {
        speed.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_svisly_1>>("gp_vrh_svisly_vert");

}  // namespace gp_vrh_svisly
