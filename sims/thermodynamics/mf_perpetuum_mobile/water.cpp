// The machines that hope for water: a wheel with its own pump, a belt of floats, a cup that fills
// itself.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/circles.h"
#include "common/vessel.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/devices.h"
#include "sims/thermodynamics/mf_perpetuum_mobile/shapes.h"
#include "stage/palette.h"

namespace mf_perpetuum_mobile {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// --- The wheel and its pump

constexpr Point axle{660, 300};
constexpr int bucketCount = 12;
constexpr double drum = 84, rim = 116;                   // px: the buckets lie between these radii
constexpr double crank = 42, rod = 216, halfBeam = 180;  // px
constexpr Point beamPivot{480, 86};
constexpr double barrelX = axle.x - 2 * halfBeam, barrelWidth = 46, barrelTop = 146;
constexpr double tubWaterY = 452;
constexpr double pumpRod = 250;  // px from the beam to the pump's piston

void drawWaterMachine(Drawing& art) {
    const kit::Face tub = kit::beaker({226, 424, 590, benchY - 10 - 424}, 8);
    kit::shadow(art, {521, benchY}, 590, shadowDepth);
    drawBeam(art, {beamPivot.x, benchY - 12}, beamPivot, 24);
    drawBeam(art, {axle.x, benchY - 12}, axle, 24);
    kit::liquid(art, tub, tubWaterY);

    // The pump stands in the water, its spout leads into the trough.
    const stage::Rect barrel{barrelX - barrelWidth / 2, barrelTop, barrelWidth, 330};
    art.fill(palette::water, 0.85)
        .rect(barrel.x, 172, barrel.width, barrel.bottom() - 172)
        .endFill();
    art.fill(palette::water);
    art.polygon({{barrel.right() - 2, 164}, {654, 174}, {654, 183}, {barrel.right() - 2, 183}})
        .endFill();
    drawBeam(art, {barrel.right(), 186}, {652, 188}, 9);
    for (const double x : {barrel.x - 5, barrel.right()}) {
        const bool left = x < barrel.x;
        kit::plate(art, {x, barrel.y, 5, left ? barrel.height : 16}, 1, palette::glass);
        if (!left) kit::plate(art, {x, 190, 5, barrel.bottom() - 190}, 1, palette::glass);
    }
    kit::metalWall(art, tub, 9, palette::wood);
    drawTurnArrow(art, axle, 150, 38, 84);
}

void drawWaterWheel(Drawing& art, double phase) {
    const double turn = 360 * phase;

    // The crank moves the beam, the beam the pump.
    const Point pin = onCircle(axle, crank, turn);
    const Point end =
        kit::prusecikKruznic(beamPivot.x, beamPivot.y, pin.x, pin.y, halfBeam, rod, true);
    const Point otherEnd = beamPivot * 2 - end;
    const Point piston{barrelX, otherEnd.y + pumpRod};
    art.line(5, 0x6C7884).moveTo(otherEnd).lineTo(piston).noLine();
    kit::plate(art, {piston.x - barrelWidth / 2 + 1, piston.y, barrelWidth - 2, 20}, 3,
               palette::brass);

    art.line(2, kit::tone(palette::wood).edge, 0.6);
    art.fill(0xDFC49A).circle(axle, rim).endFill().noLine();

    // Water fills each bucket at the top and runs out where it tips.
    for (int i = 0; i < bucketCount; ++i) {
        const double angle = std::fmod(turn + 360.0 * i / bucketCount, 360);
        const auto point = [&](double r, double offset) {
            return onCircle(axle, r, angle + offset);
        };
        const kit::Face bucket{point(drum, -13), point(drum, 0), point(drum, 13), point(rim, 15),
                               point(rim + 3, 2)};
        if (angle > 12 && angle < 170) {
            const double amount = 620 * stage::share(angle, 12, 34);
            const double spillY = std::max(bucket.front().y, bucket.back().y);
            kit::liquid(art, bucket, std::max(kit::levelOf(bucket, amount), spillY));
        }
        art.line(4, kit::tone(palette::wood).edge).polyline({bucket[2], bucket[3], bucket[4]});
        art.line(2.4, palette::wood).polyline({bucket[2], bucket[3], bucket[4]}).noLine();
    }
    drawWoodenWheel(art, axle, drum, 14, 6, turn);
    kit::stream(art, {652, 178}, onCircle(axle, 98, 26), 9);
    kit::stream(art, {axle.x + 88, 392}, {axle.x + 92, tubWaterY}, 9);

    drawBeam(art, otherEnd, end, 16);
    drawBeam(art, pin, end, 10);
    for (const Point p : {pin, end, otherEnd, beamPivot})
        kit::ball(art, p.x, p.y, 7, palette::brass);
}

// --- The belt of floats

constexpr Point upper{480, 112}, lower{480, 394};
constexpr double pulleyRadius = 62, floatTrack = 78, floatRadius = 20;  // px: radii
constexpr int floatCount = 15;
constexpr stage::Rect tankInside{256, 162, 190, 178};

static Path aroundPulleys(double radius) {
    Path path{{lower.x - radius, lower.y}};
    addArc(path, upper, radius, -90, 90);
    addArc(path, lower, radius, 90, 270);
    return path;
}

void drawTank(Drawing& art) {
    for (const double x : {272.0, 362.0}) {
        kit::shadow(art, {x, benchY + 4}, 16, shadowDepth);
        drawBeam(art, {x, benchY + 3}, {x, tankInside.bottom()}, 14);
    }
    drawBeam(art, {480, benchY - 12}, {480, upper.y}, 26);
    kit::shadow(art, {480, benchY + 4}, 160, shadowDepth);
    kit::plate(art, {400, benchY - 16, 160, 20}, 4, palette::wood);
    kit::liquid(art, kit::beaker(tankInside, 4), tankInside.y + 14);
    kit::arrow(art, {620, 190}, {620, 330}, palette::velocity, 9);
}

void drawFloats(Drawing& art, double phase) {
    const Path belt = aroundPulleys(pulleyRadius), track = aroundPulleys(floatTrack);
    const double length = pathLength(track);
    constexpr int spokeCount = 6;  // one of them passes in a loop, as one float does
    for (const Point p : {upper, lower})
        drawWoodenWheel(art, p, pulleyRadius - 3, 14, spokeCount, 360.0 / spokeCount * phase);
    art.line(9, 0x4F3B2C).polyline(belt).noLine();
    for (int i = 0; i < floatCount; ++i) {
        const Point p = alongPath(track, (i + phase) * length / floatCount);
        kit::ball(art, p.x, p.y, floatRadius, palette::flame);
    }
    const kit::Face tank = kit::beaker(tankInside, 4);
    art.fill(palette::water, 0.16);
    art.rect(tankInside.x, tankInside.y + 14, tankInside.width, tankInside.height - 14).endFill();
    kit::glassWall(art, tank, 7);
    // The floats come in through lips of rubber.
    kit::plate(art, {lower.x - floatTrack - 27, tankInside.bottom() - 2, 54, 13}, 5,
               palette::rubber);
}

// --- The cup that fills itself

constexpr double waterY = 190;
static const char* const cupWalls =
    "M262 140 C262 300 330 350 388 384 L388 420 M412 420 L412 384 C470 350 538 300 538 140";

static Path pipe() {
    Path path{{400, 404}};
    addArc(path, {440, 430}, 40, 270, 180);
    addArc(path, {616, 430}, 40, 180, 90);
    addArc(path, {616, 112}, 40, 90, 0);
    addArc(path, {500, 112}, 40, 0, -90);
    return path;
}

void drawCup(Drawing& art) {
    // A ring on a post holds it.
    drawBeam(art, {190, benchY - 8}, {190, 236}, 22);
    kit::shadow(art, {330, benchY + 4}, 420, shadowDepth);
    kit::plate(art, {120, benchY - 14, 420, 18}, 4, palette::wood);
    kit::plate(art, {186, 252, 366, 14}, 6, palette::steel);

    const Path path = pipe();
    art.line({.width = 32, .colour = 0x6F9BB5, .cap = stage::Cap::flat}).polyline(path);
    art.line({.width = 28, .colour = 0xE3F2F9, .cap = stage::Cap::flat}).polyline(path);
    art.line({.width = 21, .colour = palette::water, .cap = stage::Cap::flat})
        .polyline(path)
        .noLine();

    art.fill(0xEAF5FB, 0.8).rect(263, 140, 274, waterY - 138).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xA5D4EF}, {1, palette::water}}, .box = {262, waterY, 276, 230}, .turn = 90});
    art.path("M267 190 C280 305 338 352 390 386 L390 424 H410 L410 386 C462 352 520 305 533 190 Z")
        .endFill();
    art.line(3, 0x3F7FA8).moveTo(267, waterY).lineTo(533, waterY);
    art.line(8, 0x6F9BB5).path(cupWalls).line(4, 0xE3F2F9).path(cupWalls).noLine();
    art.line(6, 0xFFFFFF, 0.7).moveTo(290, 215).curveTo(300, 270, 330, 305).noLine();
    kit::arrow(art, {706, 340}, {706, 190}, palette::velocity, 9);
}

void drawOverflow(Drawing& art, double phase) {
    kit::stream(art, {460, 110}, {460, waterY}, 19);
    const Path path = pipe();
    const double length = pathLength(path);
    constexpr int bubbleCount = 20, perLoop = 2;
    art.fill(0xFFFFFF, 0.85);
    for (int i = 0; i < bubbleCount; ++i) {
        const double s = std::fmod(i + perLoop * phase, bubbleCount) / bubbleCount;
        const Point p = alongPath(path, s * length);
        const int side = i % perLoop;  // the loop ends with each in the place of one like it
        art.circle(p.x + 3 * std::sin(5.0 * side), p.y + 3 * std::cos(7.0 * side), 4);
    }
    art.endFill();
    for (const double r : {0.0, 0.5}) {  // rings spread from where it falls in, and fade
        const double wave = std::fmod(phase * 2 + r, 1);
        art.line(3, 0xFFFFFF, 0.8 * (1 - wave));
        art.ellipse(460, waterY, 14 + 44 * wave, 3 + 4 * wave);
    }
    art.noLine();
}

}  // namespace mf_perpetuum_mobile
