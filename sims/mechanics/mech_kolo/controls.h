// The speed control of both screens, and the panel on which the traced point is chosen.
#pragma once

#include <array>

#include "sims/mechanics/mech_kolo/model.h"
#include "stage/controls.h"

namespace mech_kolo {

// Slower and faster, with a marker between them on a scale from 20 to 100 degrees a second.
class SetRychlost : public stage::Item {
public:
    SetRychlost();
    void ukaz(double rychlost) { MCrychlost.x = 0.8 * rychlost - 6; }

    stage::Button& bInterval1;  // slower
    stage::Button& bInterval2;  // faster

private:
    stage::Item& MCrychlost = add("MCrychlost");
};

// Four buttons around the standing bike, each with an arrow to its point. (0, 0) is the bike's own.
class Sipky : public stage::Item {
public:
    explicit Sipky(double meritko);  // of the bike

    stage::Item& noha = add("noha");  // shows where the knee will be while there is no rider
    std::array<stage::Button*, 4> tlacitkoOrange;

private:
    stage::Item& sipky = add("sipky");
};

constexpr stage::Colour barvaStopy = 0xFF6600;

// The button that changes the rider.
stage::Button& tlacitkoJezdce(stage::Item& scene, const std::string& name, double x, double y,
                              double size);

}  // namespace mech_kolo
