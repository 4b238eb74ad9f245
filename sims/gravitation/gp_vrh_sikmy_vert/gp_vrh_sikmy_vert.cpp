// The oblique throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

namespace gp_vrh_sikmy {

static kit::PairPlace row(double y, const char* symbol, const char* unit) {
    return {.x = 22, .y = y, .width = 436, .symbol = symbol, .unit = unit, .height = 40};
}

class VERTgp_vrh_sikmy_1 : public ObliqueThrow {
public:
    VERTgp_vrh_sikmy_1()
        : ObliqueThrow({.size = {480, 768, 12},
                        .pivot = {56, 385},
                        .readouts = {12, 446, 456, 150},
                        .columns = 3,
                        .letterSize = 17,
                        .controls = {12, 602, 456, 92},
                        .buttons = {12, 702},
                        .buttonSize = 52,
                        .speed = row(626, "v_0", "[m/s]"),
                        .tilt = row(670, "alpha", "°")}) {
        kit::lineUp({&speed, &tilt});
        speed.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        tilt.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_sikmy_1>>("gp_vrh_sikmy_vert");

}  // namespace gp_vrh_sikmy
