// On a mountain the barometer sinks, and so does the thermometer in boiling water.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"
#include "sims/thermodynamics/common/boiling_water.h"

namespace mf_teplota_varu_vyska {

struct Rozvrzeni {
    kit::AltitudePlaces vyska{
        .lavice = 732,
        .papir = {12, 14, 620, 872},
        .kartaUdaju = {650, 27, 736, 76},
        .graf = {84, 834},
        .barometr = {812, 620},
        .zvetseni = 1.7,
        .vyska = {814, 48, 664, 31},
        .tlak = {1046, 48, 884, 31},
        .dvojice = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[m]", .height = 62}};
    double hrnec = 1196, zvetseniHrnce = 1.7;  // px: the pot's middle
    kit::CutReadout::Place teplota{1304, 48, 1172, 31};
};

class TeplotaVaruVyska : public kit::AltitudeChart {
public:
    explicit TeplotaVaruVyska(const Rozvrzeni& = {});

private:
    void zmena() override;

    const bool svisle;
    kit::CutReadout teplota;
    kit::BoilingPot& MCvariciVoda = add<kit::BoilingPot>("MCvariciVoda");
};

}  // namespace mf_teplota_varu_vyska
