// The boiling point and the pressure for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_teplota_varu/mf_teplota_varu.h"

namespace mf_teplota_varu {

class MCteplotaVaru_1 : public BoilingPoint {
public:
    MCteplotaVaru_1()
        : BoilingPoint({.sceneSize = {900, 1440},
                        .benchY = 1236,
                        .chartCard = {10, 36, 622, 884},
                        .panel = {10, 1256, 880, 174},
                        .chart = {78, 884},
                        .potX = 220,
                        .potScale = 0.85,
                        .thermometer = {.size = 26, .numberStep = 40},
                        .deviceX = 645,
                        .readoutCard = {640, 172, 250, 220},
                        .pressure = {796, 226, 656, 38, 44},
                        .temperature = {796, 330, 656, 38, 44},
                        .barometer = {764, 530},
                        .gauge = {764, 788},
                        .gaugeScale = 0.74,
                        .pair = {.x = 36,
                                 .y = 1303,
                                 .width = 828,
                                 .symbol = "p",
                                 .unit = "[kPa]",
                                 .twoLines = true,
                                 .height = 66},
                        .isUpright = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCteplotaVaru_1>>("mf_teplota_varu_vert");

}  // namespace mf_teplota_varu
