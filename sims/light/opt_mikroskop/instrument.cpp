#include "sims/light/opt_mikroskop/instrument.h"

#include <cmath>

#include "common/art.h"
#include "sims/light/common/eye.h"
#include "sims/light/opt_mikroskop/ant.h"

namespace opt_mikroskop {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr Colour lacquer = 0x3D4A58;       // of arm and foot
constexpr double stageY = slideThickness;  // the stage begins below the slide
constexpr double fineLine = 0.16;          // mm: lines that are seen 18 times as large
constexpr double lineWidth = 0.7;          // mm: the others

// A round part that stands upright, with one soft shine along it.
void drawCylinder(Drawing& art, const Rect& r, Colour material, double corner = 1,
                  double border = lineWidth) {
    const kit::Tone t = kit::tone(material);
    const Gradient gloss{.stops = {{0, t.shaded},
                                   {0.2, t.lit},
                                   {0.34, t.shine},
                                   {0.5, t.lit},
                                   {1, stage::mix(t.shaded, t.edge, 0.35)}},
                         .box = r};
    art.line(border, t.edge).fill(gloss).roundRect(r.x, r.y, r.width, r.height, corner);
    art.endFill().noLine();
}

// A bar through these places, lit along its upper left side.
void drawBar(Drawing& art, const char* path, double width, Colour material) {
    const kit::Tone t = kit::tone(material);
    art.line(width, t.edge).path(path);
    art.line(width - 1.6, t.lit).path(path);
    art.line(width * 0.22, t.shine, 0.55).path(path, -width * 0.17, -width * 0.1).noLine();
}

}  // namespace

void drawStand(Drawing& art) {
    const kit::Tone t = kit::tone(lacquer);
    art.line(lineWidth, t.edge)
        .fill(Gradient{.stops = {{0, t.shine}, {0.3, t.lit}, {1, t.shaded}},
                       .box = {31, 20, 34, 104}})
        .path("M39 18 L32 124 L66 124 L55 18 Z")
        .endFill();
    art.fill(Gradient{.stops = {{0, stage::mix(t.lit, t.shine, 0.5)}, {0.4, t.lit}, {1, t.shaded}},
                      .box = {-48, 118, 150, 16},
                      .turn = 90})
        .path(
            "M-40 120 L92 120 Q102 120 102 128 L102 134 L78 134 L78 130 L-22 130 L-22 134 L-48 134"
            " L-48 128 Q-48 120 -40 120 Z")
        .endFill()
        .noLine();
    kit::plate(art, {0, 122.5, 30, 5}, 2, palette::brass);
}

void drawArm(Drawing& art) {
    // Below the stage: the bar that holds the mirror, the condenser.
    drawBar(art, "M45 22 C38 30 30 42 28 56 C26 76 14 82 0 75", 7, lacquer);
    drawCylinder(art, {-11, 7, 22, 9}, palette::brass, 1, fineLine);
    drawCylinder(art, {-8, 16, 16, 7}, palette::steel, 1, fineLine);

    // The stage, with a window for the light under the slide.
    const kit::Tone t = kit::tone(lacquer);
    const Rect table{-48, stageY, 108, 6};
    art.line(fineLine, t.edge)
        .fill(Gradient{
            .stops = {{0, t.shine}, {0.12, t.lit}, {1, t.shaded}}, .box = table, .turn = 90})
        .roundRect(table.x, table.y, table.width, table.height, 0.8)
        .endFill();
    art.line(fineLine, 0x5E93B3)
        .fill(Gradient{.stops = {{0, 0xE8F7FF}, {1, 0x7FA9C2}}, .box = {-5, stageY, 10, 6}})
        .path("M-5 1.1 C-3 0.9 3 0.9 5 1.1 L5 7.1 L-5 7.1 Z")
        .endFill()
        .noLine();

    // The arm, from the stage around to the tube.
    drawBar(art, "M47 20 C84 8 92 -50 72 -84 C66 -96 56 -106 40 -106", 17, lacquer);
    drawCylinder(art, {11, -120, 30, 28}, lacquer, 4);
    kit::ball(art, hinge.x, hinge.y, 11, palette::brass);
    art.line(1.4, kit::tone(palette::brass).edge)
        .moveTo(hinge.x - 5, hinge.y + 4)
        .lineTo(hinge.x + 5, hinge.y - 4)
        .noLine();
}

// Springs that press on the slide, each on its own post.
void drawClips(Drawing& art) {
    const kit::Tone steel = kit::tone(palette::steel);
    for (const double side : {-1.0, 1.0}) {
        const double post = side * 25, touch = side * 14.5;
        drawCylinder(art, {post - 1.2, -3, 2.4, 4.4}, palette::brass, 0.4, fineLine);
        for (const auto& [width, colour] : {std::pair{0.95, steel.edge}, {0.68, steel.lit}}) {
            art.line(width, colour).moveTo(post + side * 1.5, -2.4);
            art.lineTo(post - side * 2, -2.4);
            art.cubicTo(post - side * 5, -2.4, touch + side * 3.5, -0.5, touch + side * 0.8, -0.5);
            art.curveTo(touch, -0.5, touch - side * 0.9, -1.3).noLine();
        }
        kit::ball(art, post, -3, 1.5, palette::brass);
    }
}

void drawTube(Drawing& art) {
    drawCylinder(art, {-11, nosepieceY - 118, 22, 114}, palette::brass);
    art.line(0.5, kit::tone(palette::brass).edge, 0.8);  // the rack on which the screw rolls
    for (double y = nosepieceY - 86; y < nosepieceY - 22; y += 2.4)
        art.moveTo(8.6, y).lineTo(11, y);
    art.noLine();
    drawCylinder(art, {-12.5, nosepieceY - 8, 25, 6}, palette::steel);
    drawCylinder(art, {-12.5, nosepieceY - 121, 25, 5}, palette::steel);
    drawCylinder(art, {-8.5, tubeEnd + 4, 17, nosepieceY - 121 - tubeEnd - 4}, lacquer);
    drawCylinder(art, {-11, tubeEnd, 22, 5}, lacquer, 2);
}

void drawNosepiece(Drawing& art) {
    const kit::Tone t = kit::tone(palette::steel);
    art.line(lineWidth, t.edge)
        .fill(Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                       .box = {-20, -4, 40, 14}})
        .path("M-11 -4 L11 -4 L19 5 Q20 9 14 9 L-14 9 Q-20 9 -19 5 Z")
        .endFill()
        .noLine();
}

void drawObjective(Drawing& art, int number) {
    constexpr double lengths[] = {35, 27, 20};
    constexpr Colour stripes[] = {0x2F6FD0, 0xE9BE2E, 0xD2453B};
    const double d = lengths[number - 1], cone = 0.3 * d;
    drawCylinder(art, {-6, 0, 12, d - cone}, palette::brass, 0.6, 0.4);
    art.fill(stripes[number - 1]).rect(-6, 0.45 * d, 12, 2.2).endFill();
    const kit::Tone t = kit::tone(palette::steel);
    art.line(fineLine, t.edge)
        .fill(Gradient{.stops = {{0, t.shaded}, {0.33, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                       .box = {-5, 0, 10, 1}})
        .polygon({{-5, d - cone}, {5, d - cone}, {2.6, d - 0.5}, {-2.6, d - 0.5}})
        .endFill();
    art.fill(0xBFE3F3).moveTo(-2, d - 0.5).curveTo(0, d + 0.6, 2, d - 0.5).endFill().noLine();
}

void drawMirror(Drawing& art) {
    kit::plate(art, {-16, 0, 32, 3.4}, 1.5, palette::brass);
    art.line(0.5, 0x5E93B3).fill(0xE2F4FD).rect(-14.5, -1.4, 29, 1.8).endFill().noLine();
    kit::ball(art, 0, 2, 2.4, palette::brass);
}

void drawScrew(Drawing& art, double r) {
    kit::ball(art, 0, 0, r, palette::brass);
    const kit::Tone t = kit::tone(palette::brass);
    art.line(0.7, t.edge, 0.8);  // grooves: one sees it turn
    for (int i = 0; i < 18; ++i) {
        const double a = stage::radians(20 * i);
        art.moveTo(stage::polar(0.84 * r, a));
        art.lineTo(stage::polar(0.98 * r, a));
    }
    art.noLine().fill(t.edge).circle(0, -0.55 * r, 0.12 * r).endFill();
}

void drawLightPath(Drawing& art, double length) {
    constexpr double half = 5, eyeRadius = 17;
    constexpr double eyeY = tubeEnd - 14;  // the y of its pupil
    const double y = mirror.y;
    // The body leans by 30 degrees: so the light begins along the cloud's level underside.
    const double slant = half * std::sqrt(3), upper = slant - length, lower = -slant - length;
    // The mirror stands at 45 degrees: light that comes level from the left goes up.
    const std::vector<Point> left{{upper, y - half},    {half, y - half},  {1.4, 0},
                                  {2, nosepieceY + 38}, {4.5, nosepieceY}, {3.5, tubeEnd + 6},
                                  {1.8, eyeY}};
    const std::vector<Point> right{{-1.8, eyeY},          {-3.5, tubeEnd + 6}, {-4.5, nosepieceY},
                                   {-2, nosepieceY + 38}, {-1.4, 0},           {-half, y + half},
                                   {lower, y + half}};
    std::vector<Point> light = left;
    light.insert(light.end(), right.begin(), right.end());
    art.fill(0xFFF04A, 0.6).polygon(light).endFill();
    art.line(1, 0xFF9900).polyline(left).polyline(right).noLine();

    Drawing eye;  // it looks down
    kit::wholeEye(eye, eyeRadius, 0.2);
    art.add(eye, {0, -1, 1, 0, 0, eyeY + kit::eyeLensX * eyeRadius});
}

void drawBrightCloud(Drawing& art, double width) {
    constexpr stage::Colour sunlight = 0xFFF3B0;
    const double across = 0.8 * width, up = 0.5 * width, y = -0.06 * width;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0.4, sunlight, 0.9}, {1, sunlight, 0}},
                      .box = {-across, y - up, 2 * across, 2 * up}});
    art.ellipse(0, y, across, up).endFill();
    kit::cloud(art, 0, 0, width);
}

}  // namespace opt_mikroskop
