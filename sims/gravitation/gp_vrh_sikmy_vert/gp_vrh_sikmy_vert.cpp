// The oblique throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

namespace gp_vrh_sikmy {

class VERTgp_vrh_sikmy_1 : public VrhSikmy {
public:
    VERTgp_vrh_sikmy_1()
        : VrhSikmy({.velikost = {480, 768, 12},
                    .P = {56, 397},
                    .udaje = {12, 446, 456, 150},
                    .ovladani = {12, 602, 456, 92},
                    .tlacitka = {12, 702},
                    .rychlost = {.x = 20, .y = 626, .width = 440, .symbol = "v_0", .height = 40},
                    .uhel = {.x = 20,
                             .y = 670,
                             .width = 440,
                             .symbol = "alpha",
                             .unit = "°",
                             .height = 40}}) {
        rychlost.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        sklon.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_sikmy_1>>("gp_vrh_sikmy_vert");

}  // namespace gp_vrh_sikmy
