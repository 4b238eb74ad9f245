#include "sims/mechanics/mech_nadoby/vessels.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/vessel.h"

namespace mech_nadoby {

using stage::Drawing;
namespace palette = stage::palette;

const double uhelKruznice = std::asin(20.0 / 80) + stage::pi / 2;
const double presahKoule = polomer - polomer * std::cos(std::asin(0.25));

static const double lowerNeckY = -(2 * channelHeight + presahKoule),
                    upperNeckY = -(vyska - channelHeight - presahKoule);

const std::array<Wall, 14> walls{{{{0, 0}, {580, 0}},
                                  {{160, -40}, {240, -40}},
                                  {{320, -40}, {440, -40}},
                                  {{500, -40}, {540, -40}},
                                  {{0, -280}, {0, 0}},
                                  {{160, -280}, {160, -40}},
                                  {{240, -40}, {200, -280}},
                                  {{360, -280}, {320, -40}},
                                  {{440, -40}, {440, lowerNeckY}},
                                  {{440, upperNeckY}, {440, -280}},
                                  {{500, -40}, {500, lowerNeckY}},
                                  {{500, upperNeckY}, {500, -280}},
                                  {{540, -40}, {660, -280}},
                                  {{720, -280}, {580, 0}}}};

Point arcMiddle(bool isRight) { return {isRight ? 480.0 : 460.0, -160}; }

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

// The whole way round; the mouths are moves where they stay open.
static void drawOutline(Drawing& art, bool drawsMouths) {
    const auto crossMouth = [&](double x) {
        drawsMouths ? art.lineTo(x, -vyska) : art.moveTo(x, -vyska);
    };
    const auto follow = [&](const std::vector<Point>& points) {
        for (const Point p : points) art.lineTo(p);
    };
    art.moveTo(0, 0).lineTo(0, -280);
    crossMouth(160);
    art.lineTo(160, -40).lineTo(240, -40).lineTo(200, -280);
    crossMouth(360);
    art.lineTo(320, -40).lineTo(440, -40).lineTo(440, -80);
    follow(arc(false, false));
    art.lineTo(440, -280);
    crossMouth(500);
    art.lineTo(500, -240);
    follow(arc(true, true));
    art.lineTo(500, -40).lineTo(540, -40).lineTo(660, -280);
    crossMouth(720);
    art.lineTo(580, 0).lineTo(0, 0);
}

void nakresliNadoby(Drawing& art) {
    art.clear();
    art.fill(0xFFFFFF);
    drawOutline(art, true);
    art.endFill();
    art.line(1.5, 0xFFFFFF);
    for (const auto& [from, to] : {std::pair{0, 160}, {200, 360}, {440, 500}, {660, 720}})
        art.moveTo(from, -vyska).lineTo(to, -vyska);
    art.noLine();
}

void nakresliObrys(Drawing& art) {
    art.clear();
    art.line(1.5, 0x00CCFF);
    drawOutline(art, false);
    art.noLine();
}

void drawGlass(Drawing& art) {
    std::vector<Point> beforeBulb = arc(false, true, 5), behindBulb = arc(true, false, 5);
    beforeBulb.insert(beforeBulb.begin(), {440, -vyska});
    beforeBulb.insert(beforeBulb.end(), {{440, lowerNeckY}, {440, -40}, {320, -40}, {360, -vyska}});
    behindBulb.insert(behindBulb.begin(), {{660, -vyska}, {540, -40}, {500, -40}});
    behindBulb.insert(behindBulb.end(), {{500, upperNeckY}, {500, -vyska}});
    const std::vector<Point> bottom{{0, -vyska}, {0, 0}, {580, 0}, {720, -vyska}},
        between{{200, -vyska}, {240, -40}, {160, -40}, {160, -vyska}};
    for (const auto& part : {bottom, between, beforeBulb, behindBulb})
        kit::glassPart(art, part, glassThickness);
}

void drawMarks(Drawing& art) {
    art.line(kit::strong, palette::ink, 0.55);
    for (double h = 80; h <= 240; h += 40) {
        const double bulbX =
            h == 80 || h == 240 ? 440 : 460 - std::sqrt(6400 - (h - 160) * (h - 160));
        for (const double x : {0.0, 240 - (h - 40) / 6, bulbX, 540 + (h - 40) / 2})
            art.moveTo(x + 2, -h).lineTo(x + 16, -h);
    }
    art.noLine();
}

Point dejOtoceni2D(double angle, Point p, Point middle) {
    return middle + stage::turned(p - middle, angle);
}

void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& crossings) {
    const double slope = (a.y - b.y) / (a.x - b.x), intercept = b.y - slope * b.x,
                 x = (y - intercept) / slope;
    if (x >= std::min(a.x, b.x) && x <= std::max(a.x, b.x)) crossings.push_back(x);
}

}  // namespace mech_nadoby
