// The air's pressure falls with the altitude: half of the air lies below 5.5 km.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"

namespace mf_vyska_tlak {

const kit::AltitudePlaces nalezato{
    .lavice = 735,
    .papir = {12, 4, 620, 884},
    .kartaUdaju = {650, 24, 714, 84},
    .graf = {84, 850},
    .barometr = {808, 620},
    .zvetseni = 1.72,
    .vyska = {880, 42, 684, 40},
    .tlak = {1222, 42, 1010, 40},
    .dvojice = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[km]"},
    .vyhled = {1010, 200, 406, 535}};

class VyskaTlak : public kit::AltitudeChart {
public:
    explicit VyskaTlak(const kit::AltitudePlaces& = nalezato);

private:
    void zmena() override;
};

}  // namespace mf_vyska_tlak
