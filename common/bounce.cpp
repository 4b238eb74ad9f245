#include "common/bounce.h"

#include <cmath>

#include "stage/device.h"

namespace kit {

using stage::Point;

namespace {

bool testSrazky(const Disk& a, const Disk& b) {
    return distance(a.vec->place(), b.vec->place()) <= a.polomer + b.polomer;
}

// They push each other along the line of their centres; across it nothing changes.
void srazkaKouli(Disk& a, Disk& b) {
    const Point apart = a.vec->place() - b.vec->place();
    const Point direction = stage::polar(1, std::atan2(apart.y, apart.x));
    const Point v = b.rychlost - a.rychlost;
    const double approach = v.x * direction.x + v.y * direction.y;
    if (approach <= 0) return;  // on their way apart
    const Point change = direction * (2 * approach / (a.hmotnost + b.hmotnost));
    a.rychlost = a.rychlost + change * b.hmotnost;
    b.rychlost = b.rychlost - change * a.hmotnost;
}

// Turned back at a wall, if it is on its way into it.
void bounce(double& rychlost, double middle, double polomer, double end) {
    if ((middle - polomer < 0 && rychlost < 0) || (middle + polomer > end && rychlost > 0))
        rychlost = -rychlost;
}

}  // namespace

void Disk::release(Point place, double v) {
    vec->moveTo(place);
    uhel = stage::radians(std::floor(360 * stage::random()));
    rychlost = stage::polar(v, uhel);
}

void moveDisks(std::vector<Disk>& disks, double width, double height) {
    for (Disk& a : disks) {
        for (Disk& b : disks) {
            if (&a != &b && testSrazky(a, b)) srazkaKouli(a, b);
        }
        bounce(a.rychlost.x, a.vec->x, a.polomer, width);
        bounce(a.rychlost.y, a.vec->y, a.polomer, height);
        a.vec->moveTo(a.vec->place() + a.rychlost);
    }
}

}  // namespace kit
