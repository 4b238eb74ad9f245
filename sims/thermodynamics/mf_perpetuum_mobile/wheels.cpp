// The machines that hope for weights: hammers, a chain, and rolling balls.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// From 0 to 1 while x runs from one value to another, ever faster, as things fall.
static double fallen(double from, double to, double x) {
    const double t = stage::share(x, from, to);
    return t * t;
}

// --- Hammers

constexpr int hammerCount = 8;
constexpr double hingeRadius = 150;  // px from the axle to their hinges
constexpr double arm = 76;           // px
constexpr double maxLean = 75;       // degrees: a hammer lies back by as much at most

// How far a hammer lies back, at so many degrees from the top: it falls outward soon after that,
// is held there, hangs down below, and lies on the wheel on its way up.
static double leanAt(double angle) {
    angle = std::fmod(angle, 360);
    if (angle < 180) return maxLean * (1 - fallen(50, 84, angle));
    return std::min(angle - 180, maxLean);
}

void drawHammerStand(Drawing& art) {
    drawStand(art, wheelCentre, 120);
    drawTurnArrow(art, wheelCentre, 236, -62, -22);
}

void drawHammers(Drawing& art, double phase) {
    const double turn = phase * 2 * 360 / hammerCount;  // two hammers in a loop
    drawWoodenWheel(art, wheelCentre, 162, 24, hammerCount, turn);
    for (int i = 0; i < hammerCount; ++i) {
        const double angle = turn + 360.0 * i / hammerCount, direction = angle - leanAt(angle);
        const Point pin = onCircle(wheelCentre, hingeRadius, angle),
                    head = onCircle(pin, arm, direction);
        drawBeam(art, pin, head, 10);
        Drawing hammerHead;
        kit::plate(hammerHead, {-26, -15, 52, 30}, 5, palette::steel);
        const double a = stage::radians(direction);
        art.add(hammerHead, stage::turnedAt(head, a));
        kit::ball(art, pin.x, pin.y, 6, palette::brass);
    }
}

// --- The chain

constexpr double beadRadius = 19, beadPitch = 52;                             // px
constexpr Point leftCorner{236, 330}, peak{608, 110}, rightCorner{708, 330};  // the wedge

// Once around the wedge: down the long slope, through below it, and up the short one.
static Path chainTrack() {
    const auto normal = [](Point from, Point to) {  // degrees, to the right of the way
        const double direction = stage::degrees(std::atan2(to.y - from.y, to.x - from.x));
        return direction > 0 ? direction - 180 : direction + 180;
    };
    constexpr double sag = 130;
    const double end = stage::degrees(std::atan(4 * sag / (rightCorner.x - leftCorner.x + 30)));
    Path path;
    addArc(path, peak, beadRadius, normal(rightCorner, peak), normal(peak, leftCorner));
    addArc(path, leftCorner, beadRadius, normal(peak, leftCorner), -90 - (90 - end));
    const Point a = path.back();
    const Point b{leftCorner.x + rightCorner.x - a.x, a.y};
    for (int i = 1; i < 40; ++i) {
        const double t = i / 40.0;
        path.push_back({a.x + (b.x - a.x) * t, a.y + 4 * sag * t * (1 - t)});
    }
    addArc(path, rightCorner, beadRadius, 90 + (90 - end), normal(rightCorner, peak));
    path.push_back(path.front());
    return path;
}

void drawWedge(Drawing& art) {
    const kit::Tone t = kit::tone(palette::wood);
    drawBeam(art, {495, benchY - 12}, {495, 300}, 30);
    kit::shadow(art, {495, benchY + 4}, 190, shadowDepth);
    kit::plate(art, {400, benchY - 16, 190, 20}, 4, palette::wood);
    art.line(kit::strong, t.edge)
        .fill(stage::Gradient{
            .stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
            .box = {leftCorner.x, peak.y, rightCorner.x - leftCorner.x, leftCorner.y - peak.y},
            .turn = 60})
        .polygon({leftCorner, peak, rightCorner})
        .endFill()
        .noLine();
    art.line(4, 0x5B6670).polyline(chainTrack()).noLine();
    kit::arrow(art, {500, 112}, {352, 200}, palette::velocity, 9);
}

void drawChain(Drawing& art, double phase) {
    const Path track = chainTrack();
    const double length = pathLength(track);
    const int beadCount = int(std::round(length / beadPitch));
    for (int i = 0; i < beadCount; ++i) {
        const Point p = alongPath(track, (i + phase) * length / beadCount);
        kit::ball(art, p.x, p.y, beadRadius, palette::brass);
    }
}

// --- Balls in grooves

constexpr double ballRadius = 14, discRadius = 212;  // px

// A groove's ends and the bend between them, from the axle, while it stands at the top.
static std::array<Point, 3> groove() {
    return {onCircle({}, 100, -20), onCircle({}, 145, 0), onCircle({}, 186, 20)};
}

void drawDisc(Drawing& art) {
    drawStand(art, wheelCentre, 130);
    drawWoodenWheel(art, wheelCentre, discRadius + 10, 22, 0, 0);
    art.fill(0xE9CBA0).circle(wheelCentre, discRadius - 11).endFill();
    kit::ball(art, wheelCentre.x, wheelCentre.y, 15, palette::brass);
    drawTurnArrow(art, wheelCentre, 250, -62, -24);
}

void drawGroove(Drawing& art) {
    const auto [a, b, c] = groove();
    for (const auto& [rim, colour] : {std::pair{6, 0x5D4128}, {2, 0x8F6A44}}) {
        art.line(2 * ballRadius + rim, stage::Colour(colour));
        art.moveTo(a).curveTo(b, c).noLine();
    }
}

void drawBall(Drawing& art) { kit::ball(art, 0, 0, ballRadius, palette::steel); }

Point ballInGroove(double turn) {
    const double angle = std::fmod(turn + 360, 360);
    // The ball rolls once the groove leads down that way.
    const double s = fallen(54, 86, angle) - fallen(212, 246, angle);
    const auto [a, b, c] = groove();
    const Point p = a * ((1 - s) * (1 - s)) + b * (2 * s * (1 - s)) + c * (s * s);
    return stage::turned(p, stage::radians(angle));
}

}  // namespace mf_perpetuum_mobile
