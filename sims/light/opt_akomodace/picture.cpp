#include "sims/light/opt_akomodace/picture.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace opt_akomodace {

using stage::Drawing;
using stage::Matrix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// One pair of wings, spread upwards from their root at (0, 0).
void drawWings(Drawing& art, stage::Colour colour) {
    const kit::Tone t = kit::tone(colour);
    art.line(0.8, 0x2A2320);
    art.fill(t.shaded)  // the hind wing
        .moveTo(0, 0)
        .cubicTo(-4, -10, -13, -14, -15, -9)
        .cubicTo(-16, -4, -12, 1, -8, 2)
        .cubicTo(-5, 3, -2, 2, 0, 0)
        .endFill();
    art.fill(t.lit)  // the fore wing
        .moveTo(0, 0)
        .cubicTo(-5, -8, -9, -17, -3, -18.5)
        .cubicTo(4, -19, 7, -8, 2, 0)
        .endFill();
    art.line(0.5, 0x2A2320, 0.8);  // veins
    art.moveTo(0, 0).curveTo(-3, -9, -4, -16).moveTo(1, 0).curveTo(2, -9, 0, -17);
    art.moveTo(-1, 0).lineTo(-13, -10).moveTo(-1, 0).lineTo(-12, -3).noLine();
    art.fill(0xFFF3D6);
    for (const Point spot : {Point{-13, -8}, {-12, -4.5}, {-3.5, -16.5}, {0.5, -16.5}, {3, -12}})
        art.circle(spot, 0.9);
    art.endFill();
}

}  // namespace

void drawButterfly(Drawing& image, int picture) {
    constexpr double width = 36;  // px in which it is drawn here
    Drawing art;
    // How far the wings are up; below 0 they are down.
    constexpr double stroke[butterflyPictures] = {1, 0.75, 0.35, -0.4, -0.3, 0.45};
    const double up = stroke[picture - 1];
    const Point root{19, 20};
    art.fill(0, 0).rect(0, 0, width, 30).endFill();  // all pictures are of one size
    Drawing farWings, nearWings;
    drawWings(farWings, 0xC96A1E);
    drawWings(nearWings, 0xFF9F2E);
    art.add(farWings, Matrix{0.92, 0, -0.22, 0.9 * up, root.x + 2, root.y - 0.5});
    art.line(0.6, 0x2A2320).fill(0x4A3A33).ellipse(17.5, 20.5, 9, 2.1).endFill();
    art.fill(0x3A2D28).circle(27.5, 19.5, 2.4).endFill();
    art.line(0.6, 0x2A2320).moveTo(28, 18).curveTo(30, 13, 34, 12);
    art.moveTo(28.5, 18.5).curveTo(32, 15, 35, 15.5).noLine();
    art.add(nearWings, Matrix{1, 0, 0.12, up, root.x, root.y});
    image.add(art, {motylW / width, 0, 0, motylH / 30, 0, 0});
}

void drawGirl(Drawing& art, Point eye) {
    const kit::Tone skin = kit::tone(palette::skin), hair = kit::tone(0x7A4A2B);
    const auto shape = [&](const char* outline, stage::Colour colour, stage::Colour edge,
                           double width = kit::edge) {
        art.line(width, edge).fill(colour).path(outline, eye.x, eye.y).endFill().noLine();
    };
    shape("M110 60 C190 120 340 190 360 700 V3000 H-60 V700 C-60 320 20 240 40 190 Z",
          palette::accent, kit::tone(palette::accent).edge);
    shape("M60 -215 C190 -235 300 -140 290 20 C285 120 330 200 270 300 C200 330 130 250 120 150 Z",
          hair.shaded, hair.edge);  // the hair behind
    shape("M30 120 L150 60 L190 240 C140 290 60 270 34 230 Z", skin.shaded, skin.edge);  // neck
    shape(
        "M60 -215 C-10 -190 -26 -130 -27 -80 C-28 -58 -36 -48 -34 -36 C-32 -24 -20 -16 -20 -2"
        " C-22 16 -44 34 -56 52 C-60 62 -50 70 -36 70 C-34 76 -40 82 -46 88 C-48 94 -38 98 -36 100"
        " C-42 104 -42 112 -34 116 C-30 130 -38 138 -36 152 C-30 176 0 184 40 176"
        " C90 160 130 120 150 60 L170 -120 Z",
        palette::skin, skin.edge, 1.5);  // the face
    art.fill(0xE79A86, 0.35).ellipse(eye.x + 22, eye.y + 66, 24, 17).endFill();
    art.fill(0xC9665C)
        .path("M-46 88 C-38 84 -26 88 -16 95 C-26 104 -38 114 -42 107 L-36 100 Z", eye.x, eye.y)
        .endFill();  // lips
    art.line(1.5, skin.edge)
        .moveTo(eye.x - 38, eye.y + 62)
        .curveTo(eye.x - 30, eye.y + 52, eye.x - 24, eye.y + 62)
        .noLine();
    art.line({.width = 6, .colour = hair.shaded, .cap = stage::Cap::round})
        .moveTo(eye.x - 28, eye.y - 40)
        .curveTo(eye.x - 4, eye.y - 54, eye.x + 24, eye.y - 38)
        .noLine();  // the brow
    shape(
        "M60 -215 C0 -200 -22 -150 -24 -112 C20 -96 70 -84 84 -20 C92 30 96 60 108 92"
        " C140 130 160 190 200 260 C300 240 300 120 290 20 C300 -140 190 -235 60 -215 Z",
        hair.lit, hair.edge);
    art.line(2, hair.shaded, 0.7);  // strands
    for (const double s : {0.0, 1.0, 2.0, 3.0})
        art.moveTo(eye.x + 10 + 30 * s, eye.y - 165 - 8 * s)
            .cubicTo(eye.x + 80 + 35 * s, eye.y - 130, eye.x + 105 + 38 * s, eye.y - 20,
                     eye.x + 130 + 36 * s, eye.y + 150);
    art.noLine();
    shape("M92 -6 C112 -20 130 -4 124 20 C120 38 108 50 100 40 C94 26 90 10 92 -6 Z", palette::skin,
          skin.edge);  // the ear
    art.line(1.5, skin.edge)
        .moveTo(eye.x + 101, eye.y + 4)
        .curveTo(eye.x + 118, eye.y + 2, eye.x + 108, eye.y + 28)
        .noLine();
}

void drawFlower(Drawing& art, Point foot, double height, stage::Colour colour) {
    const double r = 0.15 * height;
    const Point bloom{foot.x + 0.08 * height, foot.y - height + r};
    art.line(std::max(1.25, height / 32), 0x3F7A34).moveTo(foot);
    art.curveTo(foot.x, foot.y - height / 2, bloom.x, bloom.y).noLine();
    for (const double s : {-1.0, 1.0}) {  // its leaves
        const double y = foot.y - (s < 0 ? 0.18 : 0.3) * height;
        art.fill(s < 0 ? 0x4F9A45 : 0x5FAE50).moveTo(foot.x, y);
        art.curveTo(foot.x + s * 0.1 * height, y - 0.16 * height, foot.x + s * 0.3 * height,
                    y - 0.16 * height);
        art.curveTo(foot.x + s * 0.2 * height, y + 0.02 * height, foot.x, y).endFill();
    }
    const kit::Tone t = kit::tone(colour);
    for (int i = 0; i < 9; ++i) {
        const double angle = stage::radians(40.0 * i);
        art.line(height / 140, t.edge, 0.5).fill(i % 2 ? t.lit : stage::mix(t.lit, t.shaded, 0.4));
        art.circle(bloom + stage::polar(0.68 * r, angle), 0.36 * r);
        art.endFill().noLine();
    }
    kit::ball(art, bloom.x, bloom.y, 0.4 * r, 0xF0B429);
}

void drawMeadow(stage::Module& scene, double y) {
    kit::outdoors(scene, y);
    const stage::Colour colours[] = {0xFFFFFF, 0xF7D54A, 0xE98AB0};
    for (int i = 0; i < 40; ++i) {  // scattered without an order that one sees
        const double x = -600 + 37 * i + 13 * std::sin(2.4 * i);
        const double nearness = std::abs(std::sin(1.7 * i));  // 1: nearer, larger
        drawFlower(scene.backdrop, {x, y + 12 + 22 * nearness}, 14 + 14 * nearness, colours[i % 3]);
    }
}

}  // namespace opt_akomodace
