#include "sims/electricity/ele_obvod/art.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_obvod {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

// px of a panel: half its width, its depth up the screen, its thickness
constexpr double halfWidth = 62, depth = maxHeight, thickness = 7;
constexpr double wireY = -plugLength;  // the holes, and what joins them

std::vector<Point> outline(int column, double halfWidth, double from, double to) {
    return {onPanel(column, -halfWidth, from), onPanel(column, halfWidth, from),
            onPanel(column, halfWidth, to), onPanel(column, -halfWidth, to)};
}

void drawShadow(Drawing& art, double x, double y, double width, double height) {
    art.fill(palette::ink, 0.16).ellipse(x, y, width, height).endFill();
}

void drawJack(Drawing& art, double x) {
    art.line(1, kit::tone(palette::brass).edge).fill(palette::brass).ellipse(x, wireY, 7, 4.8);
    art.endFill().noLine();
    art.fill(0x1A2129).ellipse(x, wireY, 4, 2.6).endFill();
}

// Two clips that a cell is pressed between.
void drawClips(Drawing& art) {
    drawShadow(art, 0, -21, 39, 3);
    art.line(1, kit::tone(palette::brass).edge).fill(palette::brass);
    art.roundRect(-38, -40, 5, 20, 1.5).roundRect(33, -40, 5, 20, 1.5).endFill().noLine();
}

}  // namespace

void drawTable(stage::Module& scene) {
    kit::room(scene, -kit::beyond);
    // The board goes on beyond the upper edge of the scene.
    constexpr double backY = -46;
    const auto point = [](double x, double y) {
        return Point{poziceX[0][1] + (x - poziceX[0][1]) * (1 - (poziceY[0] - y) / vanishingPoint),
                     y};
    };
    const Point a = point(170, backY), b = point(616, backY), c = point(616, frontY),
                d = point(170, frontY);
    Drawing& art = scene.backdrop;
    art.fill(palette::ink, 0.22).polygon({a, b, c + Point{5, 16}, d + Point{5, 16}}).endFill();
    art.line(1.25, stage::mix(boardColour, palette::ink, 0.5));
    art.fill(stage::mix(boardColour, palette::ink, 0.22))
        .polygon({d, c, c + Point{0, 8}, d + Point{0, 8}});
    art.fill(
        stage::Gradient{.stops = {{0, stage::mix(boardColour, 0xFFFFFF, 0.3)}, {1, boardColour}},
                        .box = {0, 0, sceneSize.width, frontY},
                        .turn = 90});
    art.polygon({a, b, c, d}).endFill().noLine();

    // A tray for what can be put in, and a block that the two plugs stand in.
    const Point e = point(623, 61), f = point(623, 275);
    const kit::Tone wood = kit::tone(palette::wood);
    art.line(1.25, wood.edge).fill(wood.lit).polygon({e, {637, e.y}, {637, f.y}, f});
    art.endFill().noLine();
    kit::plate(art, {524, 384, 72, 13}, 3, palette::wood);
}

void drawSlot(Drawing& art, int column) {
    art.line(1, stage::mix(boardColour, palette::ink, 0.16));
    art.fill(stage::mix(boardColour, palette::ink, 0.05))
        .polygon(outline(column, halfWidth, 0, depth));
    art.endFill().noLine();
}

void drawPanel(Drawing& art, int panel, int column) {
    constexpr Colour material = 0xFBF9F4;
    const Colour edge = stage::mix(material, palette::ink, 0.5);
    const std::vector<Point> surface = outline(column, halfWidth, 0, depth);
    art.fill(palette::ink, 0.13)
        .polygon({surface[0] + Point{3, thickness + 4}, surface[1] + Point{5, thickness + 4},
                  surface[2] + Point{5, 4}, surface[3] + Point{3, 4}})
        .endFill();
    art.line(1, edge)
        .fill(stage::mix(material, palette::ink, 0.2))
        .rect(-halfWidth, 0, 2 * halfWidth, thickness);
    art.endFill();
    art.fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, material}},
                             .box = {-halfWidth, -depth, 2 * halfWidth, depth},
                             .turn = 90});
    art.polygon(surface).endFill().noLine();
    if (isBattery(panel)) drawClips(art);
    if (panel == rheostat) drawWinding(art, column);
    for (int jack = 0; jack < jackCount(panel); ++jack) drawJack(art, plugTop(panel, jack).x);
}

// --- Signs

namespace {

void joinSign(Drawing& art, double gap) {
    art.line({.width = 1.5, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(-43, wireY).lineTo(-gap, wireY).moveTo(gap, wireY).lineTo(43, wireY);
}

}  // namespace

void drawSign(Drawing& art, int panel) {
    if (isBattery(panel)) {  // the long thin line is the plus
        joinSign(art, 2.5);
        art.moveTo(-2.5, wireY - 7).lineTo(-2.5, wireY + 7);
        art.line({.width = 3, .colour = palette::ink, .cap = stage::Cap::flat});
        art.moveTo(3, wireY - 3.5).lineTo(3, wireY + 3.5);
        art.line(1.5, palette::halt)
            .moveTo(-29, -5)
            .lineTo(-23, -5)
            .moveTo(-26, -8)
            .lineTo(-26, -2);
        art.line(1.5, palette::accent).moveTo(23, -5).lineTo(29, -5);
    } else if (isHolder(panel)) {
        constexpr double r = 5.5, s = r * 0.707;
        joinSign(art, r);
        art.circle(0, wireY, r);
        art.moveTo(-s, wireY - s).lineTo(s, wireY + s).moveTo(-s, wireY + s).lineTo(s, wireY - s);
    } else if (isConnector(panel)) {  // a node: wires from all sides
        art.line(1.5, palette::ink)
            .moveTo(-34, wireY)
            .lineTo(34, wireY)
            .moveTo(0, -40)
            .lineTo(0, wireY);
        kit::Tone t = kit::tone(palette::brass);
        art.line(1, t.edge).fill(t.shaded).ellipse(0, wireY + 1.5, 15, 9).endFill();
        art.fill(t.lit).ellipse(0, wireY, 15, 9).endFill().noLine();
        art.fill(0x1A2129).ellipse(0, wireY, 4.5, 3).endFill();
    }
    art.noLine();
}

void drawSwitchSign(Drawing& art, bool isClosed) {
    joinSign(art, 10);
    art.moveTo(-10, wireY).lineTo(10, isClosed ? wireY : wireY - 8).noLine();
    art.fill(palette::ink).circle(-10, wireY, 2).circle(10, wireY, 2).endFill();
}

// --- Cell

void drawCell(Drawing& art) {
    drawShadow(art, 0, -21, 32, 4);
    Drawing cell;  // it has its plus on the right
    kit::battery(cell, {-33, -10, 66, 20});
    art.add(cell, {-1, 0, 0, 1, 0, -33});
    art.add(stage::outlines("1.5 V", {.size = 11, .colour = 0xFFFFFF, .bold = true}),
            stage::at(-8, -39.5));
}

void drawShortCircuit(Drawing& art) {
    art.line(1.25, 0x9C2B1B).fill(0xFF9F2E).star(0, -34, 12, 23, 14, 8).endFill();
    art.fill(0xFFF2B0).star(0, -34, 12, 15, 10, 20).endFill();
    art.line(1, palette::ink).fill(palette::halt);
    art.polygon({{3, -48}, {-7, -32}, {-1, -32}, {-4, -20}, {7, -37}, {1, -37}}).endFill().noLine();
}

// --- Bulb

namespace {

void drawThread(Drawing& art, double width, double from, double to) {
    const kit::Tone t = kit::tone(palette::brass);
    art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-width, from, 2 * width, to - from}});
    art.roundRect(-width, from, 2 * width, to - from, 1.5).endFill();
    for (double y = from + 2.5; y < to - 1; y += 2.5)
        art.moveTo(-width, y + 0.8).lineTo(width, y - 0.8);
    art.noLine();
}

void drawHolder(Drawing& art) {
    const kit::Tone t = kit::tone(0x49535F);
    drawShadow(art, 2, -21.5, 19, 4);
    art.line(1, t.edge).fill(t.shaded).ellipse(0, -23, 15, 4).endFill();
    art.fill(t.lit).ellipse(0, -25, 15, 4).endFill().noLine();
}

}  // namespace

void drawScrewBase(Drawing& art) {
    drawHolder(art);
    drawThread(art, 5.5, -30, -24);
}

void drawEmptyHolder(Drawing& art) {
    drawHolder(art);
    const kit::Tone t = kit::tone(palette::brass);
    art.line(1, t.edge).fill(t.lit).ellipse(0, -26, 9, 2.8).endFill();
    art.fill(0x2A333D).ellipse(0, -25.7, 6.5, 1.8).endFill().noLine();
}

void drawGlass(Drawing& art, bool hasBurst) {
    const double x = glassMiddle.x, y = glassMiddle.y;
    constexpr double scale = 0.84;  // of the outlines that are given here
    const Colour glass = stage::mix(palette::glass, 0xFFFFFF, 0.3);
    art.line(1.25, kit::tone(palette::steel).edge);
    if (hasBurst) {  // a jagged rest, and pieces around it
        art.fill(glass, 0.85)
            .path(
                "M-5,10 C-5,7 -12,5 -12,-1 L-10,-5 -7,0 -4,-4 -1,2 3,-3 6,1 9,-5 12,-1 C12,5 5,7 "
                "5,10 Z",
                x, y, scale);
        art.path("M-19,14l6,-4 1,5Z M15,13l7,1 -5,4Z M-14,-11l5,-2 -1,5Z M9,-12l5,3 -5,2Z", x, y,
                 scale);
        art.endFill().noLine();
        return;
    }
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 0.75}, {1, glass, 0.85}},
                             .box = {x - 13, y - 13, 26, 26}});
    art.path("M-5,10 C-5,7 -12,5 -12,-1 A12,11.5 0 0 1 12,-1 C12,5 5,7 5,10 Z", x, y, scale);
    art.endFill().noLine();
    art.line(2, 0xFFFFFF, 0.9).arc(x, y - 1, 7.2, 185, 235).noLine();
}

void drawGlow(Drawing& art, double r, double inMiddle, double atEdge) {
    const Point p = glassMiddle;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFEE80, inMiddle},
                                       {0.45, 0xFFD92E, (inMiddle + atEdge) * 0.65},
                                       {1, 0xFFB800, atEdge}},
                             .box = {p.x - r, p.y - 1 - r, 2 * r, 2 * r}});
    art.circle(p.x, p.y - 1, r).endFill();
}

void drawFilament(Drawing& art, bool hasBurst) {
    const double x = glassMiddle.x, y = glassMiddle.y;
    constexpr double scale = 0.88;
    art.line(1, 0).path("M-2,9L-6,0M2,9L6,0", x, y, scale);
    art.line(2, 0);
    if (hasBurst)
        art.path("M-6,0l1.5,-4 1.5,3M6,0l-1.5,-4 -1,4", x, y, scale);
    else
        art.path("M-6,0l1.7,-4 2,5 2.3,-5 2.3,5 2,-5 1.7,4", x, y, scale);
    art.noLine();
}

// --- Switch

void drawLever(Drawing& art, double lift) {
    const Point pivot{-22, -24}, seat{22, -24};
    drawShadow(art, 0, -20, 32, 4);
    for (const Point p : {pivot, seat})
        kit::plate(art, {p.x - 4, p.y - 1, 8, 9}, 1.5, palette::brass);
    const double angle = stage::radians(19 * lift);
    const Point direction = stage::polar(1, -angle), end = pivot + direction * 40,
                handle = pivot + direction * 54;
    const kit::Tone t = kit::tone(palette::brass);
    art.line(5, t.edge).moveTo(pivot).lineTo(end);
    art.line(3, t.lit).moveTo(pivot).lineTo(end);
    art.line(8, kit::tone(palette::halt).edge).moveTo(end).lineTo(handle);
    art.line(6, palette::halt).moveTo(end).lineTo(handle).noLine();
    kit::ball(art, pivot.x, pivot.y, 3.5, palette::steel);
}

// --- Rheostat

void drawWinding(Drawing& art, int column) {
    const auto [from, length] = track(column);
    const double left = from - 5, right = from + length + 5, y = windingY, r = 6;
    art.line(1.5, palette::ink).moveTo(-50, wireY).lineTo(-50, y).lineTo(left, y);
    art.moveTo(50, wireY).lineTo(50, y).lineTo(right, y).noLine();
    drawShadow(art, (left + right) / 2, y + r + 1, (right - left) / 2 + 3, 3);
    kit::plate(art, {left, y - r, right - left, 2 * r}, 3, 0xE9DFCB);
    const kit::Tone t = kit::tone(palette::copper);
    for (double x = from; x <= from + length; x += 3) {
        art.line(2, t.shaded).moveTo(x, y + r).lineTo(x, y - r);
        art.line(1, t.shine).moveTo(x, y - 1).lineTo(x, y - 4);
    }
    art.noLine();
}

void drawWiper(Drawing& art) {
    drawTouchArea(art, 0, 0, 34, 34);
    kit::plate(art, {-4, -5, 8, 13}, 2, palette::steel);
    kit::plate(art, {-8, -11, 16, 13}, 4, palette::accent);
    art.line(1.25, 0xFFFFFF, 0.8);
    for (const double x : {-3.0, 0.0, 3.0}) art.moveTo(x, -8).lineTo(x, -1);
    art.noLine();
}

// --- Plugs

void drawPlug(Drawing& art, Colour colour) {
    const kit::Tone t = kit::tone(colour);
    art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.35, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-4.5, 0, 9, 13}});
    art.roundRect(-2.5, -3, 5, 6, 1.5).roundRect(-4.5, 1, 9, plugLength - 1, 2.5);
    art.endFill().noLine();
}

// --- Spare things

void drawSpareCell(Drawing& art, bool isUsed) {
    drawTouchArea(art, 0, 0, 36, 38);
    if (isUsed) {
        art.line(1, palette::ink, 0.5).fill(palette::ink, 0.3);
        art.roundRect(-7, -13, 14, 29, 2).rect(-3, -16, 6, 3).endFill().noLine();
        return;
    }
    Drawing cell;
    kit::battery(cell, {-16, -7, 32, 14});
    art.add(cell, {0, -1, 1, 0, 0, 0});
}

void drawSpareBulb(Drawing& art, bool isUsed) {
    drawTouchArea(art, 0, 0, 36, 38);
    if (isUsed) {
        art.line(1, palette::ink, 0.5).fill(palette::ink, 0.3);
        art.path("M-5,8 C-5,5 -11,3 -11,-4 A11,11 0 0 1 11,-4 C11,3 5,5 5,8 V15H-5Z");
        art.endFill().noLine();
        return;
    }
    Drawing bulb;
    drawGlass(bulb, false);
    drawFilament(bulb, false);
    drawThread(bulb, 5.5, -27, -19);
    art.add(bulb, stage::at(0, 33));
}

void drawDots(Drawing& art, int count, Point middle) {
    art.fill(palette::ink);
    for (int i = 0; i < count; ++i)
        art.rect(middle.x + 6 * (i - (count - 1) / 2.0) - 2, middle.y - 2, 4, 4);
    art.endFill();
}

// --- Marks

void drawTouchArea(Drawing& art, double x, double y, double width, double height) {
    art.fill(0, 0).rect(x - width / 2, y - height / 2, width, height).endFill();
}

void drawArrow(Drawing& art, double direction) {
    Drawing arrow;
    arrow.line({.width = 1,
                .colour = stage::mix(palette::accent, 0xFFFFFF, 0.35),
                .join = stage::Join::round});
    arrow.fill(stage::mix(palette::accent, 0xFFFFFF, 0.72));
    arrow.polygon({{13, 0}, {2, -10}, {2, -4.5}, {-10, -4.5}, {-10, 4.5}, {2, 4.5}, {2, 10}});
    arrow.endFill().noLine();
    art.add(arrow, stage::turnedAt({}, stage::radians(direction)));
}

namespace {

void drawDisc(Drawing& art, Colour colour, Colour edge = 0xFFFFFF) {
    constexpr double r = 11;
    drawTouchArea(art, 0, 0, 32, 32);
    art.fill(palette::ink, 0.25).circle(1, 2, r).endFill();
    art.line(1.5, edge).fill(colour).circle(0, 0, r).endFill().noLine();
}

}  // namespace

// Red on white: a full disc is a place for a probe.
void drawCross(Drawing& art) {
    drawDisc(art, 0xFFFFFF, palette::halt);
    art.line(3, palette::halt).moveTo(-4, -4).lineTo(4, 4).moveTo(-4, 4).lineTo(4, -4).noLine();
}

void drawLetter(Drawing& art, const char* letter, Colour colour) {
    drawDisc(art, colour);
    const stage::TextFormat format{.size = 16, .colour = 0xFFFFFF, .bold = true};
    const stage::TextSize size = stage::measure(letter, format);
    art.add(stage::outlines(letter, format), stage::at(-size.width / 2, -size.height / 2));
}

}  // namespace ele_obvod
