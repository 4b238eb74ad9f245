#include "sims/light/common/growing_ray.h"

namespace kit {

using stage::Point;

void DashPen::next() {
    if (++pocet <= pokolika) return;
    sudylichy = !sudylichy;
    pocet = 0;
}

void GrowingRay::start(Point from) {
    odkud = from;
    layer->moveTo(from);
}

void GrowingRay::aimAt(Point there) {
    const Point way = there - odkud;
    krok = way * (step / std::hypot(way.x, way.y));
}

void GrowingRay::aimAwayFrom(Point there) { aimAt(odkud + odkud - there); }

bool GrowingRay::isPast(double x) const { return krok.x < 0 ? odkud.x < x : odkud.x > x; }

bool GrowingRay::growTo(double x) {
    grow();
    if (!isPast(x)) return false;
    odkud = {x, odkud.y - (odkud.x - x) * krok.y / krok.x};
    return true;
}

void GrowingRay::draw() { layer->lineTo(odkud); }

void GrowingRay::draw(const DashPen& pen) {
    if (pen.sudylichy)
        draw();
    else
        layer->moveTo(odkud);
}

}  // namespace kit
