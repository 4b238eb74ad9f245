#include "sims/mechanics/mech_pruzna/picture.h"

#include <algorithm>
#include <random>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "sims/mechanics/mech_pruzna/model.h"
#include "stage/formula.h"
#include "stage/item.h"
#include "stage/text.h"

namespace collision {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Colour lightStone = 0xE3EAEF, darkStone = 0xBCCAD6, veinColour = 0x68727B;
constexpr double belowScale = 28;  // px: hands are drawn so far lower, clear of the scales
// Where veins run: the longest screens show no more.
constexpr stage::Rect slab{-320, -160, tableWidth + 640, tableHeight + 320};

struct Vein {
    Point from;
    double direction, opacity;
    int length = 100;  // steps; most end earlier, at the slab's edge
};

// A closed patch without corners: it touches the middles between the points.
void drawPatch(Drawing& art, const std::vector<Point>& edge, double opacity) {
    art.fill(veinColour, opacity).moveTo((edge.back() + edge[0]) * 0.5);
    for (std::size_t i = 0; i < edge.size(); ++i)
        art.curveTo(edge[i], (edge[i] + edge[(i + 1) % edge.size()]) * 0.5);
    art.endFill();
}

// A vein wanders across the stone: a fine crack in a cloud of its own colour, which is wide in one
// place and narrow in another. Thinner veins leave it.
void drawVein(Drawing& art, std::minstd_rand& chance, const Vein& vein) {
    constexpr double step = 45, widest = 18, branchAngle = 0.6;  // px, px, rad
    constexpr int branchLength = 6;
    const auto randomBetween = [&chance](double from, double to) {
        return from + (to - from) * chance() / std::minstd_rand::max();
    };
    std::vector<Point> path{vein.from}, left, right;  // the crack; from it to the cloud's two edges
    double angle = vein.direction;
    for (int i = 0; i < vein.length && slab.contains(path.back()); ++i) {
        const double taper = std::min(1.0, double(vein.length - i) / branchLength);
        left.push_back(stage::polar(randomBetween(1, widest) * taper, angle - stage::pi / 2));
        right.push_back(stage::polar(randomBetween(1, widest) * taper, angle + stage::pi / 2));
        angle += randomBetween(-0.55, 0.55) + (vein.direction - angle) * 0.35;
        path.push_back(path.back() + stage::polar(step * randomBetween(0.5, 1.5), angle));
    }
    const int n = int(left.size());
    for (const double share : {1.0, 0.7, 0.45, 0.2}) {
        std::vector<Point> edge;
        for (int i = 0; i < n; ++i) edge.push_back(path[i] + left[i] * share);
        edge.push_back(path[n]);
        for (int i = n - 1; i >= 0; --i) edge.push_back(path[i] + right[i] * share);
        drawPatch(art, edge, 0.06 * vein.opacity);
    }
    art.line(1, veinColour, 0.2 * vein.opacity).moveTo(path[0]);
    for (int i = 1; i < n; ++i) art.curveTo(path[i], (path[i] + path[i + 1]) * 0.5);
    art.noLine();
    if (vein.length <= branchLength) return;
    for (int i = 5, side = 1; i < n; i += 8, side = -side)
        drawVein(art, chance,
                 {path[i], vein.direction + side * branchAngle, 0.6 * vein.opacity, branchLength});
}

void drawShape(Drawing& art, const char* outline, const kit::Tone& t, Colour colour) {
    art.line(kit::edge, t.edge).fill(colour).path(outline).endFill().noLine();
}

void drawForefinger(Drawing& art, const kit::Tone& skin) {
    drawShape(art, "M-13 46 L-14 -56 Q-14 -72 0 -72 Q14 -72 14 -56 L15 46 Q1 56 -13 46 Z", skin,
              skin.lit);
    art.fill(skin.shaded, 0.55).path("M8 -66 Q14 -62 14 -54 L15 44 Q11 48 7 49 L7 -40 Z").endFill();
    drawShape(art, "M-8 -52 Q-9 -67 0 -67 Q9 -67 8 -52 Q0 -47 -8 -52 Z", skin,
              skin.shine);  // the nail
    art.line(kit::thin, skin.edge, 0.5)
        .path("M-8 -22 Q0 -18 8 -22")
        .path("M-8 12 Q0 16 8 12")
        .noLine();
}

// The rest of the hand, in its cuff.
void drawPalm(Drawing& art, const kit::Tone& skin, const kit::Tone& cuff) {
    drawShape(art,
              "M-13 20 Q-24 40 -24 70 Q-24 100 -18 128 L40 128 Q52 96 54 66 Q55 38 44 30 L14 24 Z",
              skin, skin.lit);
    art.fill(skin.shaded, 0.45)
        .path("M46 34 Q54 40 53 66 Q51 96 39 127 L26 127 Q42 90 42 60 Z")
        .endFill();
    for (int i = 2; i >= 0; --i) {  // the bent fingers
        art.line(kit::edge, skin.edge)
            .fill(mix(skin.lit, skin.shaded, 0.15 * i))
            .roundRect(12 + 14.5 * i, 14 + 4 * i, 17, 36, 8.5)
            .endFill()
            .noLine();
    }
    drawShape(art, "M-22 78 Q-38 58 -32 40 Q-26 26 -12 30 L4 54 Q14 72 4 80 Q-8 84 -22 78 Z", skin,
              mix(skin.lit, skin.shine, 0.25));  // the thumb
    art.line(kit::edge, cuff.edge).fill(cuff.lit).roundRect(-26, 120, 72, 20, 5).endFill().noLine();
}

// The speeds that a finger sets by its place. Each number stands above its mark; the outer end, at
// the picture's edge, has no room for one. With such a speed no coin meets the other.
void drawScale(Drawing& art, int i) {
    constexpr double topY = 524, ticksY = 553;  // px: below the coins, above the fingertips
    constexpr double beyondEnd = 20;            // px: for the number at the inner end
    const double leftX = Model::fingerPlace(i, -100).x;
    const int outerEnd = i == 0 ? -100 : 100;
    art.noLine()
        .fill(palette::card, 0.85)
        .roundRect(i == 0 ? leftX : leftX - beyondEnd, topY, 400 + beyondEnd, ticksY - topY + 1, 6)
        .endFill();
    for (int v = -100; v <= 100; v += 5) {
        const double x = Model::fingerPlace(i, v).x, length = v % 50 == 0   ? 10
                                                              : v % 10 == 0 ? 7
                                                                            : 4;
        art.line(v % 50 == 0 ? 1.5 : kit::thin, colours[i])
            .moveTo(x, ticksY)
            .lineTo(x, ticksY - length)
            .noLine();
        if (v % 50 != 0 || v == outerEnd) continue;
        const std::string number = v < 0 ? "−" + std::to_string(-v) : std::to_string(v);
        const stage::TextFormat format{.size = 15, .colour = colours[i], .bold = true};
        art.add(stage::outlines(number, format),
                stage::at(x - stage::measure(number, format).width / 2, topY));
    }
    art.add(stage::formula(i == 0 ? "v_1" : "v_2", 17, colours[i]),
            stage::at(leftX + 142, topY - 2));
    art.add(stage::formula("[mm.s^-1]", 15, colours[i]), stage::at(leftX + 217, topY));
}

}  // namespace

void drawMarble(Drawing& art) {
    art.fill(stage::Gradient{.stops = {{0, lightStone}, {1, darkStone}},
                             .box = {0, 0, tableWidth, tableHeight},
                             .turn = 90});
    art.rect(-kit::beyond, -kit::beyond, tableWidth + 2 * kit::beyond,
             tableHeight + 2 * kit::beyond)
        .endFill();
    std::minstd_rand chance(10);
    for (const Vein& vein : {Vein{{-300, -90}, 0.5, 1}, Vein{{-300, 220}, 0.45, 0.7},
                             Vein{{330, -150}, 0.6, 0.8}, Vein{{860, -150}, 0.7, 0.7}})
        drawVein(art, chance, vein);
}

void drawScales(Drawing& art) {
    for (int i : {0, 1}) drawScale(art, i);
}

void drawPrompt(Drawing& art, int i) {
    const double sign = i == 0 ? 1 : -1;
    art.line(2, palette::card).fill(palette::accent);
    art.roundRect(i == 0 ? -24 : -106, -40, 130, 38, 19).endFill().noLine();
    kit::arrow(art, {sign * 28, -21}, {sign * 92, -21}, palette::card, 5);
}

void drawCentreLine(Drawing& art, Point a, Point b) {
    kit::dashed(art, a, b, {.width = 2, .colour = palette::softInk, .alpha = 0.7},
                {.dash = 10, .gap = 8, .fits = true});
}

void drawFinger(Drawing& art) {
    Drawing finger;
    drawForefinger(finger, kit::tone(palette::skin));
    art.add(finger, stage::at(0, belowScale));
}

void drawHand(Drawing& art, Colour sleeveColour, bool isRight) {
    // The arm reaches in from beyond the table, wherever the finger is.
    const kit::Tone sleeve = kit::tone(mix(mix(sleeveColour, palette::ink, 0.35), 0xFFFFFF, 0.15));
    Drawing hand;
    hand.line(kit::edge, sleeve.edge)
        .fill({.stops = {{0, sleeve.lit},
                         {0.3, mix(sleeve.lit, sleeve.shine, 0.25)},
                         {1, sleeve.shaded}},
               .box = {-40, 0, 100, 1}});
    hand.path("M-28 136 L48 136 Q60 420 92 1200 L-72 1200 Q-40 420 -28 136 Z").endFill().noLine();
    drawPalm(hand, kit::tone(palette::skin), kit::tone(palette::card));
    art.add(hand, {isRight ? 1.0 : -1.0, 0, 0, 1, 0, belowScale});
}

void drawPointer(Drawing& art, bool isPressed) {
    if (isPressed)
        art.line(4, palette::accent, 0.75)
            .fill(palette::accent, 0.2)
            .circle(0, 4, 20)
            .endFill()
            .noLine();
    const kit::Tone glove = kit::tone(palette::card);
    Drawing hand;
    drawPalm(hand, glove, kit::tone(palette::accent));
    drawForefinger(hand, glove);
    const double scale = isPressed ? 0.56 : 0.62;
    art.add(hand, {scale, 0, 0, scale, 0, 72 * scale});
}

void drawHead(Drawing& art, Colour colour) {
    const auto drawTriangle = [&](double inset) {
        art.polygon({{-1.6 * inset, 0},
                     {-headLength + 0.5 * inset, -9 + inset},
                     {-headLength + 0.5 * inset, 9 - inset}})
            .endFill();
    };
    art.noLine().fill(0x000000);
    drawTriangle(0);
    art.fill(0xFFFFFF);
    drawTriangle(1);
    art.fill(colour);
    drawTriangle(2.4);
}

void drawShaft(Drawing& art, Point from, Point to, Colour colour) {
    const struct {
        double offset, thickness;
        Colour colour;
    } lines[] = {{0, 2, colour},
                 {-2, 0.5, 0xFFFFFF},
                 {2, 0.5, 0xFFFFFF},
                 {-3, 0.5, 0x000000},
                 {3, 0.5, 0x000000}};
    for (const auto& line : lines) {
        art.line({.width = line.thickness, .colour = line.colour, .cap = stage::Cap::flat})
            .moveTo(from.x, from.y + line.offset)
            .lineTo(to.x, to.y + line.offset);
    }
    art.noLine();
}

}  // namespace collision
