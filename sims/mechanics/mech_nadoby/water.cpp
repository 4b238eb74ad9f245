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

void setLine(Drawing& pen, double width, stage::Colour colour) {
    pen.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
}
void setLine(Drawing& pen, int j) { setLine(pen, tloustkaVody, barvy[j % 6]); }

// Px that lie before the pivot corner.
double offset(Side side) { return side == Side::right ? floorWidth : 0; }

// Where the level line meets one of the bulb's arcs, if that point belongs to it.
void findArcCrossing(double y, double angle, Side side, bool isRight, bool isSmaller,
                     std::vector<double>& crossings) {
    const double o = offset(side);
    const Point middle{arcMiddle(isRight).x - o, arcMiddle(isRight).y};
    const Point a = dejOtoceni2D(-angle, {-o, y}, {0, 0}),
                b = dejOtoceni2D(-angle, {720 - o, y}, {0, 0});
    const Point p = kit::najdiPrusecik(middle, polomer, a, b - a, isSmaller);
    if (std::abs(stage::distance(p, middle) - polomer) > 1e-6)
        return;  // the line misses the circle
    double theta = std::atan2(p.y - middle.y, isRight ? middle.x - p.x : p.x - middle.x);
    if (theta < 0) theta += 2 * stage::pi;
    if (theta < uhelKruznice || theta > 2 * stage::pi - uhelKruznice) return;
    crossings.push_back(dejOtoceni2D(angle, p, {0, 0}).x);
}

}  // namespace

void Water::cancelSpill() {
    VYTECTvlevo = VYTECTvpravo = 0;
    vytekani = vytekaniZbytku = 0;
    zbytekVlevo = zbytekVpravo = false;
}

void Water::updateBulb(int tilt) {
    if (OBJEM >= 20520 && tilt > 41) bylPres41vpravo = 1;
    if (OBJEM >= 69410 && tilt < -24) bylPres24vplevo = 1;
    if (tilt < 14 && bylPres41vpravo == 1) bylPres41vpravo = 2;
    if (tilt > -14 && bylPres24vplevo == 1) bylPres24vplevo = 2;
}

void Water::fill(Drawing& pen, int tilt) {
    pen.clear();
    topLine.clear();
    tilt == 0 ? naplnitVodou(pen) : fillTilted(pen, tilt);
    pen.noLine();
}

void Water::naplnitVodou(Drawing& pen) {
    // px aside for each px up, of the last vessel's walls and of the funnel's.
    const double tubeLean = std::sin(std::atan(3.5 * 40 / 240)),
                 funnelLean = std::sin(std::atan(40.0 / 240));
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
            addLine(j, 0, floorWidth + j * tubeLean);
            continue;
        }
        const double h = j - channelHeight;
        addLine(j, 0, 160);
        addLine(j, 240 - h * funnelLean, 320 + h * funnelLean);
        if (j < 2 * channelHeight + presahKoule) {
            addLine(j, 440, 500);
        } else {
            const double w = std::sqrt(polomer * polomer - (j - 160.0) * (j - 160));
            addLine(j, 460 - w, 480 + w);
        }
        addLine(j, 540 + h * tubeLean, 600 + h * tubeLean);
    }
}

void Water::fillTilted(Drawing& pen, int tilt) {
    const Side side = tilt < 0 ? Side::left : Side::right;
    const bool isLeft = side == Side::left;
    const double angle = stage::radians(tilt), o = offset(side);
    const auto turned = [&](Point p) { return dejOtoceni2D(angle, {p.x - o, p.y}, {0, 0}); };
    const int rim = isLeft ? leftRim : rightRim;
    const Point corner = turned(walls[rim].from);
    const int rimHeight = int(stage::rounded(-corner.y)), highest = isLeft ? 280 : rimHeight;

    double area = 0;
    int lastLine = -1;
    std::vector<double> crossings;
    for (int j = 0; j <= highest; ++j) {
        lastLine = j;
        crossings.clear();
        for (int i = 0; i < int(walls.size()); ++i) {
            if (j == rimHeight && i == rim)
                crossings.push_back(corner.x);
            else
                najdiPrusecikUsecka(-j, turned(walls[i].from), turned(walls[i].to), crossings);
        }
        findArcCrossing(-j, angle, side, false, true, crossings);
        if (isLeft) findArcCrossing(-j, angle, side, false, false, crossings);
        if (!isLeft) findArcCrossing(-j, angle, side, true, true, crossings);
        findArcCrossing(-j, angle, side, true, false, crossings);
        if (crossings.size() % 2) continue;

        std::sort(crossings.begin(), crossings.end());
        setLine(pen, j);
        for (std::size_t i = 0; i < crossings.size(); i += 2) {
            pen.moveTo(crossings[i], -j).lineTo(crossings[i + 1], -j);
            area += crossings[i + 1] - crossings[i];
        }
        topLine = crossings;
        levelHeight = j;
        (isLeft ? VLEVOokraj : VPRAVOokraj) = false;
        if (j != rimHeight) {
            if (area >= OBJEMdole) break;
            continue;
        }

        // The water stands at the rim.
        (isLeft ? VLEVOokraj : VPRAVOokraj) = true;
        if (krokovat) {
            SMER = isLeft;  // away from this rim, also from beyond it
            break;
        }
        (isLeft ? VYTECTvlevo : VYTECTvpravo) = OBJEMdole - area;
        if (OBJEMdole > area) {
            vytekani = 0;
        }
        OBJEMpred = OBJEM;
        OBJEM = area;
        break;
    }

    (isLeft ? OBJEMvlevo : OBJEMvpravo) = 0;
    if (tilt == -90 || tilt == 64) OBJEM = 0;
    if ((isLeft ? bylPres24vplevo : bylPres41vpravo) == 1) fillBulb(pen, angle, lastLine);
    OBJEMdole = OBJEM - OBJEMvlevo - OBJEMvpravo;
}

// What stays in the bulb, from its lowest line up, as far as the neck does not let it out.
void Water::fillBulb(Drawing& pen, double angle, int lastLine) {
    const bool isLeft = angle < 0;
    const double o = offset(isLeft ? Side::left : Side::right);
    const auto turned = [&](Point p) { return dejOtoceni2D(angle, {p.x - o, p.y}, {0, 0}); };
    const Point C = turned(arcMiddle(!isLeft));
    const Point neck = turned({isLeft ? 440.0 : 500.0, -(2 * channelHeight + presahKoule)});
    int& count = isLeft ? pocetVODYvlevo : pocetVODYvpravo;

    for (int i = 0; i < count; ++i) {
        const double y = std::trunc(C.y + polomer - i);
        const Point L = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, true),
                    R = kit::najdiPrusecik(C, polomer, {C.x, y}, {1, 0}, false);
        const double theta = isLeft ? std::atan2(R.y - C.y, R.x - C.x) - angle
                                    : stage::pi - (std::atan2(L.y - C.y, L.x - C.x) - angle);
        if (theta >= uhelKruznice) {
            setLine(pen, isLeft ? 3 : i);
            pen.moveTo(L.x, y).lineTo(R.x, y);
            (isLeft ? OBJEMvlevo : OBJEMvpravo) += R.x - L.x;
            continue;
        }
        const bool poursOut = isLeft ? i == 1 : i >= 1 && i <= 9;
        if (poursOut && lastLine >= 0 && lastLine < -neck.y) {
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

void Water::parabola(Drawing& pen, Side side, double dostrikVYTOK) {
    const double D = dostrikVYTOK, s = side == Side::right ? 1 : -1;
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
            for (double t = posunVYTOK; t < D; t += 0.1, ++m) {
                const Point p{s * D * t, g * t * t / 2};
                (m % 2 == 0) != isDark ? pen.lineTo(p) : pen.moveTo(p);
            }
        }
    }
    pen.noLine();
}

}  // namespace mech_nadoby
