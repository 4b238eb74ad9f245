// On a mountain the barometer sinks, and so does the thermometer in boiling water.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"
#include "sims/thermodynamics/common/boiling_water.h"

namespace mf_teplota_varu_vyska {

struct Layout {
    kit::AltitudePlaces altitude{
        .benchY = 732,
        .chartCard = {12, 4, 620, 884},
        .readoutCard = {650, 24, 714, 76},
        .chart = {84, 834},
        .barometer = {790, 632},
        .barometerScale = 1.52,
        .altitude = {808, 45, 664, 31},
        .pressure = {1034, 45, 872, 31},
        .pair = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[m]"},
        .view = {1180, 200, 236, 532}};
    double potX = 1078, potScale = 1.3;  // px: the pot's middle
    kit::BoilingPot::Letters thermometer{};
    kit::CutReadout::Place temperature{1286, 45, 1154, 31};
};

class BoilingAltitude : public kit::AltitudeChart {
public:
    explicit BoilingAltitude(const Layout& = {});

private:
    void zmena() override;

    const bool isUpright;
    kit::CutReadout temperature;
    kit::BoilingPot& MCvariciVoda;
};

}  // namespace mf_teplota_varu_vyska
