// How far air must cool before it drips: the drier it is, the further.
#pragma once

#include <optional>

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rosny_bod {

class DewPoint : public kit::HumidityChart {
public:
    explicit DewPoint(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void drawCurves();
    void zmena() override;
    void posun(double t, double rh);  // moves the cursor

    std::optional<double> VLHKOST;  // %: that of the trace
    double predchoziX = 0;          // px: where the cursor was
};

}  // namespace mf_rosny_bod
