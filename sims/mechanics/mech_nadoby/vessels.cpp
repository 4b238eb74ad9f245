#include "sims/mechanics/mech_nadoby/vessels.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/vessel.h"

namespace mech_nadoby {

using stage::Drawing;
namespace palette = stage::palette;

const double uhelKruznice = std::asin(arcInset / polomer) + stage::pi / 2;
// px: height from the arcs' ends to their circle's top or bottom
static const double presahKoule = polomer - polomer * std::cos(std::asin(arcInset / polomer));
static const double lowerNeckY = bulbY + polomer - presahKoule,
                    upperNeckY = bulbY - polomer + presahKoule;
Point neck(bool isRight) { return {isRight ? flask.rightFoot.x : flask.leftFoot.x, lowerNeckY}; }

const std::array<Wall, 14> walls{{{tube.leftFoot, slanted.rightFoot},
                                  {tube.rightFoot, funnel.leftFoot},
                                  {funnel.rightFoot, flask.leftFoot},
                                  {flask.rightFoot, slanted.leftFoot},
                                  {tube.leftRim, tube.leftFoot},
                                  {tube.rightRim, tube.rightFoot},
                                  {funnel.leftFoot, funnel.leftRim},
                                  {funnel.rightRim, funnel.rightFoot},
                                  {flask.leftFoot, neck(false)},
                                  {{flask.leftRim.x, upperNeckY}, flask.leftRim},
                                  {flask.rightFoot, neck(true)},
                                  {{flask.rightRim.x, upperNeckY}, flask.rightRim},
                                  {slanted.leftFoot, slanted.leftRim},
                                  {slanted.rightRim, slanted.rightFoot}}};

// Along one side of the bulb, from its upper neck down or the other way.
static std::vector<Point> arc(bool isRight, bool isDownward, int degrees = 1) {
    const Point middle = arcMiddle(isRight);
    const double stupen = degrees * stage::pi / 180;  // rad: the step
    const int steps = int((2 * stage::pi - 2 * uhelKruznice) / stupen);
    std::vector<Point> points;
    for (int i = 0; i <= steps; ++i) {
        const double angle =
            isDownward ? 2 * stage::pi - uhelKruznice - i * stupen : uhelKruznice + i * stupen;
        const double x = polomer * std::cos(angle);
        points.push_back(
            {isRight ? middle.x - x : middle.x + x, middle.y + polomer * std::sin(angle)});
    }
    return points;
}

// The whole outline. Where the mouths stay open, the pen only moves across them.
static void drawOutline(Drawing& art, bool drawsMouths) {
    const auto crossMouth = [&](const Vessel& vessel) {
        drawsMouths ? art.lineTo(vessel.rightRim) : art.moveTo(vessel.rightRim);
    };
    const auto follow = [&](const std::vector<Point>& points) {
        for (const Point p : points) art.lineTo(p);
    };
    art.moveTo(tube.leftFoot).lineTo(tube.leftRim);
    crossMouth(tube);
    art.lineTo(tube.rightFoot).lineTo(funnel.leftFoot).lineTo(funnel.leftRim);
    crossMouth(funnel);
    art.lineTo(funnel.rightFoot).lineTo(flask.leftFoot).lineTo(flask.leftFoot.x, bulbY + polomer);
    follow(arc(false, false));
    art.lineTo(flask.leftRim);
    crossMouth(flask);
    art.lineTo(flask.rightRim.x, bulbY - polomer);
    follow(arc(true, true));
    art.lineTo(flask.rightFoot).lineTo(slanted.leftFoot).lineTo(slanted.leftRim);
    crossMouth(slanted);
    art.lineTo(slanted.rightFoot).lineTo(tube.leftFoot);
}

void nakresliNadoby(Drawing& art) {
    art.clear();
    art.fill(0xFFFFFF);
    drawOutline(art, true);
    art.endFill();
    art.line(1.5, 0xFFFFFF);
    for (const Vessel& v : {tube, funnel, flask, slanted}) art.moveTo(v.leftRim).lineTo(v.rightRim);
    art.noLine();
}

void nakresliObrys(Drawing& art) {
    art.clear();
    art.line(1.5, 0x00CCFF);
    drawOutline(art, false);
    art.noLine();
}

void drawGlass(Drawing& art) {
    kit::Face beforeBulb = arc(false, true, 5), behindBulb = arc(true, false, 5);
    beforeBulb.insert(beforeBulb.begin(), flask.leftRim);
    beforeBulb.insert(beforeBulb.end(),
                      {neck(false), flask.leftFoot, funnel.rightFoot, funnel.rightRim});
    behindBulb.insert(behindBulb.begin(), {slanted.leftRim, slanted.leftFoot, flask.rightFoot});
    behindBulb.insert(behindBulb.end(), {{flask.rightRim.x, upperNeckY}, flask.rightRim});
    const kit::Face bottom{tube.leftRim, tube.leftFoot, slanted.rightFoot, slanted.rightRim},
        between{funnel.leftRim, funnel.leftFoot, tube.rightFoot, tube.rightRim};
    for (const auto& part : {bottom, between, beforeBulb, behindBulb})
        kit::glassPart(art, part, glassThickness);
}

void drawMarks(Drawing& art) {
    art.line(kit::strong, palette::ink, 0.55);
    for (double y = -80; y >= -240; y -= 40) {
        const double bulbX =
            arcMiddle(false).x - std::sqrt(polomer * polomer - (y - bulbY) * (y - bulbY));
        const auto leftX = [y](const Vessel& v) { return wallX(y, v.leftFoot, v.leftRim); };
        for (const double x :
             {leftX(tube), leftX(funnel), std::min(leftX(flask), bulbX), leftX(slanted)})
            art.moveTo(x + 2, y).lineTo(x + 16, y);
    }
    art.noLine();
}

void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& crossings) {
    if ((a.y < y) != (b.y < y)) crossings.push_back(wallX(y, a, b));
}

}  // namespace mech_nadoby
