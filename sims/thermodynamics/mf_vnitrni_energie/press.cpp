#include "sims/thermodynamics/mf_vnitrni_energie/press.h"

namespace mf_vnitrni_energie {

using kit::Point3;
using stage::Drawing;
using stage::Point;

namespace {

constexpr double halfPress = 150;  // px: half its width
constexpr double stripe = 14;      // px: the stripes at its edges

void drawFace(Drawing& drawing, const globalniVnitrni& state, const std::vector<Point3>& corners,
              stage::Colour colour) {
    std::vector<Point> outline;
    for (const Point3 corner : corners) {
        const Point3 p = state.dejSouradnice(corner);
        outline.push_back({p.x, p.y});
    }
    drawing.line(1, 0x000000).fill(colour).polygon(outline).endFill().noLine();
    // Steel shines at its left.
    stage::Bounds bounds;
    for (const Point p : outline) bounds.add(p);
    drawing.fill(stage::Gradient{
        .stops = {{0, 0xFFFFFF, 0.1}, {0.2, 0xFFFFFF, 0.22}, {0.5, 0xFFFFFF, 0}, {1, 0, 0.12}},
        .box = bounds.rect()});
    drawing.polygon(outline).endFill();
}

// Yellow and black, where a hand would be caught: from one corner of a face to the next.
void drawWarning(Drawing& drawing, const globalniVnitrni& state, Point3 from, Point3 to,
                 double height) {
    constexpr int stripeCount = 12;
    const auto point = [&](double share, double y) {
        const Point3 p = state.dejSouradnice(from + (to - from) * share + Point3{0, y, 0});
        return Point{p.x, p.y};
    };
    drawing.fill(0xF5C02C)
        .polygon({point(0, 0), point(1, 0), point(1, height), point(0, height)})
        .endFill();
    drawing.fill(0x22272D);
    for (int i = 0; i < stripeCount; ++i) {
        const double a = double(i) / stripeCount, b = (i + 0.5) / stripeCount,
                     tilt = 0.5 / stripeCount;
        drawing.polygon(
            {point(a, 0), point(b, 0), point(b + tilt, height), point(a + tilt, height)});
    }
    drawing.endFill();
}

}  // namespace

void vytvoritLisNahore(Drawing& drawing, const globalniVnitrni& state) {
    constexpr double p = halfPress, ceiling = -800;
    const double bottom = -2 * state.mezeraY - polomer;
    drawing.clear();
    drawFace(drawing, state,
             {{-p, bottom, -p}, {p, bottom, -p}, {p, ceiling, -p}, {-p, ceiling, -p}}, 0x666666);
    drawFace(drawing, state, {{p, bottom, -p}, {p, bottom, p}, {p, ceiling, p}, {p, ceiling, -p}},
             0x999999);
    drawWarning(drawing, state, {-p, bottom, -p}, {p, bottom, -p}, -stripe);
    drawWarning(drawing, state, {p, bottom, -p}, {p, bottom, p}, -stripe);
}

void vytvoritLisDole(Drawing& drawing, const globalniVnitrni& state) {
    constexpr double p = halfPress, top = polomer, bottom = 800;
    drawing.clear();
    drawFace(drawing, state, {{-p, top, -p}, {p, top, -p}, {p, top, p}, {-p, top, p}}, 0x333333);
    drawFace(drawing, state, {{-p, top, -p}, {p, top, -p}, {p, bottom, -p}, {-p, bottom, -p}},
             0x666666);
    drawFace(drawing, state, {{p, top, -p}, {p, top, p}, {p, bottom, p}, {p, bottom, -p}},
             0x999999);
    drawWarning(drawing, state, {-p, top, -p}, {p, top, -p}, stripe);
    drawWarning(drawing, state, {p, top, -p}, {p, top, p}, stripe);
}

}  // namespace mf_vnitrni_energie
