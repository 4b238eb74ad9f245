#include "common/bourdon.h"

#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr Point leverAxle{36, 8};                             // the lever's axis
constexpr double leverArm = 14;                               // px from it to the pin
constexpr double pinion = 10;                                 // px: the wheel's radius
constexpr double leverLowest = -16.2, leverHighest = -100.8;  // degrees, as the pointer's
constexpr double gearing =                                    // of the lever on the wheel
    (Bourdon::highest - Bourdon::lowest) / (leverLowest - leverHighest);
constexpr int toothCount = 14;  // on the wheel

// A toothed rim from one angle to another, in degrees.
void drawTeeth(Drawing& art, double radius, double from, double to, double pitch) {
    for (double angle = from; angle < to - pitch / 4; angle += pitch) {
        const auto onArc = [](double r, double u) { return stage::polar(r, radians(u)); };
        for (const Point p :
             {onArc(radius - 1.4, angle), onArc(radius + 1.4, angle + pitch * 0.2),
              onArc(radius + 1.4, angle + pitch * 0.5), onArc(radius - 1.4, angle + pitch * 0.7)})
            art.lineTo(p);
    }
}

}  // namespace

Bourdon::Bourdon(double needle) {
    const Tone brass = tone(palette::brass), steel = tone(palette::steel);
    // The sector lies on the side away from the pin, which points along the lever's own y.
    MCtocka.moveTo(leverAxle);
    Drawing& lever = MCtocka.art;
    lever.line(thin, brass.edge).fill(brass.lit).moveTo(-5, 3);
    const double r = pinion * gearing;
    drawTeeth(lever, r, 270 - 50, 270 + 50, 360.0 / toothCount / gearing);
    lever.lineTo(5, 3)
        .lineTo(4, leverArm + 4)
        .lineTo(-4, leverArm + 4)
        .lineTo(-5, 3)
        .endFill()
        .noLine();
    ball(lever, 0, 0, 4.5, palette::steel);
    MCpivot.y = leverArm;
    ball(MCpivot.art, 0, 0, 2.8, palette::steel);

    MCkolecko.moveTo(axle);
    Drawing& wheel = MCkolecko.art;
    wheel.line(thin, steel.edge).fill(steel.lit).moveTo(pinion - 1.4, 0);
    drawTeeth(wheel, pinion, 0, 360, 360.0 / toothCount);
    wheel.lineTo(pinion - 1.4, 0).endFill();
    wheel.line(thin, 0x7A1F1B).fill(palette::halt);
    wheel.polygon({{-4, 26}, {-2.6, -needle + 16}, {0, -needle}, {2.6, -needle + 16}, {4, 26}});
    wheel.endFill().noLine();
    ball(wheel, 0, 0, 5, palette::steel);
}

void Bourdon::setPressure(double g) {
    MCkolecko.rotation = lowest + g * (highest - lowest) / range;
    const double theta = leverLowest + g * (leverHighest - leverLowest) / range;
    MCtocka.rotation = theta;

    Drawing& pen = MCdeformace.pen;
    pen.clear();
    // From below by the left and the top to the right: nearly a circle, which winds inward a
    // little. The higher the pressure, the less it winds and the sooner it ends: it straightens.
    Point end = stage::polar(polomer, radians(100));
    std::vector<Point> tube{end};
    double radius = polomer;
    for (int angle = 90; angle < 355 + (range - g) / 3.2; ++angle) {
        end = stage::polar(radius, radians(angle));
        tube.push_back(end);
        radius -= 0.1 / std::sqrt(g + 10);
    }
    pen.line(8, 0xDA910B).polyline(tube);
    pen.line(2, 0xF6D27A, 0.8).polyline(tube);  // the light on it
    const double tilt = radians(theta);
    pen.line(3, 0x666666).moveTo(end);
    pen.lineTo(leverAxle.x - MCpivot.y * std::sin(tilt), leverAxle.y + MCpivot.y * std::cos(tilt));
    pen.noLine();
}

}  // namespace kit
