// The speed control of both screens, and the panel on which the traced point is chosen.
#pragma once

#include <array>

#include "sims/mechanics/mech_kolo/model.h"
#include "stage/controls.h"

namespace mech_kolo {

// Slower and faster, with a marker between them on a scale from 20 to 100 degrees a second.
class SpeedControl : public stage::Item {
public:
    SpeedControl();
    void show(double rychlost);

    stage::Button& bInterval1;  // slower
    stage::Button& bInterval2;  // faster

private:
    stage::Item& MCrychlost = add("MCrychlost");  // the marker
};

// Four buttons around the standing bike, each with an arrow to its point. (0, 0) is the bike's own.
class PointChooser : public stage::Item {
public:
    explicit PointChooser(double scale);  // of the bike

    stage::Item& leg = add("leg");  // shows where the knee will be while there is no rider
    std::array<stage::Button*, 4> pointButtons;
};

constexpr stage::Colour traceColour = 0xFF6600;

// The button that changes the rider.
stage::Button& addRiderButton(stage::Item& scene, const std::string& name, double x, double y,
                              double size);

}  // namespace mech_kolo
