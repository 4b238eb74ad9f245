#include "sims/mechanics/mech_newton1/art.h"

#include <complex>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/person.h"
#include "stage/sound.h"

namespace mech_newton1::art {

using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

const kit::Tone paint = kit::tone(0xF0B52E), wall = kit::tone(0xEDE6D6);

struct Window {
    double x, width;
};
constexpr Window windows[] = {{-92, 86}, {8, 108}, {130, 108}, {252, 108}, {374, 96}};
constexpr double windowTop = 24, windowHeight = 112;

// Seen from her right side, on the blue seat. The belt holds her when the bus stops.
void drawDriver(Drawing& art) {
    constexpr Point neck{540, 122}, shoulder{539, 140}, elbow{549, 178}, hand{574, 166};
    constexpr Point hip{540, 206}, knee{577, 204}, ankle{576, 238};
    const kit::Tone shirt = kit::tone(0xDCE8F2), trousers = kit::tone(0x43566E);
    const auto drawLimb = [&art](std::vector<Point> joints, double thickness,
                                 const kit::Tone& cloth) {
        art.line(thickness, cloth.edge).polyline(joints);
        art.line(thickness - 2, cloth.lit).polyline(joints).noLine();
    };
    art.line(4, palette::rubber).moveTo(592, 200).lineTo(575, 172).noLine();  // the steering column
    art.fill(0x2B241E).roundRect(568, 240, 22, 10, 5).endFill();              // a shoe
    drawLimb({hip, knee, ankle}, 17, trousers);

    art.line(kit::edge, shirt.edge)
        .fill(Gradient{.stops = {{0, shirt.lit}, {1, shirt.shaded}}, .box = {524, 0, 36, 1}});
    art.path(
           "M527 140 Q529 126 540 125 Q552 127 555 144 L557 212 Q541 218 527 212 Q524 176 527 140 "
           "Z")
        .endFill()
        .noLine();
    kit::head(art, {neck.x, neck.y + 6}, 46, kit::Faces::right, kit::people[3]);

    constexpr stage::Colour belt = 0x2F3A45;
    art.line(5, belt).moveTo(528, 134).lineTo(556, 200).noLine();  // over the shoulder
    art.line(5, belt).moveTo(526, 207).lineTo(557, 203).noLine();  // over the lap
    art.fill(palette::halt).roundRect(550, 196, 9, 11, 2).endFill();

    art.line({.width = 4.5, .colour = palette::rubber}).moveTo(564, 183).lineTo(585, 158).noLine();
    drawLimb({shoulder, elbow, hand}, 12, shirt);
    kit::fist(art, hand, 13, kit::people[3]);
}

}  // namespace

void drawBackground(Drawing& art) {
    kit::cloud(art, 190, 70, 130);
    kit::cloud(art, 560, 46, 90);
    kit::cloud(art, 800, 104, 110);
    art.fill(0xBCD6EA);  // the far end of the town, which hardly moves
    for (int i = 0; i < 44; ++i) {
        const double height = 70 + 23 * (i * 7 % 6), x = -420.0 + 42 * i;
        art.rect(x, 440 - height, 34 + 9 * (i % 3), height);
    }
    art.endFill();
}

void drawStreet(Drawing& art, double width, double height) {
    constexpr double x = -kit::beyond;
    const double length = width + 2 * kit::beyond;
    constexpr double kerbY = groundY + 24, roadY = kerbY + 6;
    art.fill(0xC9CDD2).rect(x, groundY, length, kerbY - groundY).endFill();
    art.fill(0x9AA1A9).rect(x, kerbY, length, roadY - kerbY).endFill();
    art.fill(Gradient{
                 .stops = {{0, 0x5D666F}, {1, 0x747D87}}, .box = {0, roadY, width, 60}, .turn = 90})
        .rect(x, roadY, length, height - roadY + kit::beyond)
        .endFill();
}

void drawInside(Drawing& art) {
    art.fill(palette::ink, 0.28).ellipse(250, 338, 390, 14).endFill();  // its shadow on the road
    art.line(kit::edge, wall.edge)
        .fill(Gradient{
            .stops = {{0, wall.lit}, {1, wall.shaded}}, .box = {0, 0, 1, floorY}, .turn = 90});
    art.roundRect(-106, 0, 700, floorY, 14);
    for (const Window& window : windows)
        art.roundRect(window.x, windowTop, window.width, windowHeight, 8);
    art.endFill().noLine();
    for (const Window& window : windows)
        art.fill(0xCFEAF8, 0.28)
            .roundRect(window.x, windowTop, window.width, windowHeight, 8)
            .endFill();
    // The windscreen, and the driver's place
    art.line(kit::edge, wall.edge)
        .fill(0xCFEAF8, 0.55)
        .path("M504 24 L570 24 Q584 26 587 48 L592 150 L504 150 Z")
        .endFill();
    const kit::Tone seat = kit::tone(0x3E6FA8);
    art.line(kit::edge, seat.edge)
        .fill(seat.lit)
        .path(
            "M508 250 L508 176 Q508 166 516 166 Q524 166 526 176 L530 214 L560 214 Q568 214 568 "
            "222 L568 250 Z")
        .endFill()
        .noLine();
    drawDriver(art);
    // The rail that the strap hangs from.
    art.line(2.5, palette::steel).moveTo(-100, 10).lineTo(500, 10).noLine();
    art.line(kit::edge, wall.edge).fill(0x8C939B).rect(-106, floorY, 700, 12).endFill().noLine();
    // A post for the balloon
    art.line(4, palette::steel).moveTo(balloonX, floorY).lineTo(balloonX, 166).noLine();
    art.fill(palette::steel).roundRect(balloonX - 10, 160, 20, 7, 3).endFill();
}

void drawNearWall(Drawing& art) {
    const Gradient sheet{
        .stops = {{0, paint.shine}, {0.12, paint.lit}, {0.7, paint.lit}, {1, paint.shaded}},
        .box = {0, -22, 1, 318},
        .turn = 90};
    art.line(1.6, paint.edge).fill(sheet);
    art.path(
        "M-92 -22 L560 -22 Q596 -20 604 20 L616 190 Q620 214 620 240 L620 284 Q620 296 608 296 "
        "L-100 296 Q-116 296 -116 280 L-116 2 Q-116 -22 -92 -22 Z");
    for (const Window& window : windows)
        art.roundRect(window.x, windowTop, window.width, windowHeight, 10);
    art.path("M488 24 L560 24 Q576 26 580 50 L592 168 L488 168 Z");
    art.endFill().noLine();
    for (const Window& window : windows) {
        art.fill(0xFFFFFF, 0.22)
            .polygon({{window.x + 14, windowTop},
                      {window.x + 40, windowTop},
                      {window.x + 12, windowTop + windowHeight},
                      {window.x, windowTop + windowHeight},
                      {window.x, windowTop + 52}})
            .endFill();
    }
    art.fill(palette::accent).rect(-116, 176, 734, 12).endFill();
    art.fill(palette::card, 0.9).rect(-116, 192, 735, 4).endFill();
    art.line(1.2, paint.edge).moveTo(480, 14).lineTo(480, 292).noLine();
    // The headlight, the tail light.
    art.line(1.2, paint.edge).fill(0xFFF6CF).roundRect(600, 238, 18, 26, 8).endFill().noLine();
    art.fill(palette::halt).roundRect(-116, 214, 8, 34, 3).endFill();
    for (const double x : {rearWheelX, frontWheelX})
        art.fill(mix(paint.shaded, palette::ink, 0.65)).arc(x, axleY, 74, 164, 376).endFill();
}

void drawWheel(Drawing& art) {
    const kit::Tone rim = kit::tone(palette::steel);
    art.line(1.5, 0x20262D).fill(0x39424C).circle(0, 0, wheelRadius).endFill().noLine();
    art.line(3, 0x556270).circle(0, 0, 52).noLine();
    art.line(1.2, rim.edge).fill(rim.lit).circle(0, 0, 38).endFill().noLine();
    for (int i = 0; i < 6; ++i) {
        const double a = stage::radians(60 * i);
        art.fill(rim.edge).ellipse(25 * std::cos(a), 25 * std::sin(a), 6, 6).endFill();
    }
    kit::ball(art, 0, 0, 10, palette::brass);
}

void drawChair(Drawing& art) {
    const kit::Tone cloth = kit::tone(0x3C8D6E), metal = kit::tone(palette::steel);
    art.line(4, metal.edge).moveTo(8, -14).lineTo(74, -14).moveTo(41, -14).lineTo(41, -52).noLine();
    art.line(3, metal.edge).moveTo(12, -58).curveTo(2, -70, 8, -108).noLine();
    art.line(kit::edge, cloth.edge)
        .fill(Gradient{.stops = {{0, cloth.shine}, {0.4, cloth.lit}, {1, cloth.shaded}},
                       .box = {0, -66, 1, 16},
                       .turn = 90});
    art.roundRect(6, -66, 70, 15, 7).endFill();
    art.fill(Gradient{.stops = {{0, cloth.lit}, {1, cloth.shaded}}, .box = {2, 0, 14, 1}})
        .path("M3 -122 Q3 -130 10 -130 Q17 -130 17 -122 L21 -80 Q21 -74 14 -74 Q7 -74 6 -80 Z")
        .endFill()
        .noLine();
}

void drawCaster(Drawing& art) {
    art.line(3, palette::softInk).moveTo(0, -12).lineTo(0, -8).lineTo(5, -5).noLine();
    art.line(1, 0x20262D).fill(0x39424C).circle(5, -5, 5).endFill().noLine();
    art.fill(palette::steel).circle(5, -5, 1.8).endFill();
}

void drawStrap(Drawing& art, double length) {
    const kit::Tone leather = kit::tone(0x8B5E3C);
    art.line(5, leather.edge)
        .moveTo(0, 0)
        .lineTo(0, length - 30)
        .line(3, leather.lit)
        .moveTo(0, 0)
        .lineTo(0, length - 30)
        .noLine();
    art.line({.width = 6, .colour = leather.edge, .join = stage::Join::round})
        .polygon({{0, length - 30}, {13, length - 3}, {-13, length - 3}});
    art.line({.width = 3.4, .colour = leather.shine})
        .polygon({{0, length - 30}, {13, length - 3}, {-13, length - 3}})
        .noLine();
}

void drawBalloon(Drawing& art, double length) {
    art.line(1, palette::softInk).moveTo(0, 0).lineTo(0, -length + 26).noLine();
    const kit::Tone rubber = kit::tone(palette::halt);
    const Gradient shine{.kind = Gradient::radial,
                         .stops = {{0, rubber.shine}, {0.5, rubber.lit}, {1, rubber.shaded}},
                         .box = {-26, -length - 34, 52, 62},
                         .turn = -125,
                         .focus = 0.5};
    art.line(kit::edge, rubber.edge)
        .fill(shine)
        .path("M0 30 Q-26 8 -26 -8 Q-26 -32 0 -32 Q26 -32 26 -8 Q26 8 0 30 Z M0 30 L-4 36 L4 36 Z",
              0, -length)
        .endFill()
        .noLine();
}

void drawTrafficLight(Drawing& art) {
    kit::card(art, {-34, -14, 68, 136});
    art.fill(0x2D353D).roundRect(-21, 0, 42, 108, 9).endFill().noLine();
}

void drawLamp(Drawing& art, stage::Colour colour, bool isLit) {
    if (!isLit) {
        art.fill(mix(colour, 0x1B2127, 0.78)).circle(0, 0, 13).endFill();
        return;
    }
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, colour, 0.55}, {1, colour, 0}},
                      .box = {-34, -34, 68, 68}})
        .circle(0, 0, 34)
        .endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, mix(colour, 0xFFFFFF, 0.7)}, {0.7, colour}, {1, colour}},
                      .box = {-13, -13, 26, 26}})
        .circle(0, 0, 13)
        .endFill();
}

std::vector<float> engineSound() {
    constexpr double frequency = 26;  // Hz: whole numbers, so that the end joins the beginning
    std::vector<float> sound(static_cast<std::size_t>(stage::soundRate));
    for (int k = 1; k <= 40; ++k) {  // up to 1 kHz: a phone plays nothing deep
        const auto turn = std::polar(1.0, 2 * stage::pi * frequency * k / stage::soundRate);
        auto wave = std::polar(0.1 / std::sqrt(k), double(k * k));
        for (float& sample : sound) sample += float((wave *= turn).imag());
    }
    for (std::size_t i = 0; i < sound.size(); ++i)
        sound[i] *= float(1 + 0.25 * std::sin(2 * stage::pi * 13 * double(i) / stage::soundRate));
    return sound;
}

}  // namespace mech_newton1::art
