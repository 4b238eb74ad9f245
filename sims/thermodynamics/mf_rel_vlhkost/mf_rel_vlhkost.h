// The same water in warmer air makes "drier" air. Above 100 % it falls out.
#pragma once

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rel_vlhkost {

class RelativeHumidity : public kit::HumidityChart {
public:
    explicit RelativeHumidity(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void drawCurves();
    void zmena() override;
    void posun(double t, double td);  // moves the cursor

    double Rosny_Bod = 200;  // degrees: that of the trace; at first one that no control gives
    double predchoziX = 200, predchoziY = 100;  // where the cursor was
};

}  // namespace mf_rel_vlhkost
