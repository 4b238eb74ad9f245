#include "sims/electricity/elplyn_zarivka/circuit.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/palette.h"

namespace elplyn_zarivka {

using kit::Lead;
using kit::Terminal;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour wireColour = 0xB9C4CE;
constexpr stage::Rect tube{148, 112, 374, 36};
constexpr stage::Rect mains{8, 62, 46, 40};
constexpr stage::Rect starter{304, 166, 104, 57};
constexpr double upperWireY = 34, lowerWireY = 192;
constexpr double leftWireX = 112, innerWireX = 550, outerWireX = 566;  // beside the tube
constexpr Point choke{334, upperWireY};
constexpr double switchLeftX = 46, switchRightX = 94;  // the switch's posts

// Each end of the tube has two pins.
constexpr double upperPinY = 122, lowerPinY = 138;
constexpr Terminal rightUpper{{534, upperPinY}, {1, 0}}, rightLower{{534, lowerPinY}, {1, 0}};
constexpr Terminal leftUpper{{136, upperPinY}, {-1, 0}}, leftLower{{136, lowerPinY}, {-1, 0}};
constexpr Terminal mainsTop{{mains.x + mains.width / 2, mains.y}, {0, -1}};
constexpr Terminal mainsBottom{{mains.x + mains.width / 2, mains.y + mains.height}, {0, 1}};

double oscillation(int frame) { return std::sin(2 * stage::pi * (frame - 1) / period); }

}  // namespace

const Lead& supply() {
    static const Lead l(mainsTop, {upperWireY, outerWireX}, rightUpper);
    return l;
}
const Lead& returnWay() {
    static const Lead l(leftUpper, {mainsBottom.at.x}, mainsBottom);
    return l;
}
const Lead& branch() {
    static const Lead l(rightLower, {innerWireX, lowerWireY, leftWireX}, leftLower);
    return l;
}
Point inTube(double share) {
    return {tube.x + 22 + (tube.width - 44) * share, tube.y + tube.height / 2};
}

void drawCircuit(Drawing& art) {
    Lead(mainsTop, {upperWireY}, {{switchLeftX, upperWireY}, {-1, 0}}).draw(art, wireColour);
    Lead({{switchRightX, upperWireY}, {1, 0}}, {outerWireX}, rightUpper).draw(art, wireColour);
    returnWay().draw(art, wireColour);
    Lead(rightLower, {innerWireX}, {{starter.right(), lowerWireY}, {1, 0}}).draw(art, wireColour);
    Lead({{starter.x, lowerWireY}, {-1, 0}}, {leftWireX}, leftLower).draw(art, wireColour);

    kit::plate(art, mains, 7, 0x55616E);
    const Point middle{mains.x + mains.width / 2, mains.y + mains.height / 2};
    art.line(3, 0xFFFFFF)
        .moveTo(middle.x - 13, middle.y)
        .curveTo(middle.x - 6.5, middle.y - 16, middle.x, middle.y);
    art.curveTo(middle.x + 6.5, middle.y + 16, middle.x + 13, middle.y).noLine();
}

// Many turns of copper on an iron core.
void drawChoke(Drawing& art) {
    const auto [x, y] = choke;
    kit::plate(art, {x - 47, y - 16, 94, 32}, 3, 0x76828E);
    for (int i = 0; i < 13; ++i)
        kit::plate(art, {x - 36 + 5.5 * i, y - 18, 5.5, 36}, 2.4, palette::copper);
}

void drawSwitch(Drawing& art, int frame) {
    const double opening = frame < heatFrame ? stage::share(frame, heatFrame, heatFrame - 4)
                                             : stage::share(frame, offFrame, offFrame + 4);
    const double a = stage::radians(32 * opening), length = switchRightX - switchLeftX;
    const Point hinge{switchLeftX, upperWireY}, direction = stage::polar(1, -a);
    const Point end = hinge + direction * length;
    art.line(7, 0x7A5A1E).moveTo(hinge).lineTo(end);
    art.line(4.5, palette::brass).moveTo(hinge).lineTo(end).noLine();
    kit::ball(art, hinge.x, hinge.y, 5.5, palette::steel);
    kit::ball(art, switchRightX, upperWireY, 5.5, palette::steel);
}

// A strip of two metals bends in the heat of a small discharge until it closes the circuit. It
// cools then, lets go, and the current breaks off.
void drawStarter(Drawing& art, int frame) {
    const Point p{356, lowerWireY};
    const bool glows = frame >= heatFrame && frame < heatFrame + 12;
    const double closing = stage::share(frame, heatFrame, heatFrame + 12) -
                           stage::share(frame, surgeFrame - 1, surgeFrame + 1);
    kit::plate(art, starter, 8, 0xDDE3E8);
    art.line(1.5, 0x7FA6BD);
    art.fill(glows ? 0xFFA25C : 0x22303D, glows ? 0.9 : 1).ellipse(p.x, p.y - 3, 30, 18).endFill();
    art.noLine();
    const double gap = 9 * (1 - closing);
    art.line(3, wireColour).moveTo(starter.x, p.y).lineTo(p.x - 20, p.y).noLine();
    art.line(3, palette::brass).moveTo(p.x - 22, p.y).curveTo(p.x - 6, p.y, p.x + 6, p.y - gap);
    art.line(3, wireColour).moveTo(starter.right(), p.y).lineTo(p.x + 2, p.y).noLine();
    if (frame < surgeFrame || frame > surgeFrame + 4) return;
    art.fill(0xFFFFFF).star(p.x + 5, p.y - 4, 7, 12, 4, 13 * frame).endFill();
}

// Its plates are charged one way and the other.
void drawCapacitor(Drawing& art, int frame) {
    const Point p{356, 215};
    const double k = oscillation(frame);
    art.line(1.5, 0x55616E)
        .polyline({{starter.x + 6, lowerWireY}, {starter.x + 6, p.y}, {p.x - 4, p.y}});
    art.polyline({{starter.right() - 6, lowerWireY}, {starter.right() - 6, p.y}, {p.x + 4, p.y}});
    const auto drawPlate = [&](double x, double charge) {
        art.line(3.5, stage::mix(0x55616E, charge > 0 ? palette::halt : palette::accent,
                                 std::abs(charge)));
        art.moveTo(x, p.y - 5).lineTo(x, p.y + 5);
    };
    drawPlate(p.x - 4, k);
    drawPlate(p.x + 4, -k);
    art.noLine();
}

// Field lines of the choke, above it or below. They grow, vanish and come back the other way round.
void drawField(Drawing& art, int frame, bool isAbove, bool isStrong) {
    const double k = oscillation(frame), side = isAbove ? -1 : 1;
    const double greatest = isAbove ? 31 : 40;
    for (int i = 0; i < 2; ++i) {
        const double rx = (isStrong ? 78 : 56) + 11 * i;
        const double ry = (isStrong ? 0.86 : 0.6) * greatest + 0.1 * greatest * i;
        art.line(isStrong ? 2 : 1.5, isStrong ? 0xFFC94D : 0x7FC4FF, 0.25 + 0.75 * std::abs(k));
        art.moveTo(choke.x - rx, choke.y);
        art.cubicTo(choke.x - rx, choke.y + side * ry * 1.33, choke.x + rx,
                    choke.y + side * ry * 1.33, choke.x + rx, choke.y);
        art.noLine();
        Drawing arrow;
        kit::arrowHead(arrow, isStrong ? 0xFFC94D : 0x7FC4FF, k >= 0 ? 0 : 180, 9);
        art.add(arrow, stage::at(choke.x + (k >= 0 ? 5 : -5), choke.y + side * ry));
    }
}

void drawTube(Drawing& art) {
    const stage::Rect r = tube;
    art.line(1.5, 0x9DB6C6);
    art.fill(
        stage::Gradient{.stops = {{0, 0xDDE9F0, 0.5}, {0.4, 0x8FA5B5, 0.25}, {1, 0x55697A, 0.5}},
                        .box = r,
                        .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
    for (const bool isRight : {false, true}) {
        const double x = isRight ? r.right() - 4 : r.x - 8, pinX = isRight ? x + 12 : x - 6;
        for (const double y : {upperPinY, lowerPinY})
            kit::plate(art, {pinX, y - 2.5, 8, 5}, 1, palette::brass);
        kit::plate(art, {x, r.y - 2, 12, r.height + 4}, 3, palette::steel);
    }
}

// A coil of tungsten at each end; it glows when it is hot.
void drawFilaments(Drawing& art, int frame) {
    const double glow = double(frame - 1) / (hotFrame - 1);
    for (const double side : {-1.0, 1.0}) {
        const double x = side < 0 ? tube.x + 4 : tube.right() - 4, innerX = x - 13 * side;
        if (glow > 0) {
            art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                     .stops = {{0, 0xFFB347, 0.85 * glow}, {1, 0xFF7A1A, 0}},
                                     .box = {innerX - 24, 106, 48, 48}});
            art.circle(innerX, 130, 24).endFill();
        }
        art.line(1.5, 0xC9D3DB).moveTo(x, upperPinY).lineTo(innerX, upperPinY);
        art.moveTo(x, lowerPinY).lineTo(innerX, lowerPinY);
        art.line(2, stage::mix(0x8A96A1, 0xFFF0C0, glow)).moveTo(innerX, upperPinY);
        for (int i = 1; i <= 8; ++i)
            art.lineTo(innerX + (i == 8 ? 0 : i % 2 ? 3 : -3), upperPinY + 2 * i);
        art.noLine();
    }
}

void drawLight(Drawing& art, int frame) {
    if (frame == 1) return;
    // It flickers twice before it burns.
    const double share = double(frame - 1) / (fullLight - 1);
    const double brightness =
        frame == fullLight ? 1 : share * (0.55 + 0.45 * std::sin(0.9 * frame));
    const stage::Rect r = tube;
    constexpr double pastEnd = 40;  // px: there it fades as it does above and below
    for (const double outward : {46.0, 24.0}) {
        const double y = r.y - outward, height = r.height + 2 * outward;
        art.fill(stage::Gradient{
            .stops = {{0, 0xF2FAFF, 0}, {0.5, 0xF2FAFF, 0.42 * brightness}, {1, 0xF2FAFF, 0}},
            .box = {r.x, y, r.width, height},
            .turn = 90});
        art.rect(r.x, y, r.width, height).endFill();
        for (const double x : {r.x, r.right()}) {
            art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                     .stops = {{0, 0xF2FAFF, 0.42 * brightness}, {1, 0xF2FAFF, 0}},
                                     .box = {x - pastEnd, y, 2 * pastEnd, height}});
            art.rect(x == r.x ? x - pastEnd : x, y, pastEnd, height).endFill();
        }
    }
    art.fill(stage::Gradient{.stops = {{0, 0xE6F6FF, brightness},
                                       {0.45, 0xFFFFFF, brightness},
                                       {1, 0xCDEBFA, brightness}},
                             .box = r,
                             .turn = 90});
    art.rect(r.x + 1, r.y + 1, r.width - 2, r.height - 2).endFill();
}

}  // namespace elplyn_zarivka
