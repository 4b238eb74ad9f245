// The layers of the atmosphere for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_atmosfera/mf_atmosfera.h"

namespace mf_atmosfera {

class MCatmosfera_1 : public Atmosphere {
public:
    MCatmosfera_1()
        : Atmosphere({.sceneSize = {600, 960},
                      .sliderX = 24,
                      .thumb = 40,
                      .namesX = 210,
                      .flightFrom = 130,
                      .flightTo = 580,
                      .balloonX = 366,
                      .auroraX = 450,
                      .card = {4, 898, 592, 58},
                      .stepper = {28, 906, 126, 42},
                      .temperature = {316, 912},
                      .pressure = {520, 912},
                      .letterSize = 24,
                      .logo = {530, 380},
                      .isUpright = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCatmosfera_1>>("mf_atmosfera_vert");

}  // namespace mf_atmosfera
