// The small globe on which the user picks a place, with its latitude and longitude beside it.
#pragma once

#include <functional>

#include "sims/gravitation/common/globe.h"
#include "stage/controls/stepper.h"
#include "stage/item.h"

namespace gp_mesic_geol {

class PlaceGlobe : public stage::Item {
public:
    PlaceGlobe();

    kit::Place where() const { return {MCciselnikSirka.value(), MCciselnikDelka.value()}; }
    void setPlace(kit::Place);       // in whole degrees; silently
    void nakresliZemi();             // turned so that the place faces the viewer
    std::function<void()> onChange;  // the user has chosen another place

private:
    void globeKlik(stage::Point);
    stage::Stepper& addStepper(const char* name, double y, double limit);

    kit::Globe earth;
    stage::Item &MCkresleni, &MCspendlik, &MCklikani;   // the land, the pin, what takes the finger
    stage::Stepper &MCciselnikSirka, &MCciselnikDelka;  // latitude, longitude
};

}  // namespace gp_mesic_geol
