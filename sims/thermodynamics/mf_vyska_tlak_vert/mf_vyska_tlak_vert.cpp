// The air's pressure and the altitude for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_vyska_tlak/mf_vyska_tlak.h"

namespace mf_vyska_tlak {

class MCvyskaTlak_1 : public AltitudePressure {
public:
    MCvyskaTlak_1()
        : AltitudePressure({.sceneSize = {900, 1440},
                            .benchY = 1190,
                            .chartCard = {10, 52, 610, 872},
                            .readoutCard = {10, 950, 880, 210},
                            .panel = {10, 1220, 880, 200},
                            .chart = {84, 888},
                            .barometer = {770, 848},
                            .barometerScale = 1.34,
                            .altitude = {560, 970, 250, 56},
                            .pressure = {560, 1070, 250, 56},
                            .pair = {.x = 40,
                                     .y = 1275,
                                     .width = 820,
                                     .symbol = "h",
                                     .unit = "[km]",
                                     .twoLines = true},
                            .view = {652, 150, 204, 286},
                            .logo = {780, 90},
                            .isUpright = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCvyskaTlak_1>>("mf_vyska_tlak_vert");

}  // namespace mf_vyska_tlak
