// The air's pressure falls with the altitude: half of the air lies below 5.5 km.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"

namespace mf_vyska_tlak {

// For a device held across.
const kit::AltitudePlaces across{
    .benchY = 735,
    .chartCard = {12, 4, 620, 884},
    .readoutCard = {650, 24, 714, 84},
    .chart = {84, 850},
    .barometer = {808, 620},
    .barometerScale = 1.72,
    .altitude = {880, 42, 684, 40},
    .pressure = {1222, 42, 1010, 40},
    .pair = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[km]"},
    .view = {1010, 200, 406, 535}};

class AltitudePressure : public kit::AltitudeChart {
public:
    explicit AltitudePressure(const kit::AltitudePlaces& = across);

private:
    void zmena() override;
};

}  // namespace mf_vyska_tlak
