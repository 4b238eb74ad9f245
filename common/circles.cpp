#include "common/circles.h"

#include <cmath>

namespace kit {

stage::Point prusecikKruznic(double x1, double y1, double x2, double y2, double r1, double r2,
                             bool onLeft) {
    const double dx = x1 - x2, dy = y1 - y2;
    const double d = std::sqrt(dx * dx + dy * dy);
    const double a = (d * d + r1 * r1 - r2 * r2) / (2 * d);  // to the foot of the common chord
    const double h = std::sqrt(r1 * r1 - a * a);             // half the chord
    const double turn = onLeft ? 1 : -1;
    return {x1 - dx * a / d - turn * (dy / d) * h, y1 - dy * a / d + turn * (dx / d) * h};
}

stage::Point najdiPrusecik(stage::Point middle, double radius, stage::Point from,
                           stage::Point direction, bool leftmost) {
    // |from + t direction - middle| = radius
    const stage::Point w = from - middle;
    const double a = direction.x * direction.x + direction.y * direction.y,
                 b = w.x * direction.x + w.y * direction.y,
                 c = w.x * w.x + w.y * w.y - radius * radius;
    const double discriminant = b * b - a * c;
    if (discriminant < 0) return from;
    const double root =
        (direction.x < 0) == leftmost ? std::sqrt(discriminant) : -std::sqrt(discriminant);
    return from + direction * ((root - b) / a);
}

}  // namespace kit
