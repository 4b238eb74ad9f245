#include "common/circles.h"

#include <cmath>

namespace kit {

stage::Point prusecikKruznic(double x1, double y1, double x2, double y2, double r1, double r2, bool side) {
    const double dx = x1 - x2, dy = y1 - y2;
    const double d = std::sqrt(dx * dx + dy * dy);
    const double a = (d * d + r1 * r1 - r2 * r2) / (2 * d);  // to the foot of the common chord
    const double h = std::sqrt(r1 * r1 - a * a);             // half the chord
    const double turn = side ? 1 : -1;
    return {x1 - dx * a / d - turn * (dy / d) * h, y1 - dy * a / d + turn * (dx / d) * h};
}

}  // namespace kit
