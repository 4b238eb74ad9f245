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

    kit::Place misto() const { return {MCciselnikSirka.value(), MCciselnikDelka.value()}; }
    void nastavMisto(kit::Place);    // in whole degrees; silently
    void nakresliZemi();             // turned so that the place faces the viewer
    std::function<void()> onChange;  // the user has chosen another place

private:
    void globeKlik(stage::Point);
    stage::Stepper& ciselnik(const char* jmeno, double y, double krajni);

    kit::Globe zeme;
    stage::Item &MCkresleni, &MCspendlik, &MCklikani;
    stage::Stepper &MCciselnikSirka, &MCciselnikDelka;
};

}  // namespace gp_mesic_geol
