// Galileo's thermometer for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_galileo_teplomer/mf_galileo_teplomer.h"

namespace mf_galileo_teplomer {

class VERTmf_galileo_teplomer_1 : public GalileoTeplomer {
public:
    VERTmf_galileo_teplomer_1()
        : GalileoTeplomer({.velikost = {260, 416, 12},
                           .teplomer = 137,
                           .posuvnik = 217,
                           .karta = {181, 12, 74, 372},
                           .ciselnik = {184, 340, 68, 30},
                           .nadoba = {45, 32, 52, 366},
                           .banky = 1,
                           .svisle = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_galileo_teplomer_1>>("mf_galileo_teplomer_vert");

}  // namespace mf_galileo_teplomer
