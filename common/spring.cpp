#include "common/spring.h"

#include <algorithm>

#include "common/art.h"

namespace kit {

void Spring::setHeight(double height) { pose == hangs ? stretch(height) : Item::setHeight(height); }

void Spring::setWidth(double width) { pose == lies ? stretch(width) : Item::setWidth(width); }

std::optional<stage::Rect> Spring::box() const {
    if (pose == lies) return stage::Rect{0, -wide / 2, length, wide};
    return stage::Rect{-wide / 2, 0, wide, length};
}

void Spring::stretch(double to) {
    length = std::max(to, 0.0);
    art.clear();
    if (pose == hangs) return spring(art, length, wide, turns, wire);
    stage::Drawing hanging;
    spring(hanging, length, wide, turns, wire);
    art.add(hanging, {0, 1, 1, 0, 0, 0});
}

}  // namespace kit
