#include "sims/magnetism/mag_alternator/machine.h"

#include <initializer_list>
#include <utility>

#include "common/art.h"
#include "common/magnet.h"
#include "common/meter.h"

namespace mag_alternator {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour south[] = {kit::southPole, kit::greenSouthPole};
constexpr double depth = 50;       // px: half the depth of the magnet
constexpr double coilDepth = 46;   // px: half the coil's
constexpr double gap = 92;         // px from the axis to a pole, which leaves the coil in sight
constexpr double poleWidth = 46;   // px
constexpr double r = 48;           // px: half the coil's width
constexpr double nearAxis = 0.13;  // of r: how far from the axis its ends lead to their rings
constexpr double ringRadius = 15;  // px
constexpr double firstRing = -104, secondRing = -160, commutator = -124;  // px of depth

constexpr Point atDepth(double z) { return {0.42 * z, -0.30 * z}; }
Point coilSide(double angle) { return stage::polar(r, angle); }

stage::Film::Draw drawPole(bool isLeft) {
    return [isLeft](Drawing& d, int colour) {
        const Point front = atDepth(-depth);
        const stage::Rect face{front.x + (isLeft ? -gap - poleWidth : gap), front.y - 52, poleWidth,
                               104};
        kit::box(d, face, atDepth(2 * depth), isLeft ? kit::northPole : south[colour - 1]);
        kit::poleLetter(d, isLeft, {face.x + face.width / 2, face.y + face.height / 2}, 30);
    };
}

void drawWire(Drawing& d, std::initializer_list<Point> points, stage::Colour colour) {
    for (const auto& [width, shade] : {std::pair{6.5, kit::tone(colour).edge}, {4.0, colour}}) {
        d.line(width, shade).moveTo(points.begin()->x, points.begin()->y);
        for (const Point& p : points) d.lineTo(p);
    }
    d.noLine();
}

void drawRing(Drawing& d, double z) {
    for (const double offset : {12.0, 8.0, 4.0, 0.0}) {
        const Point p = atDepth(z + offset);
        d.line(kit::edge, kit::tone(palette::brass).edge)
            .fill(offset == 0 ? palette::brass : kit::tone(palette::brass).shaded)
            .circle(p, ringRadius)
            .endFill()
            .noLine();
    }
}

// The flux is largest at first, with the coil upright. Its ends lead along the axis, each to its
// own ring, or to its half of the commutator. One side is red, to be followed by the eye.
stage::Film::Draw rotor(bool dynamo) {
    return [dynamo](Drawing& d, int picture) {
        const double angle = stage::pi / 2 + 2 * stage::pi * (picture - 1) / POCET;
        const Point front = atDepth(-coilDepth), back = atDepth(coilDepth);
        const struct Side {
            Point edge;  // from the axis
            stage::Colour colour;
        } a{coilSide(angle), 0xE8453C}, b{coilSide(angle + stage::pi), palette::copper};
        const auto drawSide = [&](const Side& s) {
            const Point end = atDepth(dynamo ? commutator : firstRing) + s.edge * nearAxis;
            drawWire(d, {back, back + s.edge, front + s.edge, front + s.edge * nearAxis, end},
                     s.colour);
        };
        const bool aInFront = a.edge.y > 0;
        drawSide(aInFront ? b : a);
        drawSide(aInFront ? a : b);
        if (!dynamo) {
            // The red end leads on to the outer ring: so the meter has its plus on the same side as
            // with the commutator.
            drawRing(d, firstRing);
            const Point offset = a.edge * nearAxis;
            drawWire(d, {atDepth(firstRing) + offset, atDepth(secondRing) + offset}, a.colour);
            drawRing(d, secondRing);
            return;
        }
        drawRing(d, commutator);
        const Point p = atDepth(commutator),
                    cut = coilSide(angle + stage::pi / 2) * (ringRadius / r);
        d.line(4, palette::ink).moveTo(p.x - cut.x, p.y - cut.y).lineTo(p.x + cut.x, p.y + cut.y);
        d.noLine();
        kit::ball(d, p.x, p.y, 4, palette::steel);
    };
}

}  // namespace

Machine::Machine(bool dynamo)
    : Film(POCET, {}, false),
      MCmodre1(add<Film>("MCmodre1", 2, drawPole(true), false)),
      coil(add<Film>("coil", POCET, rotor(dynamo), false)),
      MCindukce(add("MCindukce")),
      MCmodre2(add<Film>("MCmodre2", 2, drawPole(false), false)) {
    pose([this](int picture) { coil.goTo(picture); });
    MCindukce.art.line(2, palette::field);
    for (const double y : {-34.0, 0.0, 34.0}) {
        MCindukce.art.moveTo(-gap, y).lineTo(gap, y);
        MCindukce.art.moveTo(10, y - 5).lineTo(18, y).lineTo(10, y + 5);
    }
    MCindukce.art.noLine();
}

void drawHorseshoe(Drawing& d, int colour) {
    const Point front = atDepth(-depth);
    constexpr double half = gap + poleWidth;
    kit::box(d, {front.x - half, front.y + 52, 2 * half, 34}, atDepth(2 * depth),
             colour == 1 ? 0x5877A8 : 0x6B7A88);
}

Point brushTip(bool dynamo, bool isFirst) {
    const double z = dynamo ? commutator : isFirst ? firstRing : secondRing;
    return atDepth(z) + Point{isFirst ? ringRadius : -ringRadius, 0};
}

void drawBrush(Drawing& d, bool fromLeft) {
    kit::plate(d, {fromLeft ? -20.0 : 0.0, -5, 20, 10}, 2, 0x3B4652);
}

void drawGalvanometer(Drawing& d, int picture) {
    kit::meterScale(d, 50);
    Drawing needle;
    kit::needle(needle, 50);
    const double a = stage::radians(60.0 * (picture - zero) / (zero - 1));
    d.add(needle, stage::turnedAt({}, a));
}

}  // namespace mag_alternator
