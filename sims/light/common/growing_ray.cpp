#include "sims/light/common/growing_ray.h"

namespace kit {

using stage::Point;

void DashPen::next() {
    if (++pocet <= pokolika) return;
    sudylichy = !sudylichy;
    pocet = 0;
}

void GrowingRay::start(Point from) {
    end = from;
    drawing->moveTo(from);
}

void GrowingRay::aimAt(Point there) {
    const Point way = there - end;
    velocity = way * (step / std::hypot(way.x, way.y));
}

void GrowingRay::aimAwayFrom(Point there) { aimAt(end + end - there); }

bool GrowingRay::isPast(double x) const { return velocity.x < 0 ? end.x < x : end.x > x; }

bool GrowingRay::growTo(double x) {
    grow();
    if (!isPast(x)) return false;
    end = {x, end.y - (end.x - x) * velocity.y / velocity.x};
    return true;
}

void GrowingRay::draw() { drawing->lineTo(end); }

void GrowingRay::draw(const DashPen& pen) {
    if (pen.sudylichy)
        draw();
    else
        drawing->moveTo(end);
}

}  // namespace kit
