// The air's pressure falls with the altitude: half of the air lies below 5.5 km.
#pragma once

#include "sims/thermodynamics/common/altitude_chart.h"

namespace mf_vyska_tlak {

const kit::AltitudePlaces nalezato{
    .lavice = 735,
    .papir = {12, 14, 620, 872},
    .kartaUdaju = {650, 250, 350, 220},
    .graf = {84, 850},
    .barometr = {1196, 606},
    .zvetseni = 1.95,
    .vyska = {898, 280, 674, 42},
    .tlak = {898, 380, 674, 42},
    .dvojice = {.x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[km]", .height = 62}};

class VyskaTlak : public kit::AltitudeChart {
public:
    explicit VyskaTlak(const kit::AltitudePlaces& = nalezato);

private:
    void zmena() override;
};

}  // namespace mf_vyska_tlak
