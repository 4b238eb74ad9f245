// Rings of sound that grow out of the picture.
#pragma once

#include <algorithm>
#include <cmath>

#include "stage/item.h"

namespace kit {

constexpr stage::Colour ringBlue = 0x2F6FB5;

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

// A ring around where it was sent out. It draws nothing itself: its scene draws them all at once.
class Ring : public stage::Item {
public:
    explicit Ring(bool isBlack) {
        if (isBlack) colour = stage::ColourChange::tint(0);
        finger = stage::Finger::through;
    }
    bool isBlack() const { return !colour.isNone(); }

    double radius = 0;  // px

protected:
    std::optional<stage::Rect> box() const override {
        return stage::Rect{-radius, -radius, 2 * radius, 2 * radius};
    }
};

}  // namespace kit
