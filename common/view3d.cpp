#include "common/view3d.h"

#include <cmath>

namespace kit {

using stage::Point;

// --- Turns

Point3 turnedX(Point3 p, double degrees) {
    const double a = stage::radians(degrees), c = std::cos(a), s = std::sin(a);
    return {p.x, p.y * c - p.z * s, p.y * s + p.z * c};
}

Point3 turnedY(Point3 p, double degrees) {
    const double a = stage::radians(degrees), c = std::cos(a), s = std::sin(a);
    return {p.x * c + p.z * s, p.y, -p.x * s + p.z * c};
}

Point3 turnedZ(Point3 p, double degrees) {
    const double a = stage::radians(degrees), c = std::cos(a), s = std::sin(a);
    return {p.x * c - p.y * s, p.x * s + p.y * c, p.z};
}

Point3 dejSouradnice(Point3 view, Point3 p) { return turnedX(turnedZ(p, view.z), view.x); }

Point3 dejSouradniceZpet(Point3 view, Point3 p) { return turnedZ(turnedX(p, -view.x), -view.z); }

Point3 dejSouradniceZYX(Point3 view, Point3 p) {
    return turnedX(turnedY(turnedZ(p, view.z), view.y), view.x);
}

Point3 dejOtoceni(double angle, Point3 p, Point3 middle) {
    const double dy = p.y - middle.y, dz = p.z - middle.z;
    return {p.x, middle.y + dz * std::sin(angle) + dy * std::cos(angle),
            middle.z + dz * std::cos(angle) - dy * std::sin(angle)};
}

Point3 dejOtoceniXY(double angle, Point3 p, Point3 middle) {
    const double dx = p.x - middle.x, dy = p.y - middle.y;
    return {middle.x + dx * std::cos(angle) - dy * std::sin(angle),
            middle.y + dx * std::sin(angle) + dy * std::cos(angle), p.z};
}

// --- Solid things

Point View::image(Point3 p) const {
    const Point3 seen = turned(p);
    return {seen.x, seen.y};
}

stage::Matrix View::plane(Point3 at, Point3 alongX, Point3 alongY) const {
    const Point u = image(alongX), v = image(alongY), place = onScene(at);
    return {u.x, u.y, v.x, v.y, place.x, place.y};
}

Point View::across(Point3 axis) const {
    const Point u = image(axis);
    const double length = std::hypot(u.x, u.y);
    if (length == 0) return {0, -1};  // seen from its end
    const Point n = Point{u.y, -u.x} * (1 / length);
    return n.y > 0 || (n.y == 0 && n.x > 0) ? n * -1 : n;
}

void View::face(stage::Drawing& art, const std::vector<Point3>& corners) const {
    std::vector<Point> points;
    for (const Point3& corner : corners) points.push_back(image(corner));
    art.polygon(points);
}

stage::Gradient shine(const View& view, Point3 axis, Point middle, double radius,
                      const std::vector<stage::Stop>& tones) {
    const Point n = view.across(axis);
    return {.stops = tones,
            .box = {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius},
            .turn = stage::degrees(std::atan2(-n.y, -n.x))};
}

void cylinder(stage::Item& item, const View& view, Point3 from, Point3 to, double radius,
              const std::vector<stage::Stop>& tones, const stage::LineStyle& outline) {
    const Point3 axis = to - from;
    const Point n = view.across(axis) * radius, across = n * -2, along = view.image(axis);
    item.moveTo(view.onScene(from) + n);
    item.pen.clear();
    item.pen.fill(shine(view, axis, n * -1, radius, tones))
        .polygon({{}, across, across + along, along})
        .endFill();
    item.pen.line(outline).moveTo(0, 0).lineTo(along);
    item.pen.moveTo(across).lineTo(across.x + along.x, across.y + along.y);
}

}  // namespace kit
