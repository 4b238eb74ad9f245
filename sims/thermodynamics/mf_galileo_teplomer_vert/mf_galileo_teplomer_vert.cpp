// Galileo's thermometer for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_galileo_teplomer/mf_galileo_teplomer.h"

namespace mf_galileo_teplomer {

class VERTmf_galileo_teplomer_1 : public GalileoThermometer {
public:
    VERTmf_galileo_teplomer_1()
        : GalileoThermometer({.sceneSize = {260, 416, 12},
                              .thermometerX = 137,
                              .sliderX = 217,
                              .card = {181, 12, 74, 372},
                              .stepper = {184, 340, 68, 30},
                              .vessel = {45, 32, 52, 366},
                              .bulbScale = 1,
                              .isUpright = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_galileo_teplomer_1>>("mf_galileo_teplomer_vert");

}  // namespace mf_galileo_teplomer
