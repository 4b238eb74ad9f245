#include "sims/mechanics/mech_kridlo/picture.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "common/art.h"
#include "common/sizes.h"

namespace mech_kridlo {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr kit::Sizes sizes{sceneSize};
constexpr double leftRodX = 470, rightRodX = 800;  // px

// The wing lies between the streamlines next to it: both faces from the nose to the tail, px below
// the lines' own 0.
constexpr Point upperFace[] = {{338, 86},  {341, 75},  {351, 65},  {372, 50},  {400, 35},
                               {432, 26},  {480, 25},  {540, 37},  {600, 56},  {680, 92},
                               {760, 130}, {840, 167}, {920, 199}, {980, 219}, {1036, 238}};
constexpr Point lowerFace[] = {{338, 86},  {341, 92},  {351, 96},  {372, 98},  {410, 103},
                               {460, 118}, {520, 133}, {600, 154}, {680, 172}, {760, 188},
                               {840, 203}, {920, 219}, {980, 230}, {1036, 238}};

// A smooth line through some points.
std::vector<Point> smoothCurve(std::span<const Point> points) {
    constexpr int steps = 6;  // from point to point
    const int count = int(points.size());
    std::vector<Point> curve;
    for (int i = 0; i + 1 < count; ++i) {
        const Point a = points[std::max(i - 1, 0)], b = points[i], c = points[i + 1],
                    d = points[std::min(i + 2, count - 1)];
        for (int k = 0; k < steps; ++k) {
            const double t = double(k) / steps, t2 = t * t, t3 = t2 * t;
            curve.push_back(b * (1 - 2.5 * t2 + 1.5 * t3) + c * (0.5 * t + 2 * t2 - 1.5 * t3) +
                            a * (-0.5 * t + t2 - 0.5 * t3) + d * (0.5 * t3 - 0.5 * t2));
        }
    }
    curve.push_back(points[count - 1]);
    return curve;
}

std::vector<Point> wingOutline(Point offset) {
    std::vector<Point> outline = smoothCurve(upperFace);
    const std::vector<Point> underside = smoothCurve(lowerFace);
    outline.insert(outline.end(), underside.rbegin() + 1, underside.rend() - 1);
    for (Point& p : outline) p = p + offset + Point{0, linesY - wingWorkY};
    return outline;
}

// The y of a face at x, with the wing at y = 0.
double faceY(std::span<const Point> face, double x) {
    const std::vector<Point> curve = smoothCurve(face);
    const auto next = std::find_if(curve.begin(), curve.end(), [x](Point p) { return p.x >= x; });
    return next->y + linesY - wingWorkY;
}

}  // namespace

// --- The wing

void drawWing(Drawing& art, bool isNear) {
    const kit::Tone t = kit::tone(0x8FB4D6);
    constexpr Point toFarFace{9, -8};  // px to the wing's far face
    constexpr int layers = 9;
    if (!isNear) {
        art.line(sizes.outline, t.edge).polygon(wingOutline(toFarFace)).noLine();
        for (int i = layers; i >= 0; --i) {
            const stage::Colour colour = stage::mix(t.lit, 0xFFFFFF, 0.3);
            art.fill(colour).polygon(wingOutline(toFarFace * (double(i) / layers))).endFill();
        }
        const Point tail = *std::rbegin(upperFace) + Point{0, linesY - wingWorkY};
        art.line(sizes.outline, t.edge).moveTo(tail);
        art.lineTo(tail.x + toFarFace.x, tail.y + toFarFace.y).noLine();
        return;
    }
    art.line(sizes.outline, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
                             .box = {300, -280, 740, 230},
                             .turn = 75});
    art.polygon(wingOutline({})).endFill();
    art.line(sizes.curve, 0xFFFFFF, 0.7);  // the light along its back
    std::vector<Point> shine = smoothCurve(std::span(upperFace).subspan(3, 8));
    for (Point& p : shine) p = p + Point{2, 12 + linesY - wingWorkY};
    art.polyline(shine).noLine();
}

void drawRods(Drawing& art) {
    for (const double x : {leftRodX, rightRodX}) {
        kit::plate(art, {x - 5, 40, 10, benchY - 40}, 3, palette::steel);
        kit::plate(art, {x - 44, benchY - 12, 88, 14}, 4, palette::wood);
        kit::plate(art, {x - 15, kridloY + faceY(lowerFace, x) - 3, 30, 14}, 4, palette::brass);
    }
}

void drawRings(Drawing& art) {
    for (const double x : {leftRodX, rightRodX}) {
        const double top = faceY(upperFace, x) - 15;  // with the wing at 0
        kit::plate(art, {x - 12, top + odstupPrekryt, 24, 9}, 3, palette::rubber);
    }
}

// --- The dryer

// A wide nozzle spreads the air over the wing's height; the streamlines' first dots lie behind it.
void drawDryer(Drawing& art) {
    const kit::Tone body = kit::tone(0xD2586B);
    art.line(sizes.outline, body.edge).fill(body.shaded);  // the handle
    art.path("M-210 45L-165 45L-176 186Q-178 198 -190 198H-206Q-218 198 -217 186Z").endFill();
    art.fill(stage::Gradient{.stops = {{0, body.shine}, {0.3, body.lit}, {1, body.shaded}},
                             .box = {-280, -65, 220, 130},
                             .turn = 90});
    art.path("M-75 -62H-215A63 62 0 0 0 -215 62H-75Z").endFill();
    art.line(sizes.outline, 0x222B33);  // the nozzle
    art.fill(stage::Gradient{.stops = {{0, 0x6B7885}, {0.35, 0x4A5561}, {1, 0x2B343D}},
                             .box = {-80, -124, 80, 248},
                             .turn = 90});
    art.path("M-80 -56Q-80 -119 -44 -121L-7 -124V124L-44 121Q-80 119 -80 56Z").endFill().noLine();
    art.fill(0x12181E).ellipse(-7, 0, 8, 122).endFill();
    art.line(sizes.outline, body.edge).fill(0x2B333B).circle(-215, 0, 42).endFill().noLine();
}

void drawHand(Drawing& art) {
    constexpr double size = 95;  // px
    Drawing hand;
    kit::plate(hand, {0.8 * size, -0.25 * size, 2000, 0.5 * size}, 10, palette::accent);
    kit::hand(hand, size);
    art.add(hand, {-1, 0, 0, 1, 0, 0});
}

// Three blades around a hub.
void drawRotor(Drawing& art) {
    art.line(1, 0x6D7A86).fill(0xB9C4CE);
    for (int i = 0; i < 3; ++i) {
        const double a = stage::radians(120 * i);
        const auto point = [a](double x, double y) { return stage::turned({x, y}, a); };
        art.polygon({point(0, -9), point(44, -26), point(72, -14), point(74, 8), point(40, 10),
                     point(0, 9)});
    }
    art.endFill().noLine();
    kit::ball(art, 0, 0, 14, palette::steel);
}

void drawSwitch(Drawing& art, double on) {
    art.line(2, 0x5A2430).fill(0x2B333B).roundRect(-17, -44, 34, 88, 14).endFill().noLine();
    art.fill(stage::mix(0x9AA5AF, 0x3ED07A, on)).circle(0, 24 - 48 * on, 15).endFill();
}

void drawWholeDryer(Drawing& art) {
    Drawing switchedOn, hand;
    drawSwitch(switchedOn, 1);
    drawHand(hand);
    drawDryer(art);
    art.add(switchedOn, {partScale, 0, 0, partScale, switchPlace.x, switchPlace.y});
    art.add(hand, stage::at(handle));
}

void drawBreeze(Drawing& pen, double time, double power) {
    constexpr double reach = 250, length = 44, spacing = 84, speed = 420;  // px, px/s
    constexpr int streams = 7;
    pen.clear();
    if (power <= 0) return;
    for (int i = 0; i < streams; ++i) {
        const double y = 33.0 * (i - streams / 2);
        const double offset = std::fmod(speed * time + 37 * i, spacing);
        for (double x = offset; x + length < reach; x += spacing) {
            const double strength = 0.8 * power * std::min(1.0, 1.2 - (x + length) / reach);
            pen.line(sizes.curve, 0x5F9BD0, strength).moveTo(x, y).lineTo(x + length, y);
        }
    }
    pen.noLine();
}

}  // namespace mech_kridlo
