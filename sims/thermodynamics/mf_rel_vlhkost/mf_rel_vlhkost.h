// The same water in warmer air makes "drier" air. Above 100 % it falls out.
#pragma once

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rel_vlhkost {

class RelVlhkost : public kit::HumidityChart {
public:
    explicit RelVlhkost(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void nakresliKrivky();
    void zmena() override;
    void posun(double t, double td);

    double Rosny_Bod = 200;  // degrees: that of the trace; at first one that no control gives
    double predchoziX = 200, predchoziY = 100;
};

}  // namespace mf_rel_vlhkost
