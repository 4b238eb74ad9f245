// The oblique throw for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

namespace gp_vrh_sikmy {

static kit::PairPlace radek(double y, const char* znak, const char* jednotka) {
    return {.x = 22, .y = y, .width = 436, .symbol = znak, .unit = jednotka, .height = 40};
}

class VERTgp_vrh_sikmy_1 : public VrhSikmy {
public:
    VERTgp_vrh_sikmy_1()
        : VrhSikmy({.velikost = {480, 768, 12},
                    .P = {56, 385},
                    .udaje = {12, 446, 456, 150},
                    .sloupcu = 3,
                    .pismo = 17,
                    .ovladani = {12, 602, 456, 92},
                    .tlacitka = {12, 702},
                    .tlacitko = 52,
                    .rychlost = radek(626, "v_0", "[m/s]"),
                    .uhel = radek(670, "alpha", "°")}) {
        kit::lineUp({&rychlost, &sklon});
        rychlost.writeOn(add<kit::CvertikalniText>("MCvertikalniText1"));
        sklon.writeOn(add<kit::CvertikalniText>("MCvertikalniText2"));
    }
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_vrh_sikmy_1>>("gp_vrh_sikmy_vert");

}  // namespace gp_vrh_sikmy
