// Water in a tank that is tilted: how far it reaches in each row of px.
#pragma once

#include <array>
#include <optional>

#include "stage/geometry.h"

namespace mat_pythagoras {

class Tank {
public:
    // Its corners on the scene, in order around it, and how the side from the first to the second
    // one is turned, 0 to 360 degrees: at 0 the tank hangs below that side.
    Tank(const std::array<stage::Point, 4>& corners, double side, double tilt);

    stage::Point lowest, highest;  // corners

    struct Row {
        double from, to;  // px from the lowest corner
    };
    std::optional<Row> row(int height) const;  // px above the lowest corner

private:
    double side;     // px
    double tilt;     // degrees
    int heights[3];  // px: how high the other corners stand above the lowest, rising
    // Of the two walls that meet in the lowest corner the one that reaches higher: a row meets it
    // at x = height tan(tilt), or else at x = -height cot(tilt). The wall opposite lies to its
    // right (1) or left (-1).
    bool usesTangent;
    int toOpposite;
};

}  // namespace mat_pythagoras
