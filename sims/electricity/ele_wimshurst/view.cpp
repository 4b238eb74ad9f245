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

void halfWall(Drawing& pen, const MachineView& view, const Cylinder& cylinder, double from) {
    std::vector<Point> points;
    const int steps = halfTurnSteps(cylinder.radius);
    for (int i = 0; i <= steps; ++i)
        points.push_back(view.onLayer(
            cylinder.axis.point(cylinder.x1, cylinder.radius, from + 180.0 * i / steps)));
    const Point along =
        view.POSUN_Z * (cylinder.x2 - cylinder.x1);  // the other rim is the same, further on
    for (std::size_t i = points.size(); i-- > 0;) points.push_back(points[i] + along);
    pen.polygon(points);
}

void drawRod(Drawing& pen, const MachineView& view, const Cylinder& cylinder, stage::Colour outline,
             stage::Colour edge) {
    const Point middle = view.onLayer({cylinder.x1, cylinder.axis.y, cylinder.axis.z});
    pen.line(0.5, outline)
        .fill(kit::shine(view, {1, 0, 0}, middle, cylinder.radius,
                         {{0, edge}, {0.31, 0xFFFFFF}, {1, edge}}));
    nearHalf(pen, view, cylinder);
    pen.endFill();
}

void Line::face(stage::Colour colour, std::initializer_list<Point3> corners) {
    std::vector<Point> points;
    for (const Point3& corner : corners) points.push_back(view.onLayer(corner));
    pen.fill(colour).polygon(points).endFill();
}

}  // namespace ele_wimshurst
