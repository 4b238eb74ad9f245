// How far air must cool before it drips: the drier it is, the further.
#pragma once

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rosny_bod {

class DewPoint : public kit::HumidityChart {
public:
    explicit DewPoint(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void drawCurves();
    void zmena() override;
    void posun(double t, double rh);  // moves the cursor

    double VLHKOST = 200;     // %: that of the trace; at first one that no control gives
    double predchoziX = 200;  // where the cursor was
};

}  // namespace mf_rosny_bod
