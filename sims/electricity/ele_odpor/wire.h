// The wire to scale, 1 px for 1.2 mm, in rows across the scene as long as they fit.
#pragma once

#include "stage/drawing.h"

namespace ele_odpor {

constexpr double mmPerPx = 1.2;

struct Wire {
    double radius;  // px
    double length;  // px
    stage::Colour colour;
    double start;  // px: where it begins on its first row

    bool isThin() const { return radius <= 0.5; }
    double rowHeight() const { return 2 * radius + 3; }  // px from row to row
    double turns() const;                                // how often it goes on in the next row
};

// False: it is too long for the height.
bool drawWire(stage::Drawing&, const Wire&, double height);

}  // namespace ele_odpor
