#include "sims/magnetism/mag_fleming/apparatus.h"

#include <cmath>

#include "common/art.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "stage/controls.h"
#include "stage/numbers.h"

namespace mag_fleming {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double hangerLength = 212;             // px
constexpr double largestDeflection = 24;         // degrees
const Point toBack = atDepth(100) - atDepth(0);  // from the magnet's front to its back
// The front of the magnet: its left edge, the inner side of its yoke, the ends of its arms; from
// the top of the upper arm to the foot of the lower one.
constexpr double x0 = 106, x1 = 152, x2 = 334;
constexpr double y0 = 172, y1 = 220, y2 = 302, y3 = 350;
constexpr stage::Colour north = kit::northPole,
                        southColours[] = {kit::southPole, kit::greenSouthPole};
constexpr Point hinge{478, 236}, contact{572, 236};  // of the lever

// The swing's angle in rad, positive to the right.
double angle(int picture) {
    return stage::radians(largestDeflection * (picture - STRED) / (KONEC - STRED));
}

Point hangerEnd(int picture) {
    return {hangerLength * std::sin(angle(picture)), hangerLength * std::cos(angle(picture))};
}

}  // namespace

void drawStand(Drawing& art, int direction) {
    // The stand behind the magnet carries the axis of the swing.
    const Point back = atDepth(backEnd), front = atDepth(frontEnd);
    kit::plate(art, {40, 304, 76, 12}, 4, palette::steel);
    kit::plate(art, {72, 18, 10, 290}, 4, palette::steel);
    kit::plate(art, {72, back.y - 4, back.x - 72, 8}, 4, palette::steel);
    art.line(9, kit::tone(palette::wood).edge)
        .moveTo(back.x + 4, back.y - 3)
        .lineTo(front.x - 4, front.y + 3)
        .line(6, palette::wood)
        .moveTo(back.x + 4, back.y - 3)
        .lineTo(front.x - 4, front.y + 3)
        .noLine();

    // The circuit, around the open lever: from the left pole through the switch to the swing's
    // front end, from its back end to the right pole.
    const Point leftwards{-1, 0}, rightwards{1, 0};
    const stage::Colour leftColour = direction == 1 ? kit::toPlus : kit::toMinus,
                        rightColour = direction == 1 ? kit::toMinus : kit::toPlus;
    kit::Lead({back, rightwards}, {408, 115, 622}, {rightPole, rightwards}).draw(art, rightColour);
    kit::Lead({front, rightwards}, {390, 130, 604}, {contact, rightwards}).draw(art, leftColour);
    kit::Lead({hinge, leftwards}, {444}, {leftPole, leftwards}).draw(art, leftColour);

    // The switch stands on the source.
    const double sourceY = leftPole.y - 26;  // its top
    for (const double x : {480.0, 560.0})
        kit::plate(art, {x, 244, 10, sourceY - 242}, 2, palette::steel);
    kit::plate(art, {462, 228, 126, 20}, 6, palette::wood);
    for (const Point& p : {hinge, contact})
        kit::plate(art, {p.x - 5, p.y - 12, 10, 16}, 2, palette::brass);
    kit::plate(art, {leftPole.x - 8, sourceY, rightPole.x - leftPole.x + 16, 52}, 8, 0x5C6B7B);
}

void drawHorseshoe(Drawing& art, int colour) {
    // The yoke, which the conductor may swing in front of.
    const stage::Colour material = colour == 1 ? 0x5877A8 : 0x6B7A88;
    kit::box(art, {x0, y0, x1 - x0, y3 - y0}, toBack, material);
}

void drawMagnetPoles(Drawing& art, int picture) {
    const bool isTurned = picture % 2 == 0;  // the north pole is the upper one
    const stage::Colour south = southColours[picture > 2];
    const double w = x2 - x1;
    kit::box(art, {x1, y2, w, y3 - y2}, toBack, isTurned ? south : north);
    kit::box(art, {x1, y0, w, y1 - y0}, toBack, isTurned ? north : south);
    kit::poleLetter(art, isTurned, {x2 - 64, (y0 + y1) / 2}, 30);
    kit::poleLetter(art, !isTurned, {x2 - 64, (y2 + y3) / 2}, 30);
}

void drawMagnetColours(Drawing& art, int colour) {
    stage::drawPlainButton(art, 44, 44);
    art.line(9, north).moveTo(13, 35).lineTo(13, 22).arc(22, 22, 9, 180, 270);
    art.line(9, southColours[colour - 1])
        .moveTo(22, 13)
        .arc(22, 22, 9, 270, 360)
        .lineTo(31, 35)
        .noLine();
}

void drawSourcePole(Drawing& art, bool plus) {
    kit::ball(art, 0, 0, 16, plus ? north : southColours[0]);
    art.line(3.5, 0xFFFFFF).moveTo(-7, 0).lineTo(7, 0);
    if (plus) art.moveTo(0, -7).lineTo(0, 7);
    art.noLine();
}

void drawHanger(Drawing& art, int picture) {
    const Point end = hangerEnd(picture);
    art.line(4, kit::tone(palette::copper).edge).moveTo(0, 0).lineTo(end);
    art.line(2.5, palette::copper).moveTo(0, 0).lineTo(end).noLine();
}

void drawRing(Drawing& art, int picture) {
    const double a = angle(picture);
    art.line(3, kit::tone(palette::brass).edge).circle(0, 0, 6);
    art.line(1.5, palette::brass).circle(0, 0, 6).noLine();
    kit::ball(art, 6 * std::sin(a), 6 * std::cos(a), 2.5, palette::brass);
}

void drawConductor(Drawing& art, int picture) {
    const Point a = atDepth(frontEnd) + hangerEnd(picture),
                b = atDepth(backEnd) + hangerEnd(picture);
    art.line(9, kit::tone(palette::copper).edge).moveTo(a).lineTo(b);
    art.line(6.5, palette::copper).moveTo(a).lineTo(b);
    art.line(2, 0xF3C7A2).moveTo(a.x, a.y - 1.5).lineTo(b.x, b.y - 1.5).noLine();
}

// The deflection on a scale below the axis.
void drawNeedle(Drawing& art, int picture) {
    constexpr double r = 54;  // px
    const auto at = [](double distance, double a) {
        return atDepth(frontEnd) + Point{distance * std::sin(a), distance * std::cos(a)};
    };
    art.line(1.25, palette::softInk);
    for (int mark = -3; mark <= 3; ++mark) {
        const double a = stage::radians(largestDeflection / 3 * mark),
                     from = mark == 0 ? r - 10 : r - 6;
        art.moveTo(at(from, a)).lineTo(at(r, a));
    }
    const double a = angle(picture);
    // A sleeve on the wire: an arrowhead would be read as the current's.
    art.line(5, palette::force).moveTo(at(r + 4, a)).lineTo(at(r + 10, a)).noLine();
}

// The lever touches its contact before it is all the way down.
void drawLever(Drawing& art, int picture) {
    constexpr double open = 38, pressed = 3;  // degrees
    const double a = stage::radians(
        picture < KONTAKT ? pressed + open * (KONTAKT - picture) / (KONTAKT - 1)
                          : pressed * (packaCELKEM - picture) / (packaCELKEM - KONTAKT));
    const Point p = hinge + Point{0, -8};
    const auto onLever = [&](double r) { return p + stage::polar(r, -a); };
    const Point end = onLever(98), handle = onLever(122);
    art.line(7, kit::tone(palette::brass).edge).moveTo(p).lineTo(end);
    art.line(4.5, palette::brass).moveTo(p).lineTo(end);
    art.line(11, palette::rubber).moveTo(end).lineTo(handle).noLine();
    kit::ball(art, p.x, p.y, 5, palette::brass);
}

}  // namespace mag_fleming
