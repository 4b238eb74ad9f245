// The less air presses on water, the cooler it boils. Beside the pot stands what makes the
// pressure.
#pragma once

#include "common/pair.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "sims/thermodynamics/common/boiling_water.h"
#include "sims/thermodynamics/common/cut_readout.h"
#include "sims/thermodynamics/mf_teplota_varu/gauges.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mf_teplota_varu {

struct Layout {
    stage::SceneSize sceneSize{1440, 900};
    double benchY = 690;
    stage::Rect chartCard{12, 4, 620, 884}, panel{650, 714, 766, 172};
    stage::Point chart{70, 850};
    double potX = 800, potScale = 1.3;
    kit::BoilingPot::Letters thermometer{};
    double deviceX = 1180;  // of the pump and of the cooker
    stage::Rect readoutCard{650, 24, 714, 76};
    kit::CutReadout::Place pressure{890, 42, 676, 38}, temperature{1230, 42, 1076, 38};
    stage::Point barometer{1030, 230}, gauge{1295, 250};
    double gaugeScale = 0.72;
    kit::PairPlace pair{.x = 676,
                        .y = 760,
                        .width = 714,
                        .symbol = "p",
                        .unit = "[kPa]",
                        .twoLines = true,
                        .height = 66};
    bool isUpright = false;
};

class BoilingPoint : public stage::Module {
public:
    explicit BoilingPoint(const Layout& = {});

private:
    // Their pipes lead to the pot's lid and to the gauge.
    void buildPump(stage::Point lid, double gaugeY);
    void buildCooker(stage::Point lid, double gaugeY);
    void addTea();
    void tlacitkoKlikReload();  // back to normal pressure
    void zmena();               // after every change
    void showDevices(double p);

    const bool isUpright;
    stage::Item& cards = add("cards");
    kit::AxisChart chart;
    kit::CutReadout pressure, temperature;
    kit::BoilingPot& MCvariciVoda;
    stage::Item& tea = add("tea");  // where no device changes the pressure
    stage::Item &MCvyveva = add("MCvyveva"), &MCpapinak = add("MCpapinak");  // pump, cooker
    Barometer& MCbarometr = add<Barometer>("MCbarometr");
    PressureGauge& MCmanometrVyveva = add<PressureGauge>("MCmanometrVyveva", PressureGauge::vacuum);
    PressureGauge& MCmanometrPapinak =
        add<PressureGauge>("MCmanometrPapinak", PressureGauge::overpressure);
    kit::Pair pair;
    stage::Button& tlacitkoReload;  // back to normal pressure
};

}  // namespace mf_teplota_varu
