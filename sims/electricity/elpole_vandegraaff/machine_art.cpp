#include "sims/electricity/elpole_vandegraaff/machine_art.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/belts.h"
#include "sims/electricity/elpole_vandegraaff/machine.h"

namespace elpole_vandegraaff {

using kit::tone;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// Places on the machine, px from the left end of its board.
constexpr Point sphereMiddle{363.5, -515};
constexpr double sphereRadius = 147;
constexpr double shell = 10;             // how thick the sphere's metal is drawn
constexpr Point lowerAxle{363.5, -205};  // the lower pulley; the drive belt turns the same axle
constexpr double columnRadius = 62;      // half the column's width
constexpr double columnFootY = -128;
constexpr double columnNeckY = -392;  // where it goes into the sphere
constexpr Colour boardWood = 0xA8683A, metal = 0xC6D0D9, leather = 0x9A6840;

// The belts are drawn in their own px, and larger than these on the machine.
constexpr double chargeBeltScale = 1.4, driveBeltScale = 1.1;
constexpr Point lowerPulley{55, 267}, idlerPulley{32, 217};  // of the charge belt
constexpr double lowerRadius = 34, upperRadius = 21, idlerRadius = 15;
constexpr Point smallPulley{186.4, 90}, wheel{-38.6, 98.7};  // of the drive belt
constexpr double smallRadius = 23.3, wheelRadius = 106;

const Point chargeBeltOrigin = lowerAxle - lowerPulley * chargeBeltScale;
const Point driveBeltOrigin = lowerAxle - smallPulley * driveBeltScale;

// A round rod or tube that stands upright.
Gradient tubeShade(Colour material, const stage::Rect& r) {
    const kit::Tone t = tone(material);
    return {
        .stops = {{0, t.shaded}, {0.25, t.shine}, {0.55, t.lit}, {1, mix(t.shaded, t.edge, 0.45)}},
        .box = r};
}
}  // namespace

Point onMachine(Point place) { return chargeBeltOrigin + place * chargeBeltScale; }

void drawTube(Drawing& art, const stage::Rect& r, double corner, Colour material) {
    art.line(kit::edge, tone(material).edge).fill(tubeShade(material, r));
    art.roundRect(r.x, r.y, r.width, r.height, corner).endFill().noLine();
}

void drawPulley(Drawing& art, Point p, double radius, double angle, Colour material) {
    const kit::Tone t = tone(material);
    art.line(kit::edge, t.edge).fill(t.shaded).circle(p, radius).endFill();
    art.line(kit::thin, t.edge).fill(t.lit).circle(p, radius * 0.84).endFill().noLine();
    for (int i = 0; i < 3; ++i) {
        const Point hole = p + direction(angle + 120 * i) * (radius * 0.48);
        art.fill(mix(t.edge, 0, 0.3)).circle(hole, radius * 0.24).endFill();
    }
    kit::ball(art, p.x, p.y, std::max(radius * 0.17, 3.0), palette::brass);
}

// Polished metal.
void drawPolishedBall(Drawing& art, Point middle, double r) {
    art.line(kit::edge, 0x4A5763)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF},
                                 {0.16, 0xF0F4F7},
                                 {0.45, 0xBCC7D1},
                                 {0.74, 0x7B8996},
                                 {0.93, 0x4C5965},
                                 {1, 0x71808E}},
                       .box = {middle.x - r, middle.y - r, 2 * r, 2 * r},
                       .turn = -130,
                       .focus = 0.5})
        .circle(middle, r)
        .endFill()
        .noLine();
}

void drawCharge(Drawing& art, Point p, double r, bool isPositive) {
    const Colour colour = isPositive ? positiveColour : negativeColour;
    art.line(r / 7, mix(colour, 0, 0.45)).fill(colour).circle(p, r).endFill();
    kit::sign(art, p, r * 0.5, isPositive, {.width = r / 3.2, .colour = 0xFFFFFF});
}

void drawSocket(Drawing& art, Point p, Colour colour) {
    art.line(kit::edge, tone(colour).edge).fill(colour).circle(p, 13).endFill().noLine();
    art.fill(0x11181F).circle(p, 6).endFill();
}

// --- What stands still

void drawBackdrop(Drawing& art, Point home) {
    const Point middle = sphereMiddle + vanDeGraaff - home, shadow = vanDeGraaff - home;
    constexpr double reach = 420;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xB9A8E8, 0.3}, {0.5, 0x8F86C8, 0.12}, {1, 0x8F86C8, 0}},
                      .box = {middle.x - reach, middle.y - reach, 2 * reach, 2 * reach}});
    art.circle(middle, reach).endFill();
    art.fill(0, 0.35).ellipse(shadow.x + 296, shadow.y + 2, 316, 8).endFill();
}

void drawMachineBase(Drawing& art) {
    // The wheel's post on the long board, and the base with the lower socket.
    const Point wheelAxle = driveBeltOrigin + wheel * driveBeltScale;
    kit::plate(art, {0, -30, 592, 30}, 5, boardWood);
    art.line(kit::edge, tone(palette::wood).edge).fill(palette::wood);
    art.polygon({{wheelAxle.x - 13, wheelAxle.y - 16},
                 {wheelAxle.x + 13, wheelAxle.y - 16},
                 {wheelAxle.x + 34, -30},
                 {wheelAxle.x - 34, -30}});
    art.endFill().noLine();
    const stage::Rect box{262, columnFootY, 304, -30 - columnFootY};
    kit::plate(art, box, 6, 0xB9743F);
    art.line(2, palette::brass, 0.8)
        .roundRect(box.x + 9, box.y + 9, box.width - 18, box.height - 18, 4)
        .noLine();
    drawSocket(art, bananekDole - vanDeGraaff, negativeColour);

    // The sphere as it is when it is cut open: its metal around a dark inside.
    const Point middle = sphereMiddle;
    const double r = sphereRadius, inner = r - shell;
    art.line(kit::edge, tone(metal).edge)
        .fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.5, metal}, {1, 0x6C7986}},
                       .box = {middle.x - r, middle.y - r, 2 * r, 2 * r},
                       .turn = 50})
        .circle(middle, r)
        .endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x33404D}, {0.75, 0x202A34}, {1, 0x141B22}},
                      .box = {middle.x - inner, middle.y - inner, 2 * inner, 2 * inner}})
        .circle(middle, inner)
        .endFill()
        .noLine();
}

void drawColumnInside(Drawing& art) {
    const double topY = onMachine(upperPulley).y + 4;  // the tube ends below the upper pulley
    const stage::Rect inside{lowerAxle.x - columnRadius, topY, 2 * columnRadius,
                             columnFootY - topY};
    art.fill(Gradient{.stops = {{0, 0x26313C}, {0.5, 0x3A4855}, {1, 0x1E2831}}, .box = inside});
    art.rect(inside.x, inside.y, inside.width, inside.height).endFill();
    for (const double x : {inside.x, inside.right() - 7}) {
        drawTube(art, {x, topY, 7, inside.height}, 2, 0xE9DFC6);
    }
    // Each comb takes the charge off its pulley: up to the sphere, down to the base.
    const auto drawComb = [&](int index, Point foot, Colour colour) {
        const Point touch = onMachine(onBelt(index)), outward = foot - touch;
        const double length = std::hypot(outward.x, outward.y);
        const Point u = outward * (1 / length), n{-u.y, u.x}, rod = touch + u * 17;
        art.line(5, mix(colour, 0, 0.35)).moveTo(rod).lineTo(foot);
        art.line(2.5, colour).moveTo(rod).lineTo(foot);
        art.line(1.5, palette::brass);
        for (int i = -3; i <= 3; ++i) {
            const Point a = rod + n * (4.0 * i), b = touch + u * 5 + n * (2.6 * i);
            art.moveTo(a).lineTo(b);
        }
        art.line(5, palette::brass);
        const Point a = rod - n * 13, b = rod + n * 13;
        art.moveTo(a).lineTo(b).noLine();
    };
    drawComb(78, sphereMiddle + direction(205) * (sphereRadius - shell / 2), positiveColour);
    drawComb(40, {onMachine(onBelt(40)).x - 14, columnFootY - 8}, negativeColour);
}

void drawCovers(Drawing& art, Drawing& collar) {
    const double x = lowerAxle.x;
    drawTube(art, {x - columnRadius, columnNeckY, 2 * columnRadius, columnFootY - columnNeckY}, 2,
             0xE9DFC6);
    drawTube(collar, {x - columnRadius - 9, columnFootY - 12, 2 * columnRadius + 18, 14}, 4,
             palette::brass);
}

void drawSphere(Drawing& art) {
    const Point middle = sphereMiddle;
    const double r = sphereRadius;
    drawTube(art, {middle.x - columnRadius - 8, middle.y + r - 22, 2 * columnRadius + 16, 20}, 5,
             palette::brass);
    drawPolishedBall(art, middle, r);
    // The seam of its two halves.
    art.line(1.5, 0x4A5763, 0.55).moveTo(middle.x - r, middle.y);
    art.curveTo(middle.x, middle.y + 34, middle.x + r, middle.y);
    art.line(1, 0xFFFFFF, 0.35).moveTo(middle.x - r + 1, middle.y + 2);
    art.curveTo(middle.x, middle.y + 36, middle.x + r - 1, middle.y + 2).noLine();
    drawSocket(art, bananekNahore - vanDeGraaff, positiveColour);
}

void drawSmallBall(Drawing& art) {
    drawTube(art, {-3.5, -285, 7, 280}, 3, palette::brass);
    drawTube(art, {-8, -34, 16, 36}, 4, negativeColour);
    kit::ball(art, 0, -300, 24, palette::brass);
}

void drawOppositeCharge(Drawing& art, int frame) {
    for (int i = 0; i < 5 * frame / fullFrame; ++i) {
        const double angle = 214 + (i % 2 ? 1 : -1) * 42 * ((i + 1) / 2);
        drawCharge(art, direction(angle) * 17, 6.5, false);
    }
}

void drawGlow(Drawing& art) {
    const Point middle = direction(204) * 32;
    constexpr double r = 105;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xE7D4FF, 0.6}, {0.25, 0xB28CE2, 0.3}, {1, 0xB28CE2, 0}},
                      .box = {middle.x - r, middle.y - r, 2 * r, 2 * r}});
    art.circle(middle, r).endFill();
}

void drawBearing(Drawing& housing, Drawing& hub, double r) {
    housing.fill(0x11181F, 0.75).circle(0, 0, r + 2).endFill();
    kit::ball(hub, 0, 0, r, palette::brass);
    hub.fill(mix(palette::brass, 0, 0.55)).circle(0, 0, r * 0.28).endFill();
}

// --- The charge belt

void drawChargeBelt(stage::Item& belt) {
    belt.moveTo(chargeBeltOrigin);
    belt.setScale(chargeBeltScale);
    std::vector<Point> loop;
    for (int i = 0; i < beltPlaces; i += 2) loop.push_back(onBelt(i));
    const auto trace = [&](double width, Colour colour) {
        // Through the middles between the points, so that it is round.
        const Point first = (loop.back() + loop.front()) * 0.5;
        belt.art.line(width, colour).moveTo(first);
        for (std::size_t i = 0; i < loop.size(); ++i) {
            const Point p = loop[i], m = (p + loop[(i + 1) % loop.size()]) * 0.5;
            belt.art.curveTo(p, m);
        }
        belt.art.noLine();
    };
    trace(7, 0x0F151B);
    trace(5, 0xC9B48C);
}

// A charge that rides on the belt behind its arrow.
void drawArrow(Drawing& art, int look) {
    const Look& shown = looks[look - 1];
    if (shown.name == "nothing") return;
    const bool isPositive = shown.from >= 50 && shown.from < 76;
    const Colour colour = isPositive ? positiveColour : negativeColour;
    const Point here = onBelt(shown.drawn), ahead = onBelt(shown.drawn + 2) - here,
                back = onBelt(shown.drawn - 2) - here;
    const Point u = (ahead - back) * (1 / stage::distance(ahead, back)), n{-u.y, u.x};
    const Point tip = ahead + u * 9, neck = ahead - u * 3;
    for (const bool isOutline : {true, false}) {
        const Colour c = isOutline ? mix(colour, 0, 0.5) : colour;
        const double w = isOutline ? 2 : 0;
        art.line(5 + w, c).moveTo(back).curveTo(0, 0, ahead.x, ahead.y);
        art.line({.width = 1 + w, .colour = c, .join = stage::Join::mitre}).fill(c);
        art.polygon({tip, neck + n * 8, neck - n * 8}).endFill().noLine();
    }
    drawCharge(art, back * 0.55, 7.5, isPositive);
}

// --- What moves inside: pulleys, and charge that fills the sphere until it sparks

void drawMotion(Drawing& art, int frame) {
    // From one spark to the next each pulley turns by whole thirds.
    drawPulley(art, onMachine(lowerPulley), lowerRadius * chargeBeltScale - 4,
               120.0 * frame * 13 / betweenSparks, palette::wood);
    drawPulley(art, onMachine(upperPulley), upperRadius * chargeBeltScale - 4,
               120.0 * frame * 21 / betweenSparks, palette::steel);
    // The belt runs up on its right: it turns the other way.
    drawPulley(art, onMachine(idlerPulley), idlerRadius * chargeBeltScale - 4,
               -120.0 * frame * 29 / betweenSparks, palette::steel);

    constexpr int places = 34;
    const int chargeCount = places * frame / fullFrame;
    for (int i = 0; i < chargeCount; ++i) {
        // One after the other all over the skin, but not where the column comes in.
        const double angle = 115 + 310.0 * (i * 21 % places + 0.5) / places;
        drawCharge(art, sphereMiddle + direction(angle) * (sphereRadius - shell / 2), 8, true);
    }
}

// --- The drive

void buildWheel(stage::Film& MCkolo) {
    const double r = wheelRadius * driveBeltScale - 2;
    MCkolo.moveTo(driveBeltOrigin + wheel * driveBeltScale);
    stage::Item &rim = MCkolo.add(""), &pulley = MCkolo.add("");
    pulley.moveTo(lowerAxle - MCkolo.place());
    drawPulley(pulley.art, {}, smallRadius * driveBeltScale + 3, 0, palette::wood);

    // A wooden rim with six spokes, and the crank's handle.
    const kit::Tone t = tone(palette::wood);
    Drawing& art = rim.art;
    for (const bool isOutline : {true, false}) {
        art.line(isOutline ? 9 : 6, isOutline ? tone(boardWood).edge : palette::wood);
        for (int i = 0; i < 6; ++i) art.moveTo(0, 0).lineTo(direction(60 * i) * (r - 10));
    }
    art.line(kit::edge, t.edge).fill(t.lit).circle(0, 0, r + 3).circle(0, 0, r - 17).endFill();
    art.line(kit::edge, t.shaded).circle(0, 0, r - 7).noLine();
    kit::ball(art, 0, 0, 20, palette::wood);
    const Point crank = direction(-60) * (r - 38);
    kit::ball(art, crank.x, crank.y, 15, 0xA23B2A);

    MCkolo.pose([&rim, &pulley](int frame) {
        rim.rotation = 360.0 / wheelFrames * (frame - 1);
        pulley.rotation = 120.0 * 13 / wheelFrames * (frame - 1);
    });
}

void drawDriveBelt(stage::Item& belt) {
    belt.moveTo(driveBeltOrigin);
    belt.setScale(driveBeltScale);
    // Its runs touch both wheels at these angles.
    constexpr double topAngle = -70.7, bottomAngle = 66.1;
    const Point end = smallPulley + direction(topAngle) * smallRadius,
                bottom = wheel + direction(bottomAngle) * wheelRadius;
    const auto trace = [&](double width, Colour colour) {
        belt.art.line(width, colour)
            .arc(smallPulley.x, smallPulley.y, smallRadius, topAngle, bottomAngle)
            .lineTo(bottom)
            .arc(wheel.x, wheel.y, wheelRadius, bottomAngle, 360 + topAngle)
            .lineTo(end)
            .noLine();
    };
    trace(8, tone(leather).edge);
    trace(5.5, leather);
}

void drawMark(Drawing& art, double slope) {
    const Point u = stage::polar(1, slope);
    art.line(5.5, 0xF3DDB8).moveTo(-9 * u.x, -9 * u.y).lineTo(9 * u.x, 9 * u.y).noLine();
}

}  // namespace elpole_vandegraaff
