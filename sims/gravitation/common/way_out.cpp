#include "sims/gravitation/common/way_out.h"

#include <algorithm>
#include <cmath>

#include "stage/palette.h"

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
    const double x = std::clamp(thing.x, picture.x + margin, picture.right() - margin);
    const bool below = x >= cover.x && x < cover.right();
    const double top = below ? cover.bottom() : picture.y;
    const double y = std::clamp(thing.y, top + margin, picture.bottom() - margin);
    visible = thing.x < picture.x || thing.x > picture.right() || thing.y < top ||
              thing.y > picture.bottom();
    moveTo(x, y);
    rotation = stage::degrees(std::atan2(thing.x - x, y - thing.y));
}

}  // namespace kit
