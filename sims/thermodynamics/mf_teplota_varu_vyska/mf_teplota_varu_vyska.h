// On a mountain the barometer sinks, and so does the thermometer in boiling water.
#pragma once

#include "common/pair.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "sims/thermodynamics/common/boiling_water.h"
#include "sims/thermodynamics/common/cut_readout.h"
#include "sims/thermodynamics/common/mercury_barometer.h"
#include "stage/module.h"

namespace mf_teplota_varu_vyska {

struct Rozvrzeni {
    stage::SceneSize velikost{1440, 900};
    double lavice = 732;
    stage::Rect papir{12, 14, 620, 872}, kartaUdaju{650, 27, 736, 76}, panel{650, 764, 766, 122};
    stage::Point graf{84, 834};
    stage::Point barometr{812, 620};
    double zvetseni = 1.7;
    double hrnec = 1196, zvetseniHrnce = 1.7;  // px: the pot's middle
    kit::CutReadout::Place vyska{814, 48, 664, 31}, tlak{1046, 48, 884, 31};
    kit::CutReadout::Place teplota{1304, 48, 1172, 31};
    kit::PairPlace dvojice{
        .x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[m]", .height = 62};
    bool svisle = false;
};

class TeplotaVaruVyska : public stage::Module {
public:
    explicit TeplotaVaruVyska(const Rozvrzeni& = {});

private:
    void nakresliKrivku();
    void zmena();

    const bool svisle;
    stage::Item& karty = add("karty");
    kit::AxisChart graf;
    kit::CutReadout vyska, tlak, teplota;
    kit::MercuryBarometer& MCbarometr;
    kit::BoilingPot& MCvariciVoda = add<kit::BoilingPot>("MCvariciVoda");
    kit::Pair dvojice;
};

}  // namespace mf_teplota_varu_vyska
