#include "common/spring.h"

#include <algorithm>

#include "common/art.h"

namespace kit {

void Spring::setHeight(double height) {
    length = std::max(height, 0.0);
    art.clear();
    spring(art, length, wide, turns, wire);
}

}  // namespace kit
