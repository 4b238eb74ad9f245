#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

Point onCircle(Point centre, double radius, double degrees) {
    const double a = stage::radians(degrees);
    return {centre.x + radius * std::sin(a), centre.y - radius * std::cos(a)};
}

void addArc(Path& path, Point centre, double radius, double from, double to) {
    const int pieces = std::max(2, int(std::abs(to - from) / 6));
    for (int i = 0; i <= pieces; ++i)
        path.push_back(onCircle(centre, radius, from + (to - from) * i / pieces));
}

void drawBeam(Drawing& art, Point from, Point to, double width) {
    const kit::Tone t = kit::tone(palette::wood);
    const double length = stage::distance(from, to);
    const Point across{(to.y - from.y) / length, (from.x - to.x) / length};
    const auto band = [&](double a, double b) {
        return Path{from + across * a, to + across * a, to + across * b, from + across * b};
    };
    art.line(kit::strong, t.edge)
        .fill(t.lit)
        .polygon(band(-width / 2, width / 2))
        .endFill()
        .noLine();
    art.fill(t.shaded, 0.6).polygon(band(-width / 2 + 1, -width / 5)).endFill();
}

void drawStand(Drawing& art, Point axle, double legSpread) {
    for (const double side : {-1.0, 1.0})
        drawBeam(art, {axle.x + side * legSpread, benchY - 8}, {axle.x + side * 6, axle.y}, 22);
    kit::shadow(art, {axle.x, benchY + 4}, 2 * legSpread + 80, shadowDepth);
    kit::plate(art, {axle.x - legSpread - 40, benchY - 14, 2 * legSpread + 80, 18}, 4,
               palette::wood);
}

void drawWoodenWheel(Drawing& art, Point centre, double radius, double width, int spokeCount,
                     double turn) {
    const kit::Tone t = kit::tone(palette::wood);
    for (const auto& [w, colour] : {std::pair{15.0, t.edge}, {11.0, t.lit}}) {
        art.line(w, colour);
        for (int i = 0; i < spokeCount; ++i) {
            const Point to = onCircle(centre, radius - width / 2, turn + 360.0 * i / spokeCount);
            art.moveTo(centre).lineTo(to);
        }
    }
    art.line(width, t.edge).circle(centre, radius - width / 2);
    art.line(width - 4, t.lit).circle(centre, radius - width / 2);
    art.line(width * 0.2, t.shaded, 0.7).circle(centre, radius - width * 0.75).noLine();
    kit::ball(art, centre.x, centre.y, 15, palette::brass);
}

void drawTurnArrow(Drawing& art, Point centre, double radius, double from, double to) {
    constexpr double width = 9, headSize = 34;
    const double direction = to > from ? 1 : -1;
    const double end = to - direction * stage::degrees(headSize * 0.65 / radius);
    const Point start = onCircle(centre, radius, from), tip = onCircle(centre, radius, to);
    art.line({.width = width, .colour = palette::velocity, .cap = stage::Cap::flat});
    Path arc;
    addArc(arc, centre, radius, from, end);
    art.moveTo(start).polyline(arc).noLine();
    Drawing head;
    const double tilt = (to + end) / 2 + (direction > 0 ? 0 : 180);
    kit::arrowHead(head, palette::velocity, tilt, headSize);
    art.add(head, stage::at(tip));
}

}  // namespace mf_perpetuum_mobile
