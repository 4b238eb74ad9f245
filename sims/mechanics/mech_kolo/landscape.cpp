#include "sims/mechanics/mech_kolo/landscape.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"

namespace mech_kolo::landscape {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

Gradient downward(double top, double bottom, Colour upper, Colour lower) {
    return {.stops = {{0, upper}, {1, lower}}, .box = {0, top, 1, bottom - top}, .turn = 90};
}

// Rolling hills: waves of two lengths, filled down to `bottom`.
struct Hills {
    double height, amplitude, length, offset;  // px
    Colour ridges, valleys;

    double y(double x) const {
        const double angle = (x + offset) / length;
        return -height - amplitude * (std::sin(angle) + 0.45 * std::sin(2.3 * angle + 1));
    }
    void draw(Drawing& art, double from, double to, double bottom) const {
        // px: curves lead from the middle of one step to that of the next.
        constexpr double step = 40;
        art.fill(downward(-height - 1.45 * amplitude, bottom, ridges, valleys))
            .moveTo(from, bottom)
            .lineTo(from, y(from));
        double x = from;
        for (; x < to + step; x += step)
            art.curveTo(x, y(x), x + step / 2, (y(x) + y(x + step)) / 2);
        art.lineTo(x, bottom).endFill();
    }
};

// Something in the country, its foot at (x, y). Its shapes are drawn for a height of 100.
struct Thing {
    Drawing& art;
    double x, y, height;  // px
    double haze;          // before it, 0 to 1

    void draw(const char* path, Colour colour) const {
        art.fill(mix(colour, 0xCFE3EE, haze)).path(path, x, y, height / 100).endFill();
    }
};

Colour inShade(Colour green) { return mix(green, palette::ink, 0.25); }
Colour inSun(Colour green) { return mix(green, 0xF5F0A8, 0.3); }

void drawTree(const Thing& t, Colour green) {
    t.draw("M-5 0 Q-2 -18 -3 -40 L4 -40 Q2 -18 6 0 Z", 0x8A6A4E);
    t.draw("M6 0 Q2 -18 4 -40 L1 -40 Q0 -18 1 0 Z", 0x6B503B);
    t.draw(
        "M-24 -38 A13 13 0 0 1 -32 -58 A14 14 0 0 1 -20 -78 A16 16 0 0 1 6 -92 A15 15 0 0 1 26 -75 "
        "A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 Z",
        green);
    t.draw(
        "M26 -75 A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 "
        "A11 11 0 0 0 -6 -43 A11 11 0 0 0 11 -49 A10 10 0 0 0 20 -62 A9 9 0 0 0 26 -75 Z",
        inShade(green));
    t.draw(
        "M-30 -62 A13 13 0 0 1 -18 -77 A14 14 0 0 1 3 -90 A9 9 0 0 1 -3 -78 A8 8 0 0 1 -14 -69 "
        "A9 9 0 0 1 -30 -62 Z",
        inSun(green));
    t.draw(
        "M-18 -54 a6 6 0 0 0 10 2 a8 8 0 0 1 -10 -2 M-4 -62 a6 6 0 0 0 10 1 a8 8 0 0 1 -10 -1 "
        "M6 -77 a5 5 0 0 0 9 1 a7 7 0 0 1 -9 -1 M-14 -46 a5 5 0 0 0 8 2 a6 6 0 0 1 -8 -2",
        inShade(green));
}

void drawSpruce(const Thing& t, Colour green) {
    t.draw("M-3 0 L-3 -14 L3 -14 L3 0 Z", 0x6E5440);
    for (const char* tier : {"M0 -62 L24 -10 Q12 -5 0 -9 Q-12 -5 -24 -10 Z",
                             "M0 -82 L19 -36 Q9 -31 0 -35 Q-9 -31 -19 -36 Z",
                             "M0 -100 L14 -62 Q7 -58 0 -61 Q-7 -58 -14 -62 Z"}) {
        t.draw(tier, green);
    }
    for (const char* shadow : {"M4 -53 L24 -10 Q12 -5 4 -8 Z", "M4 -72 L19 -36 Q9 -31 4 -34 Z",
                               "M3 -92 L14 -62 Q7 -58 3 -60 Z"}) {
        t.draw(shadow, inShade(green));
    }
}

void drawBush(const Thing& t, Colour green) {
    t.draw(
        "M-44 0 A17 17 0 0 1 -38 -27 A18 18 0 0 1 -12 -43 A19 19 0 0 1 20 -38 A16 16 0 0 1 42 -20 "
        "A12 12 0 0 1 44 0 Z",
        green);
    t.draw(
        "M20 -38 A16 16 0 0 1 42 -20 A12 12 0 0 1 44 0 L-20 0 A13 13 0 0 0 2 -8 A12 12 0 0 0 18 "
        "-20 "
        "A10 10 0 0 0 20 -38 Z",
        inShade(green));
    t.draw("M-37 -26 A18 18 0 0 1 -12 -42 A10 10 0 0 1 -18 -30 A11 11 0 0 1 -37 -26 Z",
           inSun(green));
}

void drawHouse(const Thing& t, Colour roof) {
    t.draw("M34 -96 L34 -66 L46 -60 L46 -96 Z", 0xA9664F);       // chimney
    t.draw("M-70 0 L-70 -52 L-34 -92 L2 -52 L2 0 Z", 0xF7EBD5);  // gable
    t.draw("M2 0 L2 -52 L74 -52 L74 0 Z", 0xE2D2B6);             // the wall in the shade
    t.draw("M-34 -98 L46 -98 L82 -50 L8 -50 L-34 -92 L-74 -46 L-80 -52 Z", roof);
    t.draw(
        "M-52 -38 h14 v16 h-14 Z M-30 -38 h14 v16 h-14 Z M18 -38 h14 v16 h-14 Z M46 -38 h14 v16 "
        "h-14 Z "
        "M-41 -74 h14 v13 h-14 Z",
        0x6C8FA8);
}

void drawChurch(const Thing& t, Colour roof) {
    t.draw("M10 0 L10 -30 L60 -30 L60 0 Z", 0xE9DCC3);
    t.draw("M6 -28 L14 -46 L58 -46 L66 -28 Z", roof);
    t.draw("M-12 0 L-12 -58 L12 -58 L12 0 Z", 0xF7EFE0);
    t.draw("M-16 -57 Q-12 -70 0 -96 Q12 -70 16 -57 Z", 0x7E5A55);
    t.draw("M-3 -52 h6 v12 h-6 Z M22 -22 h6 v14 h-6 Z M40 -22 h6 v14 h-6 Z", 0x6C7F90);
}

void drawPost(const Thing& t, Colour stripe) {  // a white post at the roadside
    t.draw("M-10 0 L-10 -91 L10 -100 L10 0 Z", 0xFFFFFF);
    t.draw("M-10 -61 L10 -70 L10 -49 L-10 -40 Z", stripe);
}

// One stretch of the country, from far to near; it comes again and again along the road.
constexpr double stretch = 1480;  // px
constexpr Colour fresh = 0x7DB356, lush = 0x5C9A58, dark = 0x4C8562, tiles = 0xC8604A;
const struct {
    void (*draw)(const Thing&, Colour);
    double x, y, height, haze;
    Colour colour;
} things[] = {
    {drawChurch, 380, -96, 62, 0.42, tiles},   {drawHouse, 318, -88, 22, 0.42, tiles},
    {drawHouse, 446, -92, 20, 0.45, tiles},    {drawTree, 285, -86, 34, 0.4, lush},
    {drawTree, 486, -90, 30, 0.4, fresh},      {drawSpruce, 900, -92, 44, 0.4, dark},
    {drawSpruce, 922, -92, 54, 0.4, dark},     {drawSpruce, 946, -91, 40, 0.4, dark},
    {drawSpruce, 972, -90, 50, 0.42, dark},    {drawSpruce, 994, -90, 36, 0.42, dark},
    {drawTree, 1210, -90, 38, 0.38, lush},     {drawTree, 1240, -90, 30, 0.38, fresh},

    {drawHouse, 800, -54, 66, 0.12, tiles},    {drawTree, 694, -52, 112, 0.14, lush},
    {drawBush, 664, -50, 41, 0.1, lush},       {drawSpruce, 1082, -52, 130, 0.15, dark},
    {drawSpruce, 1122, -50, 104, 0.15, dark},  {drawTree, 66, -50, 104, 0.14, fresh},
    {drawBush, 150, -48, 38, 0.1, lush},

    {drawTree, 230, -26, 196, 0, lush},        {drawBush, 300, -22, 57, 0, fresh},
    {drawBush, 566, -24, 64, 0, lush},         {drawTree, 600, -28, 168, 0, fresh},
    {drawSpruce, 1030, -28, 205, 0, dark},     {drawBush, 1142, -22, 57, 0, fresh},
    {drawBush, 1330, -22, 49, 0, fresh},       {drawTree, 905, -26, 186, 0, lush},
    {drawPost, 0, -15, 33, 0, palette::ink},   {drawPost, 370, -15, 33, 0, palette::ink},
    {drawPost, 740, -15, 33, 0, palette::ink}, {drawPost, 1110, -15, 33, 0, palette::ink}};

constexpr double roadTop = -14, roadBottom = 15;  // px

void drawRoad(Drawing& art, double from, double to) {
    constexpr double dash = 37;  // px: the dashes along the far edge, and the gaps between them
    art.fill(downward(roadTop, roadBottom, 0x8D97A2, 0x9BA5AF))
        .rect(from, roadTop, to - from, roadBottom - roadTop)
        .endFill()
        .fill(0xF4F6F8);
    for (double x = std::floor(from / stretch) * stretch; x < to; x += 2 * dash)
        art.rect(x, -11.5, dash, 2);
    art.endFill();
}

void drawMeadow(Drawing& art, double from, double to, double bottom) {  // before the road
    constexpr double evenBelow = 432;  // px: from there on the green stays as it is
    art.fill(downward(roadBottom, evenBelow, 0x8DC168, 0x7DB45C))
        .rect(from, roadBottom, to - from, bottom - roadBottom)
        .endFill();
    constexpr double step = 38;  // px
    for (int i = 0; from + step * i < to; ++i) {
        const double x = from + step * i + 13 * (i % 3), y = 30 + (i * 29) % 53;
        art.line(1.4, 0x639C48)
            .path("M0 0 Q-1 -6 -5 -9 M1 0 L1 -11 M2 0 Q3 -6 7 -8", x, y)
            .noLine();
        if (i % 4 != 1) continue;
        art.fill(0xFFFFFF).star(x + 14, y - 6, 7, 4.2, 2.2).endFill();  // a daisy
        art.fill(0xF2C14E).circle(x + 14, y - 6, 1.5).endFill();
    }
}

}  // namespace

void drawStudio(Drawing& art, double width, double height, double floorY) {
    constexpr double r = 350;  // px
    const double x = width / 2 - 10, y = floorY - r;
    art.fill(downward(0, height, 0xF6F9FC, 0xE3ECF4))
        .rect(-overhang, -kit::beyond, width + 2 * overhang, height + kit::beyond)
        .endFill();
    art.fill(downward(y - r, y + r, 0xFFE9B8, 0xF5E3DA)).circle(x, y, r).endFill();
    art.fill(downward(floorY - 12, height, 0xC9D6E2, 0xDCE6EF))
        .rect(-overhang, floorY - 12, width + 2 * overhang, kit::beyond)
        .endFill();
}

void drawHorizon(Drawing& art, double width, double height, double above) {
    art.fill(downward(0, height * 0.75, 0xA9D3F2, 0xE6F3FB))
        .rect(-overhang, -above, width + 2 * overhang, height - 120 + above)
        .endFill();
    kit::cloud(art, 210, 74, 96);
    kit::cloud(art, 640, 44, 70);
    kit::cloud(art, 1010, 92, 110);
    Drawing mountains;
    Hills{150, 26, 118, 40, 0xB4CFE4, 0xCADFEC}.draw(mountains, -overhang, width + overhang, -90);
    Hills{118, 17, 90, 700, 0xA3C7D6, 0xBBD7E0}.draw(mountains, -overhang, width + overhang, -75);
    art.add(mountains, stage::at(0, height));
}

Drawing treesAndHouses() {
    Drawing art;
    for (const auto& t : things) t.draw({art, t.x, t.y, t.height, t.haze}, t.colour);
    return art;
}

void drawCountry(stage::Item& into, const Drawing& scenery, double from, double to, double bottom) {
    Hills{92, 13, 150, 0, 0xB9DBA6, 0xA9D193}.draw(into.art, from, to, -46);
    Hills{62, 10, 210, 300, 0xA4CF87, 0x93C573}.draw(into.art, from, to, roadTop);
    for (double x = std::floor(from / stretch) * stretch; x < to; x += stretch) {
        stage::Item& part = into.add("");  // one that is out of sight costs nothing
        part.art = scenery;
        part.x = x;
    }
    Drawing& road = into.add("").art;
    drawRoad(road, from, to);
    if (bottom > roadBottom) drawMeadow(road, from, to, bottom);
}

}  // namespace mech_kolo::landscape
