#include "common/spring.h"

#include <algorithm>

#include "common/art.h"

namespace kit {

void Spring::setHeight(double height) {
    shape.pose == hangs ? stretch(height) : Item::setHeight(height);
}

void Spring::setWidth(double width) { shape.pose == lies ? stretch(width) : Item::setWidth(width); }

std::optional<stage::Rect> Spring::box() const {
    if (shape.pose == lies) return stage::Rect{0, -shape.width / 2, length, shape.width};
    return stage::Rect{-shape.width / 2, 0, shape.width, length};
}

void Spring::stretch(double to) {
    length = std::max(to, 0.0);
    art.clear();
    if (shape.pose == hangs) return spring(art, length, shape.width, shape.turns, shape.wire);
    stage::Drawing hanging;
    spring(hanging, length, shape.width, shape.turns, shape.wire);
    art.add(hanging, {0, 1, 1, 0, 0, 0});
}

}  // namespace kit
