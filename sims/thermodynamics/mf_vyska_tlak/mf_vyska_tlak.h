// The air's pressure falls with the altitude: half of the air lies below 5.5 km.
#pragma once

#include "common/pair.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "sims/thermodynamics/common/cut_readout.h"
#include "sims/thermodynamics/common/mercury_barometer.h"
#include "stage/module.h"

namespace mf_vyska_tlak {

struct Rozvrzeni {
    stage::SceneSize velikost{1440, 900};
    double lavice = 735;
    stage::Rect papir{12, 14, 620, 872}, kartaUdaju{650, 250, 350, 220}, panel{650, 764, 766, 122};
    stage::Point graf{84, 850};
    stage::Point barometr{1196, 606};
    double zvetseni = 1.95;
    kit::CutReadout::Place vyska{898, 280, 674, 42}, tlak{898, 380, 674, 42};
    kit::PairPlace dvojice{
        .x = 676, .y = 825, .width = 714, .symbol = "h", .unit = "[km]", .height = 62};
    bool svisle = false;
};

class VyskaTlak : public stage::Module {
public:
    explicit VyskaTlak(const Rozvrzeni& = {});

private:
    void nakresliKrivku();
    void zmena();

    stage::Item& karty = add("karty");
    kit::AxisChart graf;
    kit::CutReadout vyska, tlak;
    kit::MercuryBarometer& MCbarometr;
    kit::Pair dvojice;
};

}  // namespace mf_vyska_tlak
