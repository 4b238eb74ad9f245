// Water in a tank that is tilted: how far it reaches in each row of px.
#pragma once

#include <array>
#include <optional>

#include "stage/geometry.h"

namespace mat_pythagoras {

class Nadrz {
public:
    // Its corners on the scene, in order around it, and how the side from the first to the second
    // one is turned, 0 to 360 degrees: at 0 the tank hangs below that side.
    Nadrz(const std::array<stage::Point, 4>& rohy, double strana, double sklon);

    stage::Point nejnizsi, nejvyssi;  // corners

    struct Radek {
        double od, po;  // px from the lowest corner
    };
    std::optional<Radek> radek(int vyska) const;  // px above the lowest corner

private:
    double strana;   // px
    double sklon;    // degrees
    int hloubka[3];  // px: how high the other corners stand above the lowest
    int znamenko;    // in the middle, which way the row goes from the wall that it is measured by
    bool tangens;    // by which of two walls it is measured there
};

}  // namespace mat_pythagoras
