// On a mountain the barometer sinks, and so does the thermometer in boiling water.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"
#include "sims/thermodynamics/common/boiling_water.h"

namespace mf_teplota_varu_vyska {

struct Rozvrzeni {
    kit::AltitudePlaces vyska{
        .lavice = 732,
        .papir = {12, 4, 620, 884},
        .kartaUdaju = {650, 24, 714, 76},
        .graf = {84, 834},
        .barometr = {790, 632},
        .zvetseni = 1.52,
        .vyska = {808, 45, 664, 31},
        .tlak = {1034, 45, 872, 31},
        .dvojice = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[m]"},
        .vyhled = {1180, 200, 236, 532}};
    double hrnec = 1078, zvetseniHrnce = 1.3;  // px: the pot's middle
    kit::BoilingPot::Letters teplomer{};
    kit::CutReadout::Place teplota{1286, 45, 1154, 31};
};

class TeplotaVaruVyska : public kit::AltitudeChart {
public:
    explicit TeplotaVaruVyska(const Rozvrzeni& = {});

private:
    void zmena() override;

    const bool svisle;
    kit::CutReadout teplota;
    kit::BoilingPot& MCvariciVoda;
};

}  // namespace mf_teplota_varu_vyska
