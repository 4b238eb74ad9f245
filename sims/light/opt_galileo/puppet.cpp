#include "sims/light/opt_galileo/puppet.h"

#include <cmath>

#include "common/art.h"

namespace opt_galileo {

using stage::Drawing;
using stage::Film;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour wood = 0xE2B27A, coat = 0xC8443C, cap = 0x2F8F6B, shoes = 0x7A4A2C;
constexpr int frames = 48;  // a movement to and fro: 2 s

// A limb that hangs from its joint at (0, 0).
void drawArm(Drawing& art) {
    const kit::Tone t = kit::tone(wood), sleeve = kit::tone(coat);
    art.line(7, sleeve.edge).moveTo(0, 0).lineTo(0, 14);
    art.line(5, coat).moveTo(0, 0).lineTo(0, 14).noLine();
    art.line(5, t.edge).moveTo(0, 19).lineTo(0, 28);
    art.line(3.4, t.lit).moveTo(0, 19).lineTo(0, 28).noLine();
    kit::ball(art, 0, 18, 3, wood);
    kit::ball(art, 0, 31, 4, wood);
}

void drawLeg(Drawing& art) {
    const kit::Tone t = kit::tone(wood);
    for (const double y : {0.0, 17.0}) {
        art.line(7, t.edge).moveTo(0, y).lineTo(0, y + 11);
        art.line(5.4, t.lit).moveTo(0, y).lineTo(0, y + 11).noLine();
    }
    kit::ball(art, 0, 14.5, 3.4, wood);
    art.line(kit::thin, kit::tone(shoes).edge).fill(shoes);
    art.path("M-4.5 36V30C-4.5 27 4 27 4.5 30L10 32.5C12 33.5 12 36 10.5 36Z").endFill().noLine();
}

void drawTrunk(Drawing& art) {
    const kit::Tone t = kit::tone(coat);
    art.line(kit::edge, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.35, t.lit}, {1, t.shaded}},
                             .box = {-12, 48, 24, 30}});
    art.path("M-9 49C-4 46 4 46 9 49L12 76C6 80 -6 80 -12 76Z").endFill().noLine();
    art.fill(0xF4D35E).circle(0, 56, 1.6).circle(0, 63, 1.6).circle(0, 70, 1.6).endFill();
}

// The head with its cap, hanging from the tip of the cap at (0, 0).
void drawHead(Drawing& art) {
    const kit::Tone cloth = kit::tone(cap);
    kit::ball(art, 0, 34, 12.5, wood);
    art.line(kit::edge, cloth.edge).fill(cloth.lit);
    art.path("M0 2C3 12 8 20 13.5 28C5 31.5 -5 31.5 -13.5 28C-8 20 -3 12 0 2Z").endFill().noLine();
    art.fill(cloth.shaded, 0.5).path("M0 2C3 12 8 20 13.5 28C10 29.5 7 30 4 30.5C4 20 2 10 0 2Z");
    art.endFill();
    art.fill(palette::ink).circle(-4, 35.5, 1.6).circle(5, 35.5, 1.6).endFill();
    art.fill(0xE58A6B, 0.7).circle(-7.5, 39.5, 2).circle(8, 39.5, 2).endFill();
    art.line(1.2, 0x8A4B32).moveTo(-3, 41).curveTo(0.5, 44, 4, 41).noLine();
    kit::ball(art, 0, 0, 3.4, 0xFFD54A);  // its bell
}

struct Part {
    const char* name;
    void (*draw)(Drawing&);
    Point joint;   // px from the tip of the cap
    double angle;  // degrees, at rest
    double swing;  // degrees to either side
    double phase;  // of the movement
};
constexpr Part leftLeg{"MCnohaL", drawLeg, {-6, 76}, 4, 13, 0};
constexpr Part rightLeg{"MCnohaR", drawLeg, {6, 76}, -4, 13, 0.5};
constexpr Part leftArm{"MCrukaL", drawArm, {-10, 52}, 60, 35, 0.25};
constexpr Part rightArm{"MCrukaR", drawArm, {10, 52}, -140, 28, 0};
constexpr Part head{"MChlava", drawHead, {0, 0}, 0, 4, 0.25};

void drawTurned(Drawing& art, const Part& part, double angle) {
    Drawing straight;
    part.draw(straight);
    art.add(straight, stage::turnedAt({}, stage::radians(angle)));
}

Film& add(stage::Item& puppet, const Part& part) {
    auto& film = puppet.add<Film>(part.name, frames, [&part](Drawing& art, int frame) {
        const double t = double(frame - 1) / frames + part.phase;
        drawTurned(art, part, part.angle + part.swing * std::sin(2 * stage::pi * t));
    });
    film.moveTo(part.joint);
    return film;
}

}  // namespace

void drawPuppet(Drawing& art) {
    const auto addPart = [&art](const Part& part) {
        Drawing turned;
        drawTurned(turned, part, part.angle);
        art.add(turned, stage::at(part.joint));
    };
    for (const Part* part : {&leftLeg, &rightLeg, &leftArm}) addPart(*part);
    drawTrunk(art);
    for (const Part* part : {&rightArm, &head}) addPart(*part);
}

Puppet::Puppet(stage::Item& MCpino)
    : MCnohaL(add(MCpino, leftLeg)),
      MCnohaR(add(MCpino, rightLeg)),
      MCrukaL(add(MCpino, leftArm)),
      trunk(MCpino.add("trunk")),
      MCrukaR(add(MCpino, rightArm)),
      MChlava(add(MCpino, head)) {
    drawTrunk(trunk.art);
    // The light that goes out from the bell.
    MCpino.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF6CF, 0.9}, {0.35, 0xFFE08A, 0.45}, {1, 0xFFE08A, 0}},
                        .box = {-12, -12, 24, 24}});
    MCpino.art.circle(0, 0, 12).endFill();
}

void Puppet::move(bool moves) {
    for (Film* part : {&MCnohaL, &MCnohaR, &MCrukaL, &MCrukaR, &MChlava})
        moves ? part->play() : part->stop();
}

}  // namespace opt_galileo
