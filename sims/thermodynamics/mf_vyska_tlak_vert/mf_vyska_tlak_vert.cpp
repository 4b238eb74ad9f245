// The air's pressure and the altitude for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_vyska_tlak/mf_vyska_tlak.h"

namespace mf_vyska_tlak {

class MCvyskaTlak_1 : public VyskaTlak {
public:
    MCvyskaTlak_1()
        : VyskaTlak({.velikost = {900, 1440},
                     .lavice = 1190,
                     .papir = {10, 52, 610, 872},
                     .kartaUdaju = {10, 950, 880, 210},
                     .panel = {10, 1220, 880, 200},
                     .graf = {84, 888},
                     .barometr = {770, 848},
                     .zvetseni = 1.34,
                     .vyska = {560, 970, 250, 56},
                     .tlak = {560, 1070, 250, 56},
                     .dvojice = {.x = 40,
                                 .y = 1275,
                                 .width = 820,
                                 .symbol = "h",
                                 .unit = "[km]",
                                 .twoLines = true},
                     .vyhled = {652, 150, 204, 286},
                     .logo = {780, 90},
                     .svisle = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCvyskaTlak_1>>("mf_vyska_tlak_vert");

}  // namespace mf_vyska_tlak
