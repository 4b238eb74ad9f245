#include "sims/mechanics/mech_kolo/bike.h"

#include "common/art.h"
#include "sims/mechanics/mech_kolo/model.h"

namespace mech_kolo::bike {

using kit::tone;
using kit::Tone;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

constexpr double outline = 2.2;          // px: seen at a third to all of its width
constexpr double tyre = 190, rim = 174;  // px: the inner edges of tyre and rim
constexpr Colour paint = 0x2573B8, leather = 0xA9683C, rubber = 0x39424C;
constexpr Colour metal = palette::steel, darkMetal = 0x5D6873;

// Light that falls on a material, strongest at one point and spent at another.
Gradient light(const std::vector<stage::Stop>& stops, Point from, Point to) {
    const Point middle = (from + to) * 0.5;
    const double length = stage::distance(from, to);
    return {.stops = stops,
            .box = {middle.x - length / 2, middle.y - length / 2, length, length},
            .turn = stage::degrees(std::atan2(to.y - from.y, to.x - from.x))};
}

// A tube from one point to another, as wide as said at each; the light comes from the upper left.
void drawTube(Drawing& art, Point p, Point q, double widthP, double widthQ, Colour material) {
    const double length = stage::distance(p, q);
    Point across{(p.y - q.y) / length, (q.x - p.x) / length};
    if (across.x + across.y < 0) across = across * -1;  // away from the light
    const Point a = across * (widthP / 2), b = across * (widthQ / 2), middle = (p + q) * 0.5;
    const Tone t = tone(material);
    const std::vector<stage::Stop> tones{{0, t.lit}, {0.28, t.shine}, {0.5, t.lit}, {1, t.shaded}};
    art.line(outline, t.edge).fill(light(tones, middle - a, middle + a));
    art.polygon({p + a, p - a, q - b, q + b}).endFill().noLine();
}

void drawShape(Drawing& art, Colour material, Point from, Point to, const char* path) {
    const Tone t = tone(material);
    art.line(outline, t.edge).fill(light({{0, t.shine}, {0.35, t.lit}, {1, t.shaded}}, from, to));
    art.path(path).endFill().noLine();
}

void drawWire(Drawing& art, double width, Colour colour, const char* path) {
    art.line(width, colour).path(path).noLine();
}

// A bent tube: its outline, then its colour.
void drawBentTube(Drawing& art, double width, Colour material, const char* path) {
    drawWire(art, width, tone(material).edge, path);
    drawWire(art, width - 2 * outline, material, path);
}

// One of the brakes that grip the rim, at the top of the fork or between the stays.
void drawBrake(Drawing& art, Point place, double direction) {
    Drawing jaw;
    drawShape(jaw, darkMetal, {0, -20}, {0, 44},
              "M-14 6 Q-10 -16 16 -18 Q42 -18 52 8 L64 40 L52 46 L38 16 Q30 0 14 2 L-4 12 Z");
    jaw.line(9, palette::ink).moveTo(44, 50).lineTo(70, 46);
    art.add(jaw, {direction, 0, 0, 1, place.x, place.y});
}

}  // namespace

void drawShadow(Drawing& art) {
    const auto drawPatch = [&](double x, double rx, double ry, double alpha) {
        const Colour c = palette::ink;
        art.fill(Gradient{.kind = Gradient::radial,
                          .stops = {{0, c, alpha}, {0.5, c, 0.55 * alpha}, {1, c, 0}},
                          .box = {x - rx, -ry, 2 * rx, 2 * ry}});
        art.ellipse(x, 0, rx, ry).endFill();
    };
    drawPatch(-delka / 2, 620, 18, 0.3);
    for (const Point hub : {frontHub, rearHub}) drawPatch(hub.x, 120, 12, 0.5);
}

void drawFrame(Drawing& art) {
    constexpr Point headTop{-362, -566}, headBottom{-326, -455};
    constexpr Point seatTubeTop{-727, -495}, seatPostTop{-752, -574};

    // The rear triangle, the main one, then the fork over the front wheel
    drawTube(art, stred + Point{-6, -2}, rearHub, 17, 11, paint);
    drawTube(art, {-716, -460}, rearHub, 14, 10, paint);
    drawTube(art, seatPostTop, seatTubeTop, 15, 15, metal);
    drawTube(art, {-344, -540}, {-722, -472}, 20, 18, paint);
    drawTube(art, {-334, -472}, stred, 25, 27, paint);
    drawTube(art, seatTubeTop, stred, 21, 23, paint);
    // The seat clamp, then the head tube with the fork below it
    drawTube(art, seatTubeTop + Point{-4, -12}, seatTubeTop + Point{2, 8}, 26, 26, darkMetal);
    drawTube(art, headTop, headBottom, 27, 30, paint);
    drawShape(
        art, paint, {-330, -430}, {-270, -455},
        "M-336 -453 L-305 -463 Q-292 -440 -284 -412 L-209 -224 Q-206 -212 -222 -209 L-306 -392 "
        "Q-322 -425 -336 -453 Z");
    art.fill(palette::card, 0.9).path("M-300 -382 L-279 -391 L-272 -374 L-293 -364 Z").endFill();
    for (const Point hub : {frontHub, rearHub}) kit::ball(art, hub.x, hub.y, 10, metal);

    // Brakes, and the cable along the top tube
    drawBrake(art, {-312, -442}, 1);
    drawBrake(art, {-772, -424}, -1);
    drawWire(art, 3, palette::ink,
             "M-366 -592 Q-400 -560 -372 -546 L-712 -484 Q-752 -472 -774 -420");

    // A bottle in its cage
    drawTube(art, {-488, -369}, {-470, -385}, 20, 18, 0x2F3A45);
    drawTube(art, {-500, -358}, {-488, -369}, 40, 26, 0xE9EEF3);
    drawTube(art, {-582, -285}, {-500, -358}, 42, 42, 0xE9EEF3);
    drawWire(art, 5, darkMetal, "M-566 -328 L-532 -290 M-588 -308 L-554 -270");

    // Saddle
    drawWire(art, 5, darkMetal, "M-812 -578 Q-790 -564 -754 -567 Q-716 -569 -690 -582");
    drawShape(
        art, leather, {0, -613}, {0, -565},
        "M-853 -596 Q-860 -613 -838 -611 Q-790 -600 -752 -600 Q-700 -601 -672 -596 Q-658 -591 "
        "-670 -583 Q-712 -580 -746 -576 Q-784 -570 -806 -565 Q-844 -566 -853 -596 Z");

    // Stem, dropped bars, brake lever
    drawTube(art, {-371, -594}, headTop, 22, 24, darkMetal);
    drawTube(art, {-376, -584}, {-300, -606}, 21, 17, darkMetal);
    drawBentTube(art, 8.5, metal, "M-238 -628 Q-200 -590 -214 -522");
    drawBentTube(art, 21, leather,
                 "M-302 -606 L-268 -609 Q-222 -606 -232 -556 Q-244 -512 -318 -515");
    drawWire(art, 3.5, tone(leather).shine,
             "M-296 -609 L-268 -612 Q-230 -608 -236 -562 Q-250 -517 -312 -519");
    drawShape(
        art, rubber, {0, -650}, {0, -598},
        "M-286 -617 Q-262 -621 -250 -636 Q-240 -652 -228 -646 Q-218 -636 -227 -616 Q-236 -600 "
        "-252 -598 L-282 -599 Z");
}

void drawRims(Drawing& art) {
    for (const Point c : {frontHub, rearHub}) {
        const auto drawRing = [&](double outer, double inner, Colour material) {
            const Tone t = tone(material);
            art.fill(light({{0, mix(t.lit, t.shine, 0.5)}, {0.4, t.lit}, {1, t.shaded}},
                           c - Point{0, outer}, c + Point{0, outer}));
            art.circle(c, outer).circle(c, inner).endFill();
        };
        drawRing(polomer - 1, tyre, rubber);
        drawRing(tyre, rim, metal);
        art.line(6, 0xCDA671).circle(c, tyre + 4);  // the light side wall
        art.line(outline, 0x2A323B);
        for (const double r : {polomer - 1, 207.0, tyre, rim}) art.circle(c, r);
        art.noLine();
    }
}

void drawSpokes(Drawing& art) {
    // Ten pairs of spokes: the pattern comes back after 36 degrees only, so that it seems to run
    // backwards at no speed.
    constexpr int pairs = 10;
    art.line(2.2, 0xBCC5CE);  // so pale that the wheels don't flicker
    for (int i = 0; i < pairs; ++i) {
        for (const double side : {-1.0, 1.0}) {
            const Point p = onCircle({}, 18, 360.0 / pairs * i + 50 * side),
                        q = onCircle({}, rim - 1, 360.0 / pairs * i + 2.5 * side);
            art.moveTo(p).lineTo(q);
        }
    }
    art.noLine();
    const Tone hub = tone(metal);
    art.line(outline, hub.edge).fill(hub.lit).circle(0, 0, 22).endFill().noLine();
    art.fill(darkMetal).circle(0, 0, 15).endFill();

    // The valve, piece by piece.
    const auto drawPiece = [&](double from, double to, double width, Colour colour) {
        const Point p = onCircle({}, from, valveAngle), q = onCircle({}, to, valveAngle);
        art.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
        art.moveTo(p).lineTo(q).noLine();
    };
    drawPiece(rim, 150, 9, tone(palette::brass).edge);
    drawPiece(rim, 150, 5.5, palette::brass);
    drawPiece(160, 143, 10, 0x20262D);
}

void drawChainrings(Drawing& art) {
    const Tone t = tone(metal);
    constexpr int teeth = 45, arms = 5;
    art.line(1.5, t.edge).fill(darkMetal);
    art.gear(0, 0, teeth, talir + 3, talir - 3).circle(0, 0, 50).endFill();
    art.line(outline, t.edge).fill(t.lit).circle(0, 0, 57).circle(0, 0, 45).endFill().noLine();
    for (int i = 0; i < arms; ++i) {
        const Point end = onCircle({}, 49, 360.0 / arms * i + 36);
        art.line(15, t.edge).moveTo(0, 0).lineTo(end);
        art.line(11, t.lit).moveTo(0, 0).lineTo(end).noLine();
        art.fill(darkMetal).circle(end, 4).endFill();
    }
}

void drawCrank(Drawing& art) {
    drawTube(art, {0, 0}, {klika, 0}, 27, 18, metal);
    kit::ball(art, 0, 0, 15, metal);
    art.fill(darkMetal).circle(0, 0, 6).endFill();
    kit::ball(art, klika, 0, 10, metal);
}

void drawPedal(Drawing& art) {
    drawShape(art, rubber, {0, -7}, {0, 7}, "M-44 -7 L44 -7 Q48 0 44 7 L-44 7 Q-48 0 -44 -7 Z");
    for (const double x : {-38.0, 32.0}) art.fill(0xF2C14E).rect(x, -3.5, 6, 7).endFill();
    kit::ball(art, 0, 0, 6, metal);
}

void drawSprocket(Drawing& art, double radius, int teeth) {
    const Tone t = tone(metal);
    art.line(1.2, t.edge).fill(darkMetal);
    art.gear(0, 0, teeth, radius + 2.5, radius - 2.5).endFill().noLine();
    for (int i = 0; i < 3; ++i) {
        const Point hole = onCircle({}, radius * 0.52, 120 * i);
        art.fill(t.lit).circle(hole, radius * 0.2).endFill();
    }
}

void drawJockeyArm(Drawing& art) {
    drawTube(art, rearHub + Point{4, 12}, upperJockey + Point{-2, 2}, 14, 14, darkMetal);
    drawTube(art, upperJockey, lowerJockey, 11, 11, darkMetal);
    for (const Point p : {upperJockey, lowerJockey}) kit::ball(art, p.x, p.y, 6, metal);
}

void drawChain(Drawing& art, int picture, bool inFront) {
    constexpr int linkCount = 108;  // links of 8 degrees of the chainring's rim, nearly
    constexpr double link = chainLoop / linkCount;
    constexpr double frameBackX = -840;  // px: further back the chain runs behind the frame
    std::vector<Point> pins;
    for (int i = 0; i < linkCount; ++i) {
        const double offset = (picture - 1.0) / chainPictures;  // in links
        pins.push_back(onChain(chainBegin + (i + offset) * link));
    }
    // All links look alike, so that the pictures go on from the last to the first.
    const auto drawLinks = [&](double width, Colour colour, double from, double to) {
        const stage::Cap cap = from == to ? stage::Cap::round : stage::Cap::flat;
        art.line({.width = width, .colour = colour, .cap = cap});
        for (int i = 0; i < linkCount; ++i) {
            const Point p = pins[i], q = pins[(i + 1) % linkCount];
            if ((p.x > frameBackX) != inFront) continue;
            const Point a = p + (q - p) * from, b = p + (q - p) * to;
            art.moveTo(a).lineTo(b);
        }
        art.noLine();
    };
    drawLinks(8, 0x262E36, 0, 1);
    drawLinks(4.6, 0xB4BEC8, 0.2, 0.8);
    drawLinks(2.2, 0x55606B, 0, 0);
}

}  // namespace mech_kolo::bike
