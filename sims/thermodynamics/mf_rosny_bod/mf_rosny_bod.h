// How far air must cool before it drips: the drier it is, the further.
#pragma once

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rosny_bod {

class RosnyBod : public kit::HumidityChart {
public:
    explicit RosnyBod(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void nakresliKrivky();
    void zmena() override;
    void posun(double t, double rh);

    double VLHKOST = 200;  // %: that of the trace; at first one that no control gives
    double predchoziX = 200;
};

}  // namespace mf_rosny_bod
