#include "sims/relativity/str_michelson/table.h"

#include <cmath>

#include "common/art.h"

namespace str_michelson {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double theta = stage::radians(-uhelS);  // rad: how the beam rises to the right
constexpr double uhelMezi = 2.285;                // rad: from there to the second arm
constexpr double prirustek = 5;                   // px: a step
constexpr double prirustekPodvod = 6;             // px: along arm 1, which is seen less shortened
constexpr stage::Colour red = 0xFF3B30;

}  // namespace

Point beamStep() { return stage::polar(prirustek, -theta); }
Point armStep1() { return stage::polar(prirustekPodvod, -theta); }
Point armStep2() {
    return Point{std::cos(theta - uhelMezi), -std::sin(theta + uhelMezi)} * prirustek;
}

void drawPlate(Drawing& art, Point direction, double half, stage::Colour colour, double alpha) {
    constexpr double above = 20, below = 8;  // px
    const Point a = direction * -half, b = direction * half;
    const kit::Tone t = kit::tone(colour);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine, alpha}, {1, t.shaded, alpha}},
                             .box = {a.x, a.y - above, b.x - a.x, above + below}});
    art.polygon({{a.x, a.y + below}, {b.x, b.y + below}, {b.x, b.y - above}, {a.x, a.y - above}});
    art.endFill().noLine();
}

void drawTable(Drawing& art) {
    const Point e1 = armStep1(), e2 = armStep2();
    const auto corner = [&](double a, double b) { return splitter + e1 * a + e2 * b; };
    const std::vector<Point> top{corner(-38, -32), corner(33, -32), corner(33, 32),
                                 corner(-38, 32)};
    constexpr double thickness = 14;
    const Point down{0, thickness};
    art.fill(0x1A222C);
    art.polygon({top[0], top[0] + down, top[1] + down, top[1]});
    art.endFill();
    art.fill(0x242E3A);
    art.polygon({top[1], top[1] + down, top[2] + down, top[2]});
    art.polygon({top[0], top[0] + down, top[3] + down, top[3]});
    art.endFill();
    art.line(1.5, 0x7A8CA0);
    art.fill(stage::Gradient{
        .stops = {{0, 0x5B6B7D}, {1, 0x36424F}}, .box = {20, 60, 560, 290}, .turn = 60});
    art.polygon(top).endFill();

    art.line(1, 0x8798AB, 0.25);  // its grid
    for (int i = -24; i <= 24; i += 8) {
        const Point a = corner(-38, i), b = corner(33, i);
        art.moveTo(a).lineTo(b);
    }
    for (int i = -32; i <= 32; i += 8) {
        const Point a = corner(i, -32), b = corner(i, 32);
        art.moveTo(a).lineTo(b);
    }
    art.noLine();
}

void drawBeam(Drawing& pen, Point from, Point to) {
    for (const stage::LineStyle& stroke :
         {stage::LineStyle{.width = 7, .colour = red, .alpha = 0.16, .cap = stage::Cap::flat},
          stage::LineStyle{.width = 2.5, .colour = red, .alpha = 0.75, .cap = stage::Cap::flat}})
        pen.line(stroke).moveTo(from).lineTo(to);
    pen.noLine();
}

void drawLaser(Drawing& art) {
    Drawing body;
    kit::plate(body, {-84, -13, 78, 26}, 5, 0x6F7D8B);
    kit::plate(body, {-8, -6, 9, 12}, 2, 0x2A333D);
    body.fill(red).circle(-70, 0, 4).endFill();
    art.add(body, stage::turnedAt({}, -theta));
}

void drawStripes(Drawing& art, const stage::Rect& r, int look) {
    constexpr double stripeCount = 5;
    constexpr int parts = 80;
    std::vector<stage::Stop> stops;
    for (int i = 0; i <= parts; ++i) {
        const double x = double(i) / parts;
        const double shift = 0.5 * (look - firstStripes) / (lastStripes - firstStripes);
        const double I = std::pow(std::cos(stage::pi * (stripeCount * x - shift)), 2);
        stops.push_back({x, stage::mix(0x160404, red, I)});
    }
    if (look == dark)
        art.fill(0x160404);
    else
        art.fill(stage::Gradient{.stops = stops, .box = r});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

}  // namespace str_michelson
