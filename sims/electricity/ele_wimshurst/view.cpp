#include "sims/electricity/ele_wimshurst/view.h"

#include <cmath>

namespace ele_wimshurst {

using stage::Drawing;

void MachineView::update() {
    POSUN_Z = image({1, 0, 0});
    POSUN_X = image({0, 1, 0});
    POSUN_Y = image({0, 0, 1});
    const double X = stage::radians(otoceniX), Z = stage::radians(otoceniZ);
    UHELXY_Z0 = stage::degrees(std::atan(-std::cos(Z) * std::tan(X)));
}

int halfTurnSteps(double radius) {
    constexpr double deviation = 0.06;  // px between a chord and its arc
    return int(std::ceil(stage::pi / 2 / std::acos(1 - deviation / radius)));
}

namespace {

// `from`: the angle at which it begins.
void halfWall(Drawing& pen, const MachineView& view, const Cylinder& cylinder, double from) {
    std::vector<Point> points;
    const int steps = halfTurnSteps(cylinder.radius);
    for (int i = 0; i <= steps; ++i)
        points.push_back(view.onLayer(
            cylinder.axis.point(cylinder.x1, cylinder.radius, from + 180.0 * i / steps)));
    // The other rim is the same, further on.
    const Point along = view.POSUN_Z * (cylinder.x2 - cylinder.x1);
    for (std::size_t i = points.size(); i-- > 0;) points.push_back(points[i] + along);
    pen.polygon(points);
}

}  // namespace

void nearHalf(Drawing& pen, const MachineView& view, const Cylinder& cylinder) {
    halfWall(pen, view, cylinder, view.UHELXY_Z0 + 180);
}

void farHalf(Drawing& pen, const MachineView& view, const Cylinder& cylinder) {
    halfWall(pen, view, cylinder, view.UHELXY_Z0);
}

void Line::face(stage::Colour colour, std::initializer_list<Point3> corners) {
    std::vector<Point> points;
    for (const Point3& corner : corners) points.push_back(view.onLayer(corner));
    pen.fill(colour).polygon(points).endFill();
}

}  // namespace ele_wimshurst
