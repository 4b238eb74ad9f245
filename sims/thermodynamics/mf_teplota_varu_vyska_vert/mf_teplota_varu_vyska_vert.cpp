// The boiling point and the altitude for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_teplota_varu_vyska/mf_teplota_varu_vyska.h"

namespace mf_teplota_varu_vyska {

class MCteplotaVaruVyska_1 : public TeplotaVaruVyska {
public:
    MCteplotaVaruVyska_1()
        : TeplotaVaruVyska(
              {.vyska =
                   {.velikost = {900, 1440},
                    .lavice = 1270,
                    .papir = {10, 40, 610, 900},
                    .kartaUdaju = {440, 980, 450, 250},
                    .panel = {10, 1300, 880, 126},
                    .graf = {84, 872},
                    .barometr = {764, 862},
                    .zvetseni = 1.5,
                    .vyska = {740, 1000, 470, 42},
                    .tlak = {740, 1080, 470, 42},
                    .dvojice = {.x = 36, .y = 1363, .width = 828, .symbol = "h", .unit = "[m]"},
                    .vyhled = {652, 150, 204, 256},
                    .logo = {780, 90},
                    .svisle = true},
               .hrnec = 225,
               .zvetseniHrnce = 0.9,
               .teplomer = {.size = 26, .apart = 40},
               .teplota = {740, 1160, 470, 42}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCteplotaVaruVyska_1>>("mf_teplota_varu_vyska_vert");

}  // namespace mf_teplota_varu_vyska
