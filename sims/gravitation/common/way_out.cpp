#include "sims/gravitation/common/way_out.h"

#include <algorithm>
#include <cmath>

#include "common/computer.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {
namespace {

constexpr double halfWidth = 0.36;  // of the arrow, in its lengths
double lengthIn(const stage::Rect& picture) {
    return 0.08 * std::min(picture.width, picture.height);
}

}  // namespace

WayOut::WayOut(const stage::Rect& picture, const stage::Rect& cover)
    : picture(picture), cover(cover) {
    // An arrow that points up, its tip at (0, 0); its white rim is seen before trees, too.
    stage::Drawing arrow;
    arrow.line(0.12, stage::palette::card).fill(stage::palette::position);
    arrow.polygon({{0, 0},
                   {halfWidth, 0.42},
                   {0.12, 0.42},
                   {0.12, 1},
                   {-0.12, 1},
                   {-0.12, 0.42},
                   {-halfWidth, 0.42}});
    arrow.endFill();
    const double length = lengthIn(picture);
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
    seen.right = rightEdge(*scene());
    seen.bottom = picture.bottom();

    const double x = std::clamp(thing.x, seen.left + margin, seen.right - margin);
    const bool isBelowCover = x >= cover.x && x < cover.right();
    const stage::Rect strip = parent()->toScreen().inverse().mapBounds(screen.stripBox());
    const double aside = halfWidth * lengthIn(picture);  // px
    const bool isBelowStrip = strip.width > 0 && x > strip.x - aside;
    const bool hasSkyAbove = cover.y - seen.top > 40;  // px: room for the thing and the arrow
    if (isBelowCover && !(hasSkyAbove && thing.y < cover.y))
        seen.top = cover.bottom();
    else if (isBelowStrip)
        seen.top = strip.bottom() + aside;
    const double y = std::clamp(thing.y, seen.top + margin, seen.bottom - margin);
    visible = !seen.contains(thing);
    moveTo(x, y);
    rotation = stage::degrees(std::atan2(thing.x - x, y - thing.y));
}

double rightEdge(const stage::Module& scene) {
    const double w = scene.size.width, h = scene.size.height;
    const stage::Stage& screen = stage::Stage::now();
    const bool upright = w < h;             // on a phone it is as high as the screen is long,
    if (upright && onComputer()) return w;  // on a computer it stands between two panels
    const double across = upright ? std::min(screen.width, screen.height) : screen.width,
                 down = upright ? std::max(screen.width, screen.height) : screen.height;
    return w / 2 + across / std::min(across / w, down / h) / 2;
}

}  // namespace kit
