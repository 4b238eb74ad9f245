// The boiling point and the altitude for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_teplota_varu_vyska/mf_teplota_varu_vyska.h"

namespace mf_teplota_varu_vyska {

class MCteplotaVaruVyska_1 : public BoilingAltitude {
public:
    MCteplotaVaruVyska_1()
        : BoilingAltitude(
              {.altitude =
                   {.sceneSize = {900, 1440},
                    .benchY = 1270,
                    .chartCard = {10, 40, 610, 900},
                    .readoutCard = {440, 980, 450, 250},
                    .panel = {10, 1300, 880, 126},
                    .chart = {84, 872},
                    .barometer = {764, 862},
                    .barometerScale = 1.5,
                    .altitude = {740, 1000, 470, 42},
                    .pressure = {740, 1080, 470, 42},
                    .pair = {.x = 36, .y = 1363, .width = 828, .symbol = "h", .unit = "[m]"},
                    .view = {652, 150, 204, 256},
                    .logo = {780, 90},
                    .isUpright = true},
               .potX = 225,
               .potScale = 0.9,
               .thermometer = {.size = 26, .numberStep = 40},
               .temperature = {740, 1160, 470, 42}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCteplotaVaruVyska_1>>("mf_teplota_varu_vyska_vert");

}  // namespace mf_teplota_varu_vyska
