// Rings of sound that grow out of the picture.
#pragma once

#include <algorithm>
#include <cmath>

#include "stage/drawing.h"

namespace kit {

// The arcs of a ring that lie between two heights, in the present line style. Whole rings many
// times as large as the screen would take three times as long to paint.
inline void ringBetween(stage::Drawing& pen, stage::Point centre, double radius, double top,
                        double bottom) {
    const auto angle = [&](double y) {
        return stage::degrees(std::asin(std::clamp((y - centre.y) / radius, -1.0, 1.0)));
    };
    const double from = angle(top), to = angle(bottom);
    pen.arc(centre.x, centre.y, radius, from, to);
    pen.arc(centre.x, centre.y, radius, 180 - to, 180 - from);
}

}  // namespace kit
