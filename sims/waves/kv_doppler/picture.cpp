#include "sims/waves/kv_doppler/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/person.h"
#include "sims/waves/common/hill.h"
#include "stage/numbers.h"

namespace kv_doppler {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Item;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double fromX = -kit::beyond;  // px: across the screen
constexpr double fullWidth = sceneSize.width + 2 * kit::beyond;
constexpr Colour asphalt = 0x8C949D;
constexpr Colour truckPaint = 0xD2583E, carPaint = 0x3C7FB8;
constexpr Colour hearingColour = 0xF0B429, silentColour = 0x6B7885;
constexpr double groundY = roadY - earY;  // px from a truck's origin down to the road

void drawWheel(Drawing& art, double x, double radius) {
    const kit::Tone rubber = kit::tone(palette::rubber);
    const double y = groundY - radius;
    art.line(kit::edge, rubber.edge).fill(rubber.lit).circle(x, y, radius).endFill().noLine();
    kit::ball(art, x, y, radius * 0.55, palette::steel);
    art.fill(rubber.edge);
    for (int i = 0; i < 5; ++i) {
        const double a = stage::radians(72 * i);
        art.circle(x + radius * 0.33 * std::cos(a), y + radius * 0.33 * std::sin(a), 0.9);
    }
    art.endFill();
}

void drawWindow(Drawing& art, std::string_view outline) {
    const kit::Tone glass = kit::tone(palette::glass);
    art.line(kit::thin, glass.edge).fill(glass.lit).path(outline).endFill().noLine();
}

void drawPlanks(Drawing& art, const stage::Rect& r) {
    const kit::Tone wood = kit::tone(palette::wood);
    art.line(kit::edge, wood.edge).fill(wood.lit).rect(r.x, r.y, r.width, r.height).endFill();
    art.line(kit::thin, wood.edge, 0.5);
    const double plank = r.height / 3;
    for (const int i : {1, 2}) art.moveTo(r.x, r.y + i * plank).lineTo(r.right(), r.y + i * plank);
    art.noLine();
}

void drawRoadStrip(stage::Module& scene, double y, double width) {
    Drawing& art = scene.backdrop;
    art.fill(asphalt).rect(fromX, y, fullWidth, width).endFill();
    art.fill(mix(asphalt, palette::ink, 0.25)).rect(fromX, y + width, fullWidth, 1.5).endFill();
    art.fill(0xFFFFFF, 0.85);
    art.rect(fromX, y + 3, fullWidth, 1.5).rect(fromX, y + width - 4.5, fullWidth, 1.5);
    art.endFill();
}

void drawBushFromAbove(Drawing& art, Point where, double radius) {
    const kit::Tone leaves = kit::tone(0x5E9A4B);
    art.noLine().fill(palette::ink, 0.14).circle(where.x + 4, where.y + 5, radius).endFill();
    art.line(kit::thin, leaves.edge)
        .fill(leaves.lit)
        .star(where.x, where.y, 11, radius, radius * 0.82);
    art.endFill().noLine();
    art.fill(leaves.shine, 0.5)
        .circle(where.x - radius * 0.25, where.y - radius * 0.3, radius * 0.4);
    art.endFill();
}

// The meadow before the road: tufts and daisies, larger the nearer they are.
void drawMeadow(Drawing& art) {
    const auto chance = [](int i, int k) { return std::fmod(i * 0.618034 + k * 0.381966, 1.0); };
    for (int i = 0; i < 150; ++i) {
        const double depth = chance(i, 3 * i / 7), size = 3 + 6 * depth;
        const double x = -900 + 2440 * chance(i * 7, i), y = 268 + 150 * depth;
        const bool belowButtons = (x > 0 && x < 250 && y > 335) || (x > 390 && x < 640 && y > 285);
        if (belowButtons) continue;
        art.line(size / 7, 0x5C8F3F, 0.8);
        for (const double tilt : {-0.6, 0.0, 0.6})
            art.moveTo(x, y).lineTo(x + tilt * size, y - size * (1 - tilt * tilt / 2));
        art.noLine();
        if (i % 3 != 0) continue;
        const Point flower{x + size * 1.6, y - size * 0.5};
        art.fill(0xFFFFFF).star(flower.x, flower.y, 7, size * 0.42, size * 0.26).endFill();
        art.fill(palette::step).circle(flower, size * 0.14).endFill();
    }
}

}  // namespace

// --- The grounds

void drawLandscape(stage::Module& scene) {
    kit::outdoors(scene, horizonY);
    Drawing& art = scene.backdrop;
    // Hills and trees step back into the haze; they go on beyond the scene's edges.
    for (int i = -3; i < 5; ++i) kit::hill(art, i * 320, horizonY, i % 2 ? 0.8 : 1);
    Drawing forest;
    for (const double x : {-520, -300, -120, 214, 262, 452, 484, 760, 980})
        kit::tree(forest, x, horizonY + 1, 34 + std::fmod(std::abs(x), 13), int(x) % 2 ? 1 : 0);
    art.add(forest);
    art.fill(0xDCEBDD, 0.35).rect(fromX, horizonY - 60, fullWidth, 60).endFill();
    drawRoadStrip(scene, roadY - 12, 26);
    drawMeadow(art);
}

void drawMap(stage::Module& scene) {
    Drawing& art = scene.backdrop;
    art.clear();
    constexpr double fullHeight = sceneSize.height + 2 * kit::beyond;
    art.fill(0x9CCB7B).rect(fromX, fromX, fullWidth, fullHeight).endFill();
    constexpr double pathWidth = 30;  // px: it crosses the road
    art.fill(0xE3D2AC)
        .rect((sceneSize.width - pathWidth) / 2, fromX, pathWidth, fullHeight)
        .endFill();
    constexpr double lane = 62;  // px: one of the two lanes
    drawRoadStrip(scene, earY - 1.5 * lane, 2 * lane);
    kit::dashed(art, {fromX, earY - lane / 2}, {fromX + fullWidth, earY - lane / 2},
                {.width = 2, .colour = 0xFFFFFF}, {.dash = 22, .gap = 18});
    const Point bushes[] = {{-160, 50}, {-60, 290}, {60, 262},  {236, 300}, {560, 246},
                            {596, 232}, {700, 60},  {790, 330}, {-230, 330}};
    for (const Point p : bushes) drawBushFromAbove(art, p, 15 + std::fmod(std::abs(p.x), 7));
}

// --- The cars

void drawTruck(Drawing& art) {
    const kit::Tone paint = kit::tone(truckPaint);
    const Gradient light{.stops = {{0, paint.shine}, {0.3, paint.lit}, {1, paint.shaded}},
                         .box = {154, -22, 46, 62},
                         .turn = 90};
    art.noLine().fill(palette::ink, 0.16).ellipse(98, groundY + 1, 108, 4).endFill();
    art.fill(kit::tone(palette::rubber).edge).rect(2, 32, 190, 8).endFill();
    art.line(kit::edge, paint.edge).fill(light);
    art.path("M154 40V-16Q154-22 160-22H182Q187-22 189-17L197 8Q200 10 200 16V40Z").endFill();
    drawWindow(art, "M164-14H181L188 8H164Z");
    art.line(kit::thin, paint.edge).moveTo(161, 12).lineTo(190, 12).moveTo(161, 12).lineTo(161, 38);
    art.noLine().fill(0xFFF0B0).roundRect(194, 20, 6, 8, 2).endFill();
    art.fill(palette::steel).roundRect(186, 36, 17, 5, 2).endFill();
    drawWheel(art, 32, 13);
    drawWheel(art, 172, 13);
}

void drawTruckSide(Drawing& art) {
    drawPlanks(art, {0, 15, 152, 19});
    drawWheel(art, 32, 13);
}

void drawOpenCar(Drawing& art) {
    const kit::Tone paint = kit::tone(carPaint);
    const Gradient light{.stops = {{0, paint.shine}, {0.3, paint.lit}, {1, paint.shaded}},
                         .box = {0, 6, 190, 34},
                         .turn = 90};
    art.noLine().fill(palette::ink, 0.16).ellipse(92, groundY + 1, 104, 4).endFill();
    art.line(3, paint.edge).moveTo(163, 10).lineTo(152, -14);  // the windscreen from its side
    art.line(kit::edge, paint.edge).fill(light);
    art.path(
        "M2 40V14Q2 10 6 10H112Q116 10 117 14L119 20H154L158 11Q160 9 164 9H184Q194 11 196 22"
        "V40Z");
    art.endFill();
    art.line(kit::thin, paint.edge).moveTo(120, 21).lineTo(120, 39).moveTo(155, 21).lineTo(155, 39);
    art.moveTo(125, 25).lineTo(132, 25).noLine();
    art.fill(0xFFF0B0).roundRect(190, 18, 6, 8, 2).endFill();
    art.fill(palette::steel).roundRect(184, 35, 17, 5, 2).roundRect(-4, 35, 12, 5, 2).endFill();
    drawWheel(art, 34, 13);
    drawWheel(art, 168, 13);
}

void drawTruckFromAbove(Drawing& art) {
    const kit::Tone paint = kit::tone(truckPaint), wood = kit::tone(palette::wood);
    art.noLine().fill(palette::ink, 0.2).roundRect(4, -24, 200, 58, 6).endFill();
    art.fill(kit::tone(palette::rubber).edge);
    for (const double x : {20, 160}) art.roundRect(x, -32, 26, 64, 3);
    art.endFill();
    art.line(kit::edge, wood.edge).fill(wood.lit).rect(0, -29, 152, 58).endFill();
    art.line(kit::thin, wood.edge, 0.5);
    for (int i = 1; i < 6; ++i) art.moveTo(0, -29 + i * 58 / 6.0).lineTo(152, -29 + i * 58 / 6.0);
    art.line(kit::edge, paint.edge);
    art.fill(Gradient{.stops = {{0, paint.shine}, {0.35, paint.lit}, {1, paint.shaded}},
                      .box = {154, -28, 46, 56},
                      .turn = 90});
    art.roundRect(154, -28, 46, 56, 8).endFill();
    drawWindow(art, "M184-22Q192 0 184 22L177 18Q182 0 177-18Z");
    art.noLine().fill(0xFFF0B0).roundRect(196, -23, 5, 9, 2).roundRect(196, 14, 5, 9, 2).endFill();
}

// Seen from above, around x = 0.
void drawFootbridge(Drawing& art) {
    constexpr double half = 18;                 // px: half the deck's width
    constexpr double topY = 75, bottomY = 222;  // y of its ends
    const kit::Tone wood = kit::tone(palette::wood), steel = kit::tone(palette::steel);
    art.noLine()
        .fill(palette::ink, 0.2)
        .rect(-half + 9, topY, 2 * half, bottomY - topY + 6)
        .endFill();
    art.line(kit::edge, wood.edge).fill(mix(wood.lit, 0xFFFFFF, 0.35));
    art.rect(-half, topY, 2 * half, bottomY - topY).endFill();
    art.line(kit::thin, wood.edge, 0.5);
    for (double y = topY + 7; y < bottomY; y += 7) art.moveTo(-half, y).lineTo(half, y);
    for (const double x : {-half, half}) {
        art.line(4, steel.edge).moveTo(x, topY - 4).lineTo(x, bottomY + 4);
        art.line(2, steel.lit).moveTo(x, topY - 4).lineTo(x, bottomY + 4);
    }
    art.noLine();
}

// --- The listeners

void drawListener(Drawing& art, double soles, bool hears, Colour shirt, const kit::Looks& looks) {
    constexpr double ear = 0.918, head = 0.082;  // of a person's height: where, how large
    const double h = soles / ear, r = head * h;
    Drawing figure;
    kit::person(figure, {.height = h, .faces = kit::Faces::right, .shirt = shirt, .looks = looks});
    art.add(figure, stage::at(0, soles));
    const Colour colour = hears ? hearingColour : silentColour;
    // The band runs over the crown, the cup lies on the ear, behind the cheek.
    art.line(r * 0.34, kit::tone(colour).edge).arc(0, 0, r * 1.14, -165, -58);
    art.line(r * 0.16, colour).arc(0, 0, r * 1.14, -165, -58).noLine();
    art.line(kit::thin, kit::tone(colour).edge).fill(colour);
    art.ellipse(-r * 0.38, r * 0.12, r * 0.34, r * 0.5).endFill().noLine();
}

void drawListenerFromAbove(Drawing& art) {
    const kit::Tone shirt = kit::tone(palette::accent);
    art.noLine().fill(palette::ink, 0.18).ellipse(3, 4, 17, 8).endFill();
    art.line(kit::edge, shirt.edge).fill(shirt.lit).ellipse(0, 1, 17, 7.5).endFill();
    art.line(kit::thin, 0xB98A62).fill(palette::skin).circle(0, -7, 2.2).endFill();  // the nose
    art.line(kit::thin, palette::ink).fill(0x4A3527).circle(0, 0, 7.5).endFill();
    art.line(2.5, kit::tone(hearingColour).edge).moveTo(-8, 0).lineTo(8, 0).noLine();
    kit::ball(art, -8.5, 0, 3.2, hearingColour);
    kit::ball(art, 8.5, 0, 3.2, hearingColour);
}

// --- The tape player

namespace {
constexpr double civka1 = 25, civka2 = 12;  // px across: the tape on reel 1 and 2 at first
}

TapePlayer::TapePlayer(Item& parent, const char* name, double x)
    : item(parent.add(name)),
      MCcivka1(item.add("MCcivka1")),
      MCkolo1(item.add("MCkolo1")),
      MCcivka2(item.add("MCcivka2")),
      MCkolo2(item.add("MCkolo2")) {
    constexpr double aside = 31, reelY = -4;  // px from the membrane to the reels' axles
    item.x = x;
    Drawing& art = item.art;
    kit::plate(art, {-48, -26, 96, 52}, 7, 0x4C5C6E);
    art.line(kit::edge, 0x7A4A2C).moveTo(-aside - 11, reelY + 5).lineTo(-24, 20).lineTo(24, 20);
    art.lineTo(aside + 11, reelY + 5).noLine();
    const kit::Tone rubber = kit::tone(palette::rubber);
    art.line(2, palette::steel).fill(rubber.edge).circle(0, 0, 14.5).endFill().noLine();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, rubber.edge}, {1, mix(rubber.lit, 0xFFFFFF, 0.4)}},
                      .box = {-12, -12, 24, 24}});
    art.circle(0, 0, 12).endFill();
    kit::ball(art, 0, 0, 4.5, palette::steel);

    const struct {
        Item &reel, &wheel;
        double x, width;
    } reels[] = {{MCcivka1, MCkolo1, -aside, civka1}, {MCcivka2, MCkolo2, aside, civka2}};
    for (const auto& r : reels) {
        r.reel.moveTo(r.x, reelY);
        r.reel.art.fill(0x6E3F24).circle(0, 0, 10).endFill();
        r.wheel.moveTo(r.x, reelY);
        r.wheel.art.line(1.25, 0xF2F5F8).circle(0, 0, 13.5);
        r.wheel.art.rays({}, 0, 13.5, 3);
        r.wheel.art.noLine().fill(0xF2F5F8).circle(0, 0, 4).endFill();
    }
    show(0, 0);
}

void TapePlayer::show(double part, double time) const {
    const double wound = (civka1 - civka2) * part;
    MCcivka1.setSize(civka1 - wound, civka1 - wound);
    MCcivka2.setSize(civka2 + wound, civka2 + wound);
    constexpr double rychlostPasku = 100;  // degrees a second: how fast the tape turns the wheels
    const double k1 = rychlostPasku * (1 + part), k2 = 3 * rychlostPasku - k1;
    MCkolo1.rotation = -std::fmod(stage::rounded(k1 * time), 360);
    MCkolo2.rotation = -std::fmod(stage::rounded(k2 * time), 360);
}

void drawStand(Drawing& art) {
    const kit::Tone wood = kit::tone(palette::wood);
    art.line(4, wood.edge).moveTo(-30, 30).lineTo(-38, 44).moveTo(30, 30).lineTo(38, 44);
    art.line(2, wood.lit).moveTo(-30, 30).lineTo(-38, 44).moveTo(30, 30).lineTo(38, 44).noLine();
    kit::plate(art, {-54, 26, 108, 6}, 2, palette::wood);
}

// --- The sound buttons

namespace {
void drawSpeaker(Drawing& art, Colour colour) {
    art.fill(colour).path("M-15-5H-9L-1-12V12L-9 5H-15Z").endFill();
}
}  // namespace

void drawSilence(Drawing& art, Colour colour) {
    drawSpeaker(art, colour);
    art.line(2.5, colour).moveTo(5, -5).lineTo(15, 5).moveTo(15, -5).lineTo(5, 5).noLine();
}

void drawTone(Drawing& art, Colour colour) {
    art.line(2.5, colour).moveTo(-16, 0);
    for (int i = 1; i <= 32; ++i) art.lineTo(i - 16, -9 * std::sin(i * stage::pi / 8));
    art.noLine();
}

void drawMusic(Drawing& art, Colour colour) {
    art.fill(colour).ellipse(-7, 9, 4.5, 3.5).endFill();
    art.fill(colour).ellipse(8, 6, 4.5, 3.5).endFill();
    art.fill(colour).path("M-4.5 9V-9L12.5-12V6H10.5V-6L-2.5-3.7V9Z").endFill();
}

}  // namespace kv_doppler
