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
    double side;       // px
    double tilt;       // degrees
    int heights[3];    // px: how high the other corners stand above the lowest
    int sign;          // in the middle, which way the row goes from the wall that it is measured by
    bool usesTangent;  // by which of two walls it is measured there
};

}  // namespace mat_pythagoras
