#include "common/view3d.h"

#include <cmath>

#include "stage/geometry.h"

namespace kit {

Point3 dejSouradnice(Point3 pohled, Point3 p) {
    const double gama = stage::radians(pohled.z), beta = stage::radians(pohled.x);
    const double x = p.x * std::cos(gama) - p.y * std::sin(gama);
    const double y = p.x * std::sin(gama) + p.y * std::cos(gama);
    return {x, y * std::cos(beta) - p.z * std::sin(beta),
            y * std::sin(beta) + p.z * std::cos(beta)};
}

Point3 dejOtoceni(double uhel, Point3 p, Point3 stred) {
    const double dy = p.y - stred.y, dz = p.z - stred.z;
    return {p.x, stred.y + dz * std::sin(uhel) + dy * std::cos(uhel),
            stred.z + dz * std::cos(uhel) - dy * std::sin(uhel)};
}

}  // namespace kit
