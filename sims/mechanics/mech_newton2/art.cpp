#include "sims/mechanics/mech_newton2/art.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_newton2::art {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

constexpr double tableEnd = 572;  // px: the table's right end
constexpr double tableThickness = 22;
constexpr double wallFootY = 596;                     // px: where the wall meets the floor,
constexpr double floorEnd = wallFootY + kit::beyond;  // which a high screen shows far down
constexpr Colour floorColour = 0xD9DEE4, paint = 0x5E83A8;
constexpr double holeX = pulley.x + pulleyRadius, holeHalfWidth = 22, holeHalfHeight = 7;
constexpr double endWall = 4;  // px: the thickness of the cart's end walls

// A metre in tenths, from `x` to the right.
void drawRuler(Drawing& art, double x, double y, double rulerHeight) {
    art.line(kit::thin, 0xC9BE93)
        .fill(0xFFFBE6)
        .roundRect(x - 22, y, pomer + 30, rulerHeight, 4)
        .endFill();
    art.line(kit::edge, palette::ink);
    for (int i = 0; i <= 20; ++i) {
        const double tick = i % 10 == 0 ? 13 : i % 2 == 0 ? 9 : 5;
        art.moveTo(x + pomer * i / 20, y).lineTo(x + pomer * i / 20, y + tick);
    }
    art.noLine();
}

}  // namespace

void drawRoom(Drawing& art) {
    constexpr double x = -kit::beyond, length = width + 2 * kit::beyond;
    art
        .fill(Gradient{
            .stops = {{0, 0xEAF1F7}, {1, 0xF6F8FB}}, .box = {0, 0, width, wallFootY}, .turn = 90})
        .rect(x, x, length, wallFootY - x)
        .endFill();
    art.fill(Gradient{.stops = {{0, 0xC9D0D8}, {1, floorColour}},
                      .box = {0, wallFootY, width, height - wallFootY},
                      .turn = 90})
        .rect(x, wallFootY, length, floorEnd - wallFootY)
        .endFill();
    art.fill(0xFFFFFF, 0.75).rect(x, wallFootY - 10, length, 10).endFill();
}

void drawBench(Drawing& art) {
    // The bench: plain and open, so that cart and load are what one sees
    constexpr double legWidth = 26, shelfY = 582, footY = 606;  // px
    art.fill(palette::ink, 0.12).ellipse(284, footY + 3, 300, 10).endFill();
    art.fill(palette::ink, 0.05).rect(40, tableY + tableThickness, 490, shelfY - tableY).endFill();
    kit::plate(art, {30, shelfY, 510, 14}, 3, palette::wood);
    for (const double x : {24.0, 520.0}) {
        kit::plate(art, {x, tableY + tableThickness, legWidth, footY - tableY - tableThickness}, 3,
                   paint);
        art.fill(palette::ink, 0.15).rect(x, tableY + tableThickness, legWidth, 7).endFill();
    }

    // The way of the cart's front wall, a metre
    const double rulerY = tableY + tableThickness + 8, zeroX = startX + endWall;
    drawRuler(art, zeroX, rulerY, 34);
    for (const double metres : {0.0, 0.5, 1.0}) {  // each number below its mark
        const std::string number = stage::text(metres);
        art.add(
            stage::formula(metres > 0 ? number : number + " [m]", 18, palette::ink),
            stage::at(zeroX + pomer * metres - stage::formulaWidth(number, 18) / 2, rulerY + 12));
    }
    Drawing upright;  // the load's way, a metre too
    drawRuler(upright, 0, 0, 40);
    art.add(upright, {0, 1, -1, 0, holeX + 20, floorY - 3 - pomer});

    // The hole in the floor
    art.line(kit::edge, 0x8793A0)
        .fill(0x39434E)
        .ellipse(holeX, floorY, holeHalfWidth, holeHalfHeight)
        .endFill()
        .noLine();
}

void drawHoleRim(Drawing& art) {
    art.fill(floorColour).moveTo(holeX - 30, floorY).lineTo(holeX - holeHalfWidth, floorY);
    for (int i = 1; i <= 12; ++i) {
        const double a = stage::pi * (1 - i / 12.0);
        art.lineTo(holeX + holeHalfWidth * std::cos(a), floorY + holeHalfHeight * std::sin(a));
    }
    art.lineTo(holeX + 30, floorY).lineTo(holeX + 30, floorEnd).lineTo(holeX - 30, floorEnd);
    art.endFill();
}

void drawTable(Drawing& art) {
    kit::plate(art, {2, 0, tableEnd - 2, tableThickness}, 3, palette::wood);
    art.line(kit::thin, kit::tone(palette::wood).shaded, 0.6);
    for (const double y : {9.0, 15.0})
        art.moveTo(12, y).curveTo(180, y + 3, 300, y).curveTo(420, y - 3, 560, y + 1);
    art.noLine();
}

void drawRoughness(Drawing& art) {
    art.fill(0x4A3526).roundRect(2, 0, tableEnd - 2, tableThickness, 3).endFill();
    art.line(1.5, 0x2B1D13);
    for (double x = 6; x < tableEnd - 4; x += 6) art.moveTo(x, 1).lineTo(x + 3, 5);
    art.noLine();
}

void drawSand(Drawing& art, bool isDeep) {
    const Colour colour = isDeep ? 0x9C6B2E : 0xEACB8B;
    art.fill(colour)
        .moveTo(6, 6)
        .curveTo(8, 0, 16, 0)
        .lineTo(tableEnd - 16, 0)
        .curveTo(tableEnd - 6, 0, tableEnd - 4, 6);
    art.lineTo(tableEnd - 4, 12).lineTo(6, 12).endFill();
    if (isDeep) return;
    art.fill(0xC79A55);
    for (int i = 0; i < 90; ++i) art.circle(14 + 6.05 * i, 3 + (i * 7 % 5) * 1.6, 0.8);
    art.endFill();
}

void drawCart(Drawing& art) {
    constexpr double length = 118;  // px: between the end walls
    const kit::Tone metal = kit::tone(0x4F8FD0), glass = kit::tone(palette::glass);
    art.fill(glass.lit, 0.45).rect(-length, platformY - 18, length, 18).endFill();  // the far side
    art.line(kit::thin, glass.edge, 0.6)
        .moveTo(-length, platformY - 18)
        .lineTo(0, platformY - 18)
        .noLine();
    const Gradient light{.stops = {{0, metal.shine}, {0.3, metal.lit}, {1, metal.shaded}},
                         .box = {0, platformY, 1, -4 - platformY},
                         .turn = 90};
    art.line(kit::edge, metal.edge)
        .fill(light)
        .roundRect(-length - endWall, platformY, length + 2 * endWall, -4 - platformY, 3)
        .endFill();
    for (const double x : {-length - endWall, 0.0})
        art.fill(metal.lit).roundRect(x, platformY - 30, endWall, 32, 1.5).endFill();
    art.noLine();
    kit::ball(art, 2, -12, 2.6, palette::brass);  // the string's eye
}

void drawWheelSand(Drawing& art) {
    art.fill(0xEACB8B);
    for (int i = 0; i < wheelCount; ++i) art.ellipse(wheelX(i), 0.5, 10, 2.6);
    art.endFill();
}

void drawWheel(Drawing& art, int frame) {
    const kit::Tone rubber = kit::tone(palette::rubber), metal = kit::tone(palette::steel);
    art.line(kit::thin, rubber.edge).fill(rubber.lit).circle(0, 0, wheelRadius).endFill().noLine();
    art.fill(frame == 2 ? mix(metal.lit, rubber.lit, 0.35) : metal.shine)
        .circle(0, 0, wheelRadius - 3)
        .endFill();
    if (frame == 2)
        art.line(0.8, metal.shine, 0.8).circle(0, 0, 4.5).noLine();
    else
        art.line(1.5, rubber.edge)
            .moveTo(-6.6, 0)
            .lineTo(6.6, 0)
            .moveTo(0, -6.6)
            .lineTo(0, 6.6)
            .noLine();
    art.fill(rubber.edge).circle(0, 0, 2).endFill();
}

void drawStop(Drawing& art, int frame) {
    const double y = frame == 2 ? 4 : 0;
    const kit::Tone rubber = kit::tone(palette::halt);
    kit::plate(art, {9, -26, 8, 26}, 2, palette::steel);
    art.line(kit::edge, rubber.edge)
        .fill(rubber.lit)
        .roundRect(4, -23 + y, 6, 8, 2)
        .endFill()
        .noLine();
}

void drawBracket(Drawing& art) {
    const double edge = tableEnd - pulley.x;  // the table's edge, seen from the axle
    kit::plate(art, {edge - 16, -8 + tableThickness, 20, 7}, 2, palette::steel);
    kit::plate(art, {edge - 2, -12, 7, 34}, 2, palette::steel);
    kit::plate(art, {edge + 2, -4, -edge + 3, 8}, 3, palette::steel);
}

void drawPlate(Drawing& art) { kit::plate(art, {-18, 0, 36, 12}, 3, palette::steel); }

void drawBlock(Drawing& art, int frame) {
    const kit::Tone t = kit::tone(frame == 1 ? palette::brass : palette::rule);
    const Gradient light{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                         .box = {-10, -10, 20, 10}};
    art.line(kit::thin, t.edge).fill(light).roundRect(-10, -10, 20, 10, 1.5).endFill().noLine();
    art.fill(0, 0).rect(-14, -14, 28, 18).endFill();  // fingers are wider than blocks
}

void drawStopSign(Drawing& art) {
    std::vector<stage::Point> outer, inner;
    for (int i = 0; i < 8; ++i) {
        const double a = stage::radians(22.5 + 45 * i);
        outer.push_back(stage::polar(34, a));
        inner.push_back(stage::polar(30, a));
    }
    art.fill(palette::card).line(1, palette::rule).polygon(outer).endFill().noLine();
    art.fill(palette::halt).polygon(inner).endFill();
    const stage::TextFormat format{.size = 19, .colour = palette::card, .bold = true};
    const stage::TextSize size = stage::measure("STOP", format);
    art.add(stage::outlines("STOP", format), stage::at(-size.width / 2, -size.height / 2));
}

}  // namespace mech_newton2::art
