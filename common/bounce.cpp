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
    const Point odB = a.vec->place() - b.vec->place();
    const Point smer = stage::polar(1, std::atan2(odB.y, odB.x));
    const Point v = b.rychlost - a.rychlost;
    const double sblizovani = v.x * smer.x + v.y * smer.y;
    if (sblizovani <= 0) return;  // on their way apart
    const Point zmena = smer * (2 * sblizovani / (a.hmotnost + b.hmotnost));
    a.rychlost = a.rychlost + zmena * b.hmotnost;
    b.rychlost = b.rychlost - zmena * a.hmotnost;
}

// Turned back at a wall, if it is on its way into it.
void odraz(double& rychlost, double stred, double polomer, double konec) {
    if ((stred - polomer < 0 && rychlost < 0) || (stred + polomer > konec && rychlost > 0))
        rychlost = -rychlost;
}

}  // namespace

void Disk::vypust(Point kde, double v) {
    vec->moveTo(kde);
    uhel = stage::radians(std::floor(360 * stage::random()));
    rychlost = stage::polar(v, uhel);
}

void krokDisku(std::vector<Disk>& disky, double sirka, double vyska) {
    for (Disk& a : disky) {
        for (Disk& b : disky) {
            if (&a != &b && testSrazky(a, b)) srazkaKouli(a, b);
        }
        odraz(a.rychlost.x, a.vec->x, a.polomer, sirka);
        odraz(a.rychlost.y, a.vec->y, a.polomer, vyska);
        a.vec->moveTo(a.vec->place() + a.rychlost);
    }
}

}  // namespace kit
