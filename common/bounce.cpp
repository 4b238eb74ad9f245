#include "common/bounce.h"

#include <cmath>

#include "stage/device.h"

namespace kit {

using stage::Point;

namespace {

bool touch(const Disc& a, const Disc& b) {
    return distance(a.vec->place(), b.vec->place()) <= a.polomer + b.polomer;
}

// Two discs push each other along the line of their centres; across it nothing changes.
void collide(Disc& a, Disc& b) {
    const Point apart = a.vec->place() - b.vec->place();
    const Point direction = stage::polar(1, std::atan2(apart.y, apart.x));
    const Point v = b.rychlost - a.rychlost;
    const double approach = v.x * direction.x + v.y * direction.y;
    if (approach <= 0) return;  // on their way apart
    const Point change = direction * (2 * approach / (a.hmotnost + b.hmotnost));
    a.rychlost = a.rychlost + change * b.hmotnost;
    b.rychlost = b.rychlost - change * a.hmotnost;
}

// Along one side of the box: turns a disc back at a wall, if it is on its way into the wall.
void bounce(double& speed, double middle, double radius, double end) {
    if ((middle - radius < 0 && speed < 0) || (middle + radius > end && speed > 0)) speed = -speed;
}

}  // namespace

void Disc::release(Point place, double v) {
    vec->moveTo(place);
    uhel = stage::radians(std::floor(360 * stage::random()));
    rychlost = stage::polar(v, uhel);
}

void moveDiscs(std::vector<Disc>& discs, double width, double height) {
    for (Disc& a : discs) {
        for (Disc& b : discs) {
            if (&a != &b && touch(a, b)) collide(a, b);
        }
        bounce(a.rychlost.x, a.vec->x, a.polomer, width);
        bounce(a.rychlost.y, a.vec->y, a.polomer, height);
        a.vec->moveTo(a.vec->place() + a.rychlost);
    }
}

}  // namespace kit
