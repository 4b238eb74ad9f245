#include "common/circles.h"

#include <cmath>

namespace kit {

stage::Point prusecikKruznic(double x1, double y1, double x2, double y2, double r1, double r2,
                             bool side) {
    const double dx = x1 - x2, dy = y1 - y2;
    const double d = std::sqrt(dx * dx + dy * dy);
    const double a = (d * d + r1 * r1 - r2 * r2) / (2 * d);  // to the foot of the common chord
    const double h = std::sqrt(r1 * r1 - a * a);             // half the chord
    const double turn = side ? 1 : -1;
    return {x1 - dx * a / d - turn * (dy / d) * h, y1 - dy * a / d + turn * (dx / d) * h};
}

stage::Point najdiPrusecik(stage::Point stred, double polomer, stage::Point bod, stage::Point smer,
                           bool vlevo) {
    // |bod + t smer - stred| = polomer
    const stage::Point w = bod - stred;
    const double a = smer.x * smer.x + smer.y * smer.y, b = w.x * smer.x + w.y * smer.y,
                 c = w.x * w.x + w.y * w.y - polomer * polomer;
    const double diskriminant = b * b - a * c;
    if (diskriminant < 0) return bod;
    const double odmocnina =
        (smer.x < 0) == vlevo ? std::sqrt(diskriminant) : -std::sqrt(diskriminant);
    return bod + smer * ((odmocnina - b) / a);
}

}  // namespace kit
