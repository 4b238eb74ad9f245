#include "sims/electricity/elplyn_ionizace/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/lamps.h"
#include "stage/palette.h"

namespace elplyn_ionizace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Rect box{252, 86, 176, 136};  // the electroscope's case
constexpr double knobRadius = 9;
constexpr double leafLength = 84, scaleReach = 95;
constexpr Point plateMiddle[] = {{176, 264}, {288, 264}};
constexpr double plateWidth = 14, plateHeight = 40;  // half axes of the plates' ellipses

void drawPost(Drawing& art, double x, double height) {
    kit::shadow(art, {x, benchY + 1}, 32);
    kit::plate(art, {x - 3.5, benchY - height, 7, height}, 3, 0xE9C77B);  // it insulates
    kit::plate(art, {x - 16, benchY - 7, 32, 8}, 3, 0x5A4636);
}

void drawWire(Drawing& art, Point from, Point firstBend, Point secondBend, Point to,
              stage::Colour colour) {
    art.line(4, stage::mix(colour, palette::ink, 0.4)).moveTo(from);
    art.cubicTo(firstBend.x, firstBend.y, secondBend.x, secondBend.y, to.x, to.y);
    art.line(2.5, colour).moveTo(from);
    art.cubicTo(firstBend.x, firstBend.y, secondBend.x, secondBend.y, to.x, to.y).noLine();
}

// The sign of the charge whose colour a thing wears. Bare metal has none.
void drawSign(Drawing& art, Point p, stage::Colour colour) {
    if (colour != positiveColour && colour != negativeColour) return;
    kit::sign(art, p, 4.5, colour == positiveColour, {.width = 2.2, .colour = 0xFFFFFF});
}

}  // namespace

// --- Electroscope

void drawElectroscope(Drawing& art) {
    const double x = knob.x;
    kit::shadow(art, {x, benchY + 1}, 66);
    kit::plate(art, {x - 13, box.bottom(), 26, benchY - box.bottom()}, 4, 0x8A5A33);
    kit::plate(art, {x - 33, benchY - 10, 66, 11}, 4, 0x8A5A33);
    kit::plate(art, box, 14, 0x77838F);
    art.fill(0xF4F9FC).roundRect(box.x + 9, box.y + 9, box.width - 18, box.height - 18, 8);
    art.endFill();
    art.line(1, palette::softInk);  // the scale behind the leaves
    for (int a = -50; a <= 50; a += 10) {
        const double u = stage::radians(a), start = leafLength + (a % 50 ? 5 : 2);
        const Point direction{std::sin(u), std::cos(u)};
        const Point from = Point{x, leavesY} + direction * start,
                    to = Point{x, leavesY} + direction * scaleReach;
        art.moveTo(from).lineTo(to);
    }
    art.noLine();
}

void drawGlass(Drawing& art) {
    art.line(4, 0xFFFFFF, 0.8).moveTo(box.x + 19, box.y + 28).lineTo(box.x + 19, box.y + 70);
    art.noLine();
    kit::plate(art, {knob.x - 12, 66, 24, 24}, 4, 0xE9C77B);  // it insulates the stem
}

void drawStem(Drawing& art, stage::Colour colour) {
    art.line(5, stage::mix(colour, palette::ink, 0.4)).moveTo(knob).lineTo(knob.x, leavesY + 2);
    art.line(3, colour).moveTo(knob).lineTo(knob.x, leavesY + 2).noLine();
    kit::ball(art, knob.x, knob.y, knobRadius, colour);
    drawSign(art, knob, colour);
}

void drawLeaves(Drawing& art, int frame, stage::Colour colour) {
    const double a = stage::radians(1.6 * (frame - 1));
    for (const double side : {-1.0, 1.0}) {
        const Point from{knob.x + 1.5 * side, leavesY},
            to = from + Point{side * std::sin(a), std::cos(a)} * leafLength;
        art.line({.width = 6,
                  .colour = stage::mix(colour, palette::ink, 0.35),
                  .cap = stage::Cap::flat});
        art.moveTo(from).lineTo(to);
        art.line({.width = 4, .colour = colour, .cap = stage::Cap::flat});
        art.moveTo(from).lineTo(to).noLine();
        if (colour != negativeColour) continue;
        const Point beside = from + (to - from) * 0.5 + Point{12 * side, -4};
        art.fill(colour).circle(beside, 7.5).endFill();
        drawSign(art, beside, colour);
    }
}

// --- Plates

void drawStands(Drawing& art) {
    for (const Point p : plateMiddle) drawPost(art, p.x, benchY - p.y - plateHeight + 4);
    // The right one's wire goes to the earth.
    drawWire(art, earthClip + Point{0, 20}, {288, 338}, {240, 322}, {240, benchY + 6}, 0x8C98A3);
    art.line(3, 0xE8EDF1);
    for (int i = 0; i < 3; ++i)
        art.moveTo(240 - 13 + 4 * i, benchY + 8 + 5 * i)
            .lineTo(240 + 13 - 4 * i, benchY + 8 + 5 * i);
    art.noLine();
}

void drawExtension(Drawing& art, stage::Colour colour) {
    art.line(5, stage::mix(colour, palette::ink, 0.4))
        .moveTo(knob.x - 8, knob.y)
        .lineTo(knobClip.x - 6, knob.y);
    art.line(3, colour).moveTo(knob.x - 8, knob.y).lineTo(knobClip.x - 6, knob.y).noLine();
    drawWire(art, {knobClip.x - 18, knobClip.y}, {220, 46}, {176, 90},
             {plateClip.x, plateClip.y - 18}, colour);
}

// Its jaws bite at this place.
void drawClip(Drawing& art, Point p, double degrees, stage::Colour colour) {
    Drawing clip;
    kit::plate(clip, {-22, -5, 14, 10}, 3, colour);
    clip.line(1, stage::mix(colour, palette::ink, 0.5)).fill(stage::mix(colour, 0xFFFFFF, 0.25));
    clip.polygon({{-10, -5}, {2, -1}, {-2, 0}, {2, 1}, {-10, 5}}).endFill().noLine();
    art.add(clip, stage::turnedAt(p, stage::radians(degrees)));
}

void drawPlate(Drawing& art, bool isRight, stage::Colour colour) {
    const Point p = plateMiddle[isRight];
    const kit::Tone t = kit::tone(colour);
    art.line(kit::edge, t.edge)
        .fill(t.shaded)
        .ellipse(p.x + 4, p.y, plateWidth, plateHeight)
        .endFill();
    art.fill(stage::Gradient{
        .stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
        .box = {p.x - plateWidth, p.y - plateHeight, 2 * plateWidth, 2 * plateHeight},
        .turn = 60});
    art.ellipse(p.x, p.y, plateWidth, plateHeight).endFill().noLine();
    for (const double y : {-20.0, 0.0, 20.0}) drawSign(art, p + Point{0, y}, colour);
}

// --- Comb

namespace {
constexpr Point combBall{361, 66};          // the ball that the rod touches
constexpr double combX = 382, tipsX = 405;  // x of the comb's back and points
}  // namespace

void drawComb(Drawing& art, stage::Colour colour) {
    art.line(5, stage::mix(colour, palette::ink, 0.4))
        .moveTo(knob)
        .lineTo(combBall)
        .lineTo(combX, combBall.y);
    art.line(3, colour).moveTo(knob).lineTo(combBall).lineTo(combX, combBall.y).noLine();
    const kit::Tone t = kit::tone(colour);
    art.line(0.75, t.edge).fill(t.lit);
    for (double y = combBall.y - 14; y <= combBall.y + 14; y += 7)
        art.polygon({{combX + 2, y - 2.2}, {tipsX, y}, {combX + 2, y + 2.2}});
    art.endFill().noLine();
    kit::plate(art, {combX - 4, combBall.y - 17, 8, 34}, 3, colour);
    kit::ball(art, combBall.x, combBall.y, 7, colour);
}

void drawCombGlow(Drawing& art, stage::Colour colour) {
    for (double y = combBall.y - 14; y <= combBall.y + 14; y += 7) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, colour, 0.7}, {1, colour, 0}},
                                 .box = {tipsX - 6, y - 6, 12, 12}});
        art.circle(tipsX, y, 6).endFill();
    }
}

// --- In the hand

void drawRod(Drawing& art, double ahead) {
    kit::plate(art, {-ahead, -5.5, ahead + behindHand, 11}, 5.5, 0xA86F3F);
    art.line(1.8, 0xFFFFFF, 0.5).moveTo(-ahead + 6, -2.2).lineTo(behindHand - 6, -2.2).noLine();
}

void drawRodEnd(Drawing& art) {
    kit::plate(art, {behindHand - 14, -7, 16, 14}, 4, palette::rubber);
}

// It is folded around the rod, and moves in its folds.
void drawCloth(Drawing& art, int frame) {
    const double shift = frame % 2 ? 0 : 3;
    const double ripple = frame > 2 ? 3 : 0;
    const kit::Tone t = kit::tone(0xF5D679);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                             .box = {-84, -24, 56, 64},
                             .turn = 70});
    art.moveTo(-82 + shift, -13);
    art.curveTo(-70, -24 - ripple, -58, -17).curveTo(-44, -25 + ripple, -32 - shift, -13);
    art.curveTo(-27, 8, -30, 32 + ripple)
        .curveTo(-44, 22, -56, 42 - ripple)
        .curveTo(-68, 24, -86, 31);
    art.curveTo(-84, 8, -82 + shift, -13).endFill();
    art.line(1, t.edge, 0.6).moveTo(-68 + shift, -14).curveTo(-64, 4, -70, 22);
    art.moveTo(-52 - shift, -15).curveTo(-47, 4 + ripple, -53, 23).noLine();
}

void drawClothHand(Drawing& art) {
    Drawing hand;
    kit::hand(hand, 50);
    art.add(hand, {-1, 0, 0, 1, -62, 9});
}

void drawHand(Drawing& art, int frame) {
    if (frame == 1) {  // it waits for a finger
        art.fill(palette::accent, 0.16).circle(2, 0, 34).endFill();
        art.line(2, palette::accent, 0.6).circle(2, 0, 34).noLine();
    }
    kit::hand(art, 62);
}

void drawWax(Drawing& art) { kit::candle(art, 72, false); }

void drawFlame(Drawing& art, int frame) {
    const double k = 1 + 0.06 * std::sin(frame * 1.9), tilt = 1.2 * std::sin(frame * 0.8);
    Drawing flame;
    kit::candleFlame(flame, 90);
    art.add(flame, {1, 0, -tilt / 20, k, 0, 0});
}

}  // namespace elplyn_ionizace
