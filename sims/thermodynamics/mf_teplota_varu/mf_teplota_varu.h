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

struct Rozvrzeni {
    stage::SceneSize velikost{1440, 900};
    double lavice = 690;
    stage::Rect papir{12, 4, 620, 884}, panel{650, 714, 766, 172};
    stage::Point graf{70, 850};
    double hrnec = 800, zvetseniHrnce = 1.3;
    kit::BoilingPot::Letters teplomer{};
    double pristroj = 1180;               // x of the pump and of the cooker
    stage::Rect udaje{650, 24, 714, 76};  // the card of the readouts
    kit::CutReadout::Place tlak{890, 42, 676, 38}, teplota{1230, 42, 1076, 38};
    stage::Point barometr{1030, 230}, manometr{1295, 250};
    double zvetseniMeridel = 0.72;
    kit::PairPlace dvojice{.x = 676,
                           .y = 760,
                           .width = 714,
                           .symbol = "p",
                           .unit = "[kPa]",
                           .twoLines = true,
                           .height = 66};
    bool svisle = false;
};

class TeplotaVaru : public stage::Module {
public:
    explicit TeplotaVaru(const Rozvrzeni& = {});

private:
    // Their pipes lead to the pot's lid and to the gauge.
    void postavVyvevu(stage::Point viko, double manometr);
    void postavPapinak(stage::Point viko, double manometr);
    void postavCaj();
    void tlacitkoKlikReload();
    void zmena();
    void ukazPristroje(double p);

    const bool svisle;
    stage::Item& karty = add("karty");
    kit::AxisChart graf;
    kit::CutReadout tlak, teplota;
    kit::BoilingPot& MCvariciVoda;
    stage::Item& caj = add("caj");  // where no device changes the pressure
    stage::Item &MCvyveva = add("MCvyveva"), &MCpapinak = add("MCpapinak");
    Barometr& MCbarometr = add<Barometr>("MCbarometr");
    Manometr& MCmanometrVyveva = add<Manometr>("MCmanometrVyveva", Manometr::podtlak);
    Manometr& MCmanometrPapinak = add<Manometr>("MCmanometrPapinak", Manometr::pretlak);
    kit::Pair dvojice;
    stage::Button& tlacitkoReload;
};

}  // namespace mf_teplota_varu
