// How much water a cubic metre of air holds: the warmer it is, the more.
#pragma once

#include <optional>

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_abs_vlhkost {

class AbsoluteHumidity : public kit::HumidityChart {
public:
    explicit AbsoluteHumidity(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void drawCurves();
    void zmena() override;
    void posun(double t, double rh);  // moves the cursor
    // Shows the dew point, pale unless `normal`; nothing unless `show`.
    void zaokrouhlit_rosny_bod(double value, int places, bool normal, bool show);

    std::optional<double> VLHKOST;  // %: that of the trace
    double predchoziX = 0;          // px: where the cursor was
};

}  // namespace mf_abs_vlhkost
