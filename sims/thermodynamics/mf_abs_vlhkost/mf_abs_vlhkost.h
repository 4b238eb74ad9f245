// How much water a cubic metre of air holds: the warmer it is, the more.
#pragma once

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_abs_vlhkost {

class AbsVlhkost : public kit::HumidityChart {
public:
    explicit AbsVlhkost(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void nakresliKrivky();
    void zmena() override;
    void posun(double t, double rh);
    void zaokrouhlit_rosny_bod(double value, int places, bool normal, int show);

    double VLHKOST = 200;  // %: that of the trace; at first one that no control gives
    double predchoziX = 200;
};

}  // namespace mf_abs_vlhkost
