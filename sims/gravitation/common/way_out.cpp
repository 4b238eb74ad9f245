#include "sims/gravitation/common/way_out.h"

#include <algorithm>
#include <cmath>

#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

WayOut::WayOut(const stage::Rect& picture, const stage::Rect& cover)
    : picture(picture), cover(cover) {
    // An arrow that points up, its tip at (0, 0); its white rim is seen before trees, too.
    stage::Drawing arrow;
    arrow.line(0.12, stage::palette::card).fill(stage::palette::position);
    arrow.polygon(
        {{0, 0}, {0.36, 0.42}, {0.12, 0.42}, {0.12, 1}, {-0.12, 1}, {-0.12, 0.42}, {-0.36, 0.42}});
    arrow.endFill();
    const double length = 0.08 * std::min(picture.width, picture.height);
    art.add(arrow, {length, 0, 0, length, 0, 0});
    finger = stage::Finger::through;
    visible = false;
}

void WayOut::pointTo(stage::Point thing) {
    constexpr double margin = 6;  // px from the edge to the arrow's tip
    // A long screen shows more than the scene at its sides, a high one above it.
    const stage::Stage& screen = stage::Stage::now();
    stage::Bounds seen;
    seen.add(picture);
    seen.add(parent()->fromScreen({0, 0}));
    seen.add(parent()->fromScreen({screen.width, screen.height}));
    seen.bottom = picture.bottom();

    const double x = std::clamp(thing.x, seen.left + margin, seen.right - margin);
    const bool below = x >= cover.x && x < cover.right();
    // The app's own strip lies over the upper right corner.
    const bool corner = x > seen.right - 0.06 * picture.width;
    if (below)
        seen.top = cover.bottom();
    else if (corner)
        seen.top += 0.2 * picture.height;
    const double y = std::clamp(thing.y, seen.top + margin, seen.bottom - margin);
    visible = !seen.holds(thing);
    moveTo(x, y);
    rotation = stage::degrees(std::atan2(thing.x - x, y - thing.y));
}

}  // namespace kit
