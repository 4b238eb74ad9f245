#include "sims/mechanics/mech_nadoby/water.h"

#include <algorithm>
#include <cmath>

#include "common/circles.h"
#include "common/dashes.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_nadoby {

using stage::Drawing;

namespace {

// The water is laid of lines that take these blues in turn.
constexpr stage::Colour barvy[] = {0x0099FF, 0x0096FF, 0x0093FF, 0x0090FF, 0x0093FF, 0x0096FF};
constexpr double tloustkaVody = 1.5;  // px: a line's width
constexpr int vyskaVody = 200;  // px: no level line lies higher while the vessels stand upright

// With so much water, tilted by so much, the vessels catch some of it in the bulb.
constexpr double enoughToLeft = 69410, enoughToRight = 20520;  // px^2
constexpr int catchesToLeft = -24, catchesToRight = 41;        // degrees
constexpr int holdsNone = 14;                                  // degrees: less tilted than this

void setLine(Drawing& pen, double width, stage::Colour colour) {
    pen.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
}
void setLine(Drawing& pen, int j) { setLine(pen, tloustkaVody, barvy[j % 6]); }

// A point of the vessels as they stand tilted, from the corner of the floor that they turn about.
Point tilted(Point p, double angle) {
    return stage::turned(angle < 0 ? p : p - slanted.rightFoot, angle);
}

// The rim over which water runs out, and how high it lies above that corner.
Point lowerRim(double angle) { return angle < 0 ? tube.leftRim : slanted.rightRim; }
int rimHeight(double angle) { return int(stage::rounded(-tilted(lowerRim(angle), angle).y)); }

// Where the level line meets one of the bulb's arcs.
void findArcCrossings(double y, double angle, bool isRight, std::vector<double>& crossings) {
    const Point middle = tilted(arcMiddle(isRight), angle);
    const double up = y - middle.y, half = std::sqrt(polomer * polomer - up * up);
    for (const double aside : {-half, half}) {  // no number where it misses the circle
        const double x = arcMiddle(isRight).x + stage::turned({aside, up}, -angle).x;
        if (isRight ? x > neck(true).x : x < neck(false).x) crossings.push_back(middle.x + aside);
    }
}

// Where a level line meets all walls, from left to right. The highest line ends at the rim itself.
std::vector<double> findCrossings(int height, double angle) {
    const Point rim = lowerRim(angle);
    const bool isHighest = height == rimHeight(angle);
    std::vector<double> crossings;
    for (const auto& [from, to] : walls) {
        if (isHighest && (from == rim || to == rim))
            crossings.push_back(tilted(rim, angle).x);
        else
            najdiPrusecikUsecka(-height, tilted(from, angle), tilted(to, angle), crossings);
    }
    for (const bool isRight : {false, true}) findArcCrossings(-height, angle, isRight, crossings);
    std::sort(crossings.begin(), crossings.end());
    return crossings;
}

}  // namespace

void Water::cancelSpill() {
    VYTECTvlevo = VYTECTvpravo = 0;
    vytekani = vytekaniZbytku = 0;
    zbytekVlevo = zbytekVpravo = false;
}

void Water::updateBulb(int tilt) {
    if (OBJEM >= enoughToLeft && tilt < catchesToLeft) bylPres24vplevo = true;
    if (OBJEM >= enoughToRight && tilt > catchesToRight) bylPres41vpravo = true;
    if (tilt > -holdsNone) bylPres24vplevo = false;
    if (tilt < holdsNone) bylPres41vpravo = false;
    if (!bylPres24vplevo && !bylPres41vpravo) inBulb = 0;
}

void Water::fill(Drawing& pen, int tilt) {
    pen.clear();
    topLine.clear();
    tilt == 0 ? naplnitVodou(pen) : fillTilted(pen, tilt);
    pen.noLine();
}

bool Water::wouldSpill(int tilt) const {
    Water tried = *this;
    Drawing unseen;
    tried.updateBulb(tilt);
    tried.fill(unseen, tilt);
    return tried.isSpilling();
}

void Water::naplnitVodou(Drawing& pen) {
    // Px aside for each px up: not quite the walls' own slopes, 1/2 and 1/6, but glass hides that.
    const double slantedLean = std::sin(std::atan(7.0 / 12)),
                 funnelLean = std::sin(std::atan(1.0 / 6));
    constexpr double slantedRight = wallX(ceilingY, slanted.rightFoot, slanted.rightRim);
    double area = 0;
    const auto addLine = [&](int j, double from, double to) {
        pen.moveTo(from - floorWidth, -j).lineTo(to - floorWidth, -j);
        topLine.insert(topLine.end(), {from - floorWidth, to - floorWidth});
        area += to - from;
    };
    for (int j = 0; j < vyskaVody && area < OBJEM; ++j) {
        setLine(pen, j);
        topLine.clear();
        levelHeight = j;
        if (j < channelHeight) {
            addLine(j, 0, floorWidth + j * slantedLean);
            continue;
        }
        const double h = j - channelHeight;
        addLine(j, tube.leftFoot.x, tube.rightFoot.x);
        addLine(j, funnel.leftFoot.x - h * funnelLean, funnel.rightFoot.x + h * funnelLean);
        if (-j > neck(false).y) {
            addLine(j, flask.leftFoot.x, flask.rightFoot.x);
        } else {
            const double w = std::sqrt(polomer * polomer - (j + bulbY) * (j + bulbY));
            addLine(j, arcMiddle(false).x - w, arcMiddle(true).x + w);
        }
        addLine(j, slanted.leftFoot.x + h * slantedLean, slantedRight + h * slantedLean);
    }
}

void Water::fillTilted(Drawing& pen, int tilt) {
    const bool isLeft = tilt < 0;
    const double angle = stage::radians(tilt);
    const int highest = rimHeight(angle);
    const double OBJEMdole = OBJEM - inBulb;
    double area = 0;
    for (int j = 0; j <= highest && (j == 0 || area < OBJEMdole); ++j) {
        levelHeight = j;
        topLine = findCrossings(j, angle);
        setLine(pen, j);
        for (std::size_t i = 0; i < topLine.size(); i += 2) {
            pen.moveTo(topLine[i], -j).lineTo(topLine[i + 1], -j);
            area += topLine[i + 1] - topLine[i];
        }
    }

    if (area < OBJEMdole) {  // the rest runs over the rim
        (isLeft ? VYTECTvlevo : VYTECTvpravo) = OBJEMdole - area;
        OBJEMpred = OBJEM;
        OBJEM = area;
    }

    inBulb = 0;
    if (tilt == mostLeft || tilt == mostRight) OBJEM = 0;
    if (isLeft ? bylPres24vplevo : bylPres41vpravo) fillBulb(pen, angle);
}

// What stays in the bulb, from its lowest line up, as far as the neck does not let it out.
void Water::fillBulb(Drawing& pen, double angle) {
    const bool isLeft = angle < 0;
    const Point C = tilted(arcMiddle(!isLeft), angle);
    int& count = isLeft ? pocetVODYvlevo : pocetVODYvpravo;
    const int fewLines = isLeft ? 1 : 9;  // so few that the neck lets them out

    for (int i = 0; i < count; ++i) {
        const double y = std::trunc(C.y + polomer - i);
        const Point L = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, true),
                    R = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, false);
        const double theta = isLeft ? std::atan2(R.y - C.y, R.x - C.x) - angle
                                    : stage::pi - (std::atan2(L.y - C.y, L.x - C.x) - angle);
        if (theta >= uhelKruznice) {
            setLine(pen, isLeft ? 3 : i);
            pen.moveTo(L.x, y).lineTo(R.x, y);
            inBulb += R.x - L.x;
            continue;
        }
        if (i >= 1 && i <= fewLines && !topLine.empty() &&
            levelHeight < -tilted(neck(!isLeft), angle).y) {
            count = i;
            vytekaniZbytku = 0;
            (isLeft ? zbytekVlevo : zbytekVpravo) = true;
        }
        return;
    }
}

void Water::drawLevel(Drawing& pen) const {
    constexpr double overhang = 26;  // px that the dashes go on at both ends
    pen.clear();
    if (topLine.empty() || levelHeight == 0) return;  // no water, or its lowest line
    const double y = -levelHeight;
    const stage::LineStyle line{.width = 2, .colour = 0x0060B0, .alpha = 0.8};
    kit::dashed(pen, {topLine.front() - glassThickness - overhang, y},
                {topLine.front() - glassThickness, y}, line);
    kit::dashed(pen, {topLine.back() + glassThickness, y},
                {topLine.back() + glassThickness + overhang, y}, line);
    for (std::size_t i = 1; i + 1 < topLine.size(); i += 2)
        kit::dashed(pen, {topLine[i] + glassThickness, y}, {topLine[i + 1] - glassThickness, y},
                    line);
    pen.line({.width = 3,
              .colour = stage::mix(stage::palette::water, stage::palette::ink, 0.3),
              .cap = stage::Cap::flat});
    for (std::size_t i = 0; i + 1 < topLine.size(); i += 2)
        pen.moveTo(topLine[i], y).lineTo(topLine[i + 1], y);
    pen.noLine();
}

void Water::parabola(Drawing& pen, bool isRight, double dostrikVYTOK, double fall) {
    const double D = dostrikVYTOK, s = isRight ? 1 : -1;
    const int jets = std::clamp(int((OBJEMpred - OBJEM) / 100) / 5, 1, 20);
    posunVYTOK += 0.05;
    if (posunVYTOK >= 1) posunVYTOK = 0;
    pen.clear();
    for (int k = 1; k <= jets; ++k) {
        const double g = 10 * std::pow(0.9, k);
        for (const bool isDark : {false, true}) {  // dashes of two blues that take turns
            setLine(pen, isDark ? 2 : 1, isDark ? 0x0090FF : 0x0099FF);
            pen.moveTo(0, 0);
            int m = 1;
            Point p;
            for (double t = posunVYTOK; p.y < fall; t += 0.1, ++m) {
                p = {s * D * t, g * t * t / 2};
                (m % 2 == 0) != isDark ? pen.lineTo(p) : pen.moveTo(p);
            }
        }
    }
    pen.noLine();
}

}  // namespace mech_nadoby
