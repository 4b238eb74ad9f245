// The boiling point and the pressure for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_teplota_varu/mf_teplota_varu.h"

namespace mf_teplota_varu {

class MCteplotaVaru_1 : public TeplotaVaru {
public:
    MCteplotaVaru_1()
        : TeplotaVaru({.velikost = {900, 1440},
                       .lavice = 1236,
                       .papir = {10, 36, 622, 884},
                       .panel = {10, 1256, 880, 174},
                       .graf = {78, 884},
                       .hrnec = 220,
                       .zvetseniHrnce = 0.85,
                       .teplomer = {.size = 26, .apart = 40},
                       .pristroj = 645,
                       .udaje = {640, 172, 250, 220},
                       .tlak = {796, 226, 656, 38, 44},
                       .teplota = {796, 330, 656, 38, 44},
                       .barometr = {764, 530},
                       .manometr = {764, 788},
                       .zvetseniMeridel = 0.74,
                       .dvojice = {.x = 36,
                                   .y = 1303,
                                   .width = 828,
                                   .symbol = "p",
                                   .unit = "[kPa]",
                                   .twoLines = true,
                                   .height = 66},
                       .svisle = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCteplotaVaru_1>>("mf_teplota_varu_vert");

}  // namespace mf_teplota_varu
