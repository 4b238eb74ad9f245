// The same water in warmer air makes "drier" air. Above 100 % it falls out.
#pragma once

#include <optional>

#include "sims/thermodynamics/common/humidity_chart.h"

namespace mf_rel_vlhkost {

class RelativeHumidity : public kit::HumidityChart {
public:
    explicit RelativeHumidity(const kit::HumidityPlaces& = kit::humidityAcross);

private:
    void drawCurves();
    void zmena() override;
    void posun(double t, double td);  // moves the cursor

    std::optional<double> Rosny_Bod;  // degrees: that of the trace
    double predchoziX = 0;            // px: where the cursor was
};

}  // namespace mf_rel_vlhkost
