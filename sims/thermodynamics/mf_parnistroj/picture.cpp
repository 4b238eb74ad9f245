#include "sims/thermodynamics/mf_parnistroj/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/person.h"
#include "sims/thermodynamics/mf_parnistroj/model.h"

namespace mf_parnistroj {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

const Path toDome{{372, 206}, {636, 206}, {664, 186}, {664, 118}};
const Path steamPipe{{700, 116}, {700, 180}, {1092, 180}, {1092, 528}};
const Path intoCylinder[] = {{{1092, 542}, {1061, 560}, {1061, 616}},
                             {{1108, 542}, {1139, 560}, {1139, 616}}};
const Path outOfCylinder[] = {
    {{1061, 616}, {1061, 572}, {1040, 545}, {1040, 478}, {1142, 478}, {1142, 290}, {1142, 88}},
    {{1139, 616}, {1139, 572}, {1162, 545}, {1162, 478}, {1142, 478}, {1142, 290}, {1142, 88}}};

namespace {

constexpr Colour paint = 0xC6D9CC, chassis = 0xCFD7DE, outline = 0x8A9BA6;  // the pale body
constexpr double outlineWidth = 2.6;                                        // px: its outlines
constexpr Colour wheelColour = 0x8796A5;

// A pale part of the body.
void drawPart(Drawing& art, Colour colour, const char* shape) {
    art.line(outlineWidth, outline).fill(colour).path(shape).endFill().noLine();
}
void drawPlate(Drawing& art, Colour colour, const Rect& r, double corner = 0) {
    art.line(outlineWidth, outline).fill(colour).roundRect(r.x, r.y, r.width, r.height, corner);
    art.endFill().noLine();
}

// A pipe cut open, with what is in it.
void drawPipe(Drawing& art, const Path& axis, Colour contents) {
    art.line(24, outline).polyline(axis);
    art.line(20, 0xEEF2F5).polyline(axis);
    art.line(15, contents).polyline(axis).noLine();
}

void drawCab(Drawing& art) {
    // Behind the driver one looks out.
    drawPart(art, paint, "M96 560 V372 H196 V132 H212 V430 H330 V560 Z");  // bunker, back, side
    art.fill(0x39424D).path("M100 372 Q112 344 134 350 Q150 326 170 346 Q188 340 194 372 Z");
    art.endFill();
    Drawing driver;
    kit::person(
        driver,
        {.height = 262, .faces = kit::Faces::right, .shirt = 0x5F7F9E, .right = Point{62, -176}});
    art.add(driver, stage::at(246, 558));
    drawPart(art, paint, "M196 430 H336 V560 H196 Z");
    drawPlate(art, 0xA9BDB1, {84, 112, 290, 18}, 9);  // the roof
    drawPlate(art, paint, {340, 130, 14, 26});
    // The reach rod's end slides in a guide.
    art.fill(0x5B6B78).roundRect(222, 474, 106, 14, 7).endFill();
}

void drawFrame(Drawing& art) {
    drawPlate(art, chassis, {104, 568, 1192, 74}, 6);
    for (const double x : {92.0, 1290.0}) {  // the buffer beams
        drawPlate(art, 0xE3B3A9, {x, 560, 18, 84}, 3);
        const double outward = x < 700 ? -26 : 18;
        drawPlate(art, chassis, {x + outward, 592, 26, 14}, 2);
        drawPlate(art, chassis, {x < 700 ? x - 34 : x + 42, 578, 10, 42}, 4);
    }
    drawPlate(art, chassis, {816, 425, 26, 150}, 4);  // it holds the valve gear
    for (const double x : smallWheelX) drawPlate(art, chassis, {x - 17, 636, 34, 58}, 4);
}

}  // namespace

// --- What stands still

void drawBody(Drawing& art) {
    drawFrame(art);
    drawCab(art);

    // Boiler and smokebox: one shell, with the chimney and what carries it.
    drawPlate(art, chassis, {1024, 425, 162, 92}, 4);
    drawPart(art, paint, "M1106 150 L1116 92 H1168 L1178 150 Z");
    drawPlate(art, paint, {1104, chimney.y, 76, 16}, 5);
    drawPlate(art, paint, {1030, 137, 178, 296}, 10);
    art.fill(Gradient{
        .stops = {{0, 0xEDF0F3}, {1, 0xD3D9DF}}, .box = {1040, 147, 158, 276}, .turn = 90});
    art.roundRect(1040, 147, 158, 276, 5).endFill();
    art.fill(0xE6EAEE).polygon({{1117, 160}, {1126, 82}, {1158, 82}, {1167, 160}}).endFill();
    drawPlate(art, 0xE3B3A9, {1206, 180, 10, 200}, 5);  // the smokebox door
    drawPlate(art, 0xFFF1B8, {1204, 146, 26, 26}, 8);   // the lamp

    const char* shell = "M300 490 L361 145 H1035 V425 H572 L562 490 Z";
    art.line(22, outline).path(shell);
    art.line(17, paint).path(shell).noLine();
}

void drawWater(Drawing& art) {
    constexpr double top = 20;
    art.fill(mix(boilerSteam, 0xFFFFFF, 0.62));
    art.polygon({{47, 100}, {61, top}, {735, top}, {735, 100}}).endFill();
    art.fill(
        Gradient{.stops = {{0, 0xBFE2F6}, {1, 0x84C3E8}}, .box = {0, 100, 735, 265}, .turn = 90});
    art.polygon({{0, 365}, {47, 100}, {735, 100}, {735, 300}, {272, 300}, {262, 365}}).endFill();
    art.line(3, 0x4F94BE).moveTo(47, 100).lineTo(735, 100).noLine();
}

void drawBubble(Drawing& art) {
    art.line(1, 0x5FA5CC).fill(0xFFFFFF, 0.8).circle(0, 0, 10).endFill().noLine();
}

void drawFirebox(Drawing& art) {
    // Through tubes in the water the hot gas goes on to the smokebox.
    for (const double y : {344.0, 366.0, 388.0, 410.0}) {
        const Rect r{firebox.right(), y - 6, 1040 - firebox.right(), 12};
        art.line(1.5, 0x8A6A5A);
        art.fill(Gradient{.stops = {{0, 0xF7A545}, {0.5, 0xEBCBA6}, {1, 0xCFD3D8}}, .box = r});
        art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
    }
    drawPlate(art, chassis, {firebox.x - 4, firebox.bottom(), firebox.width + 8, 52}, 4);  // ash
    art.line(8, 0x7A5A48)
        .fill(Gradient{.stops = {{0, 0x7C2A12}, {1, 0xE8702A}}, .box = firebox, .turn = 90});
    art.roundRect(firebox.x, firebox.y, firebox.width, firebox.height, 8).endFill().noLine();
    drawPlate(art, 0x8A97A5, {302, 432, 36, 44}, 4);  // the fire door
}

void drawCoal(Drawing& art) {
    const double bottom = firebox.bottom() - 4;
    for (int i = 0; i < 17; ++i) {
        const double x = firebox.x + 14 + 11 * i, r = 8 + 3 * std::sin(2.4 * i);
        art.fill(i % 3 == 0 ? 0xF59A32 : i % 3 == 1 ? 0x3A2B2A : 0xC7401C);
        art.circle(x, bottom - 7 - 2 * std::sin(1.7 * i), r).endFill();
    }
}

void drawFlame(Drawing& art, int index, int frame) {
    const double t = frame * 0.7 + index * 2.1;
    const double height = 88 + 12 * std::sin(t) + 8 * std::sin(2.3 * t),
                 bend = 8 * std::sin(0.8 * t + 1);
    const struct {
        Colour colour;
        double share;
    } layers[] = {{0xF4661B, 1}, {0xFFA62B, 0.72}, {0xFFE58A, 0.42}};
    for (const auto& layer : layers) {
        const double h = height * layer.share, w = 17 * layer.share + 2, k = bend * layer.share;
        art.fill(layer.colour, 0.9)
            .moveTo(0, 0)
            .cubicTo(-w * 1.5, -h * 0.15, -w + k, -h * 0.5, k * 1.5, -h)
            .cubicTo(w * 0.7 + k, -h * 0.55, w * 1.5, -h * 0.2, 0, 0)
            .endFill();
    }
}

void drawPuff(Drawing& art) {
    constexpr double r = 34;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFFFF, 0.85}, {0.6, 0xE9EDF1, 0.6}, {1, 0xC9D0D8, 0}},
                      .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r).endFill();
}

void drawSteamPipe(Drawing& art) {
    // The dome collects the driest steam.
    art.line(22, outline).path("M652 140 V118 Q652 104 680 104 Q708 104 712 118 V140");
    art.line(17, paint).path("M652 140 V118 Q652 104 680 104 Q708 104 712 118 V140").noLine();
    art.fill(mix(boilerSteam, 0xFFFFFF, 0.62));
    art.path("M652 150 V118 Q652 104 680 104 Q708 104 712 118 V150 Z").endFill();

    const Colour cooled = mix(spentSteam, 0xFFFFFF, 0.55);
    for (const Path& path : outOfCylinder)
        drawPipe(art, {path[2], path[3], path[4], path[5]}, cooled);
    drawPipe(art, steamPipe, mix(liveSteam, 0xFFFFFF, 0.6));
}

void drawCylinder(Drawing& art) {
    kit::plate(art, {1020, 511, 160, 62}, 8, palette::steel);
    kit::plate(art, {1034, 590, 136, 100}, 8, palette::steel);
    art.fill(palette::steel).rect(1044, 570, 116, 24).endFill();
    const Colour cooled = mix(spentSteam, 0xFFFFFF, 0.45);
    art.fill(cooled)
        .rect(valveChest.x, valveChest.y, valveChest.width, valveChest.height)
        .endFill();
    for (const double x : {1040.0, 1162.0}) art.fill(cooled).rect(x - 7, 506, 14, 20).endFill();
    art.fill(mix(liveSteam, 0xFFFFFF, 0.6)).rect(1085, 506, 14, 20).endFill();
    for (const double x : portX) art.fill(cooled).rect(x - 7, 560, 14, 44).endFill();
    art.fill(0xFFFFFF).rect(cylinder.x, cylinder.y, cylinder.width, cylinder.height).endFill();

    // The bars that the crosshead slides between.
    for (const double y : {614.0, 666.0}) kit::plate(art, {876, y - 4, 160, 8}, 2, palette::steel);
    kit::plate(art, {870, 606, 12, 68}, 3, palette::steel);
}

// --- The land

void drawSleepers(Drawing& art) {
    constexpr double reach = 6 * posunPrazcu;  // beyond the scene, for a long screen
    art.fill(0x8A6644);
    for (double x = -reach; x < 1400 + reach; x += posunPrazcu) art.rect(x, railY + 8, 50, 15);
    art.endFill();
}

void drawHill(Drawing& art) {
    art.fill(0xBBD6BF)
        .path("M-620 0 C-370 -30 -270 -300 -20 -300 C240 -300 340 -50 620 0 Z")
        .endFill();
    art.fill(0xAECDB5)
        .path("M-20 -300 C240 -300 340 -50 620 0 H260 C180 -40 150 -250 -20 -300 Z")
        .endFill();
}

// --- Wheels and rods

namespace {

void drawSpokes(Drawing& art, int count, double from, double to, double width) {
    art.line({.width = width, .colour = kit::tone(wheelColour).shaded, .cap = stage::Cap::flat});
    art.rays({}, from, to, count).noLine();
}

void drawRim(Drawing& art, double radius, double width) {
    const kit::Tone t = kit::tone(wheelColour);
    art.fill(t.edge).circle(0, 0, radius).circle(0, 0, radius - width).endFill();
    art.fill(t.lit).circle(0, 0, radius - 2).circle(0, 0, radius - width + 2).endFill();
    art.line(1.5, t.edge, 0.6).circle(0, 0, radius - width * 0.5).noLine();
}

}  // namespace

void drawDrivingWheel(Drawing& art) {
    drawSpokes(art, 14, 10, polomer1 - 10, 6.5);
    drawRim(art, polomer1, 15);
    const kit::Tone t = kit::tone(wheelColour);
    // The counterweight lies opposite to the pin.
    art.line(1.5, t.edge)
        .fill(t.shaded)
        .path("M-56 -47 A73 73 0 0 1 56 -47 Q0 -52 -56 -47 Z")
        .endFill();
    art.fill(t.lit).circle(0, 0, 19).endFill();
    art.line(26, t.edge).moveTo(0, 0).lineTo(0, crank);
    art.line(23, t.lit).moveTo(0, 0).lineTo(0, crank).noLine();
    kit::ball(art, 0, 0, 9, palette::steel);
}

void drawSmallWheel(Drawing& art) {
    drawSpokes(art, 6, 6, polomer2 - 6, 7);
    drawRim(art, polomer2, 11);
    kit::ball(art, 0, 0, 10, palette::steel);
}

void drawRod(Drawing& art, Point from, Point to, double width, Colour metal) {
    const kit::Tone t = kit::tone(metal);
    const auto drawSegment = [&](double w, Colour c) {
        art.line(w, c).moveTo(from).lineTo(to).noLine();
    };
    const auto drawEyes = [&](double r, Colour c) {
        art.fill(c).circle(from, r).circle(to, r).endFill();
    };
    const double eye = width * 0.85;
    drawSegment(width, t.edge);
    drawEyes(eye, t.edge);
    drawSegment(width - 4, t.lit);
    drawEyes(eye - 2, t.lit);
    drawSegment(width * 0.2, t.shaded);
}

void drawPiston(Drawing& art) {
    const kit::Tone t = kit::tone(steel);
    art.line(12, t.edge).moveTo(0, 0).lineTo(pistonRod, 0);
    art.line(8.5, t.shine).moveTo(0, 0).lineTo(pistonRod, 0).noLine();
    kit::plate(art, {pistonRod - 8, 1 - cylinder.height / 2, 16, cylinder.height - 2}, 3, 0x9FB0C0);
    drawRod(art, {0, 0}, {0, unionLinkY}, 14, steel);
    kit::plate(art, {-25, -21, 50, 42}, 5, steel);
}

void drawValve(Drawing& art) {
    constexpr double half = valveWidth / 2, head = 20;
    art.fill(mix(liveSteam, 0xFFFFFF, 0.25))
        .rect(head - half, 1 - valveChest.height / 2, valveWidth - 2 * head, valveChest.height - 2);
    art.endFill();
    for (const double x : {-half, half - head}) {
        art.line(2, kit::tone(0x9FB0C0).edge).fill(0x9FB0C0);
        art.rect(x, 1 - valveChest.height / 2, head, valveChest.height - 2).endFill().noLine();
    }
}

void drawLink(Drawing& art) {
    // Its slot is bent around the far end of the rod that slides in it.
    const auto arc = [&](double width, Colour c, double half) {
        const Point from{linkRadius - linkRadius * std::cos(stage::radians(half)),
                         linkRadius * std::sin(stage::radians(half))};
        art.line(width, c)
            .moveTo(from)
            .arc(linkRadius, 0, linkRadius, 180 - half, 180 + half)
            .noLine();
    };
    const kit::Tone t = kit::tone(palette::brass);
    art.line(20, t.edge).moveTo(2, 45).lineTo(linkPin);
    arc(32, t.edge, 15);
    art.line(16, t.lit).moveTo(2, 45).lineTo(linkPin);
    arc(28, t.lit, 15);
    arc(13, 0x4A4034, 14);
}

stage::Item& addPin(stage::Item& part, const char* name, Point place, double radius) {
    stage::Item& pin = part.add(name);
    pin.moveTo(place);
    kit::ball(pin.art, 0, 0, radius, palette::steel);
    return pin;
}

}  // namespace mf_parnistroj
