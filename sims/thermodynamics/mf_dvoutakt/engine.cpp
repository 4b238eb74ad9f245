#include "sims/thermodynamics/mf_dvoutakt/engine.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "stage/numbers.h"

namespace mf_dvoutakt {

using namespace kit::engine;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double halfPipe = 16;  // px: half the pipes' width inside

// All that the gas reaches: from the cylinder's roof to the right over the exhaust's port, round
// the crankcase, past the intake and up the transfer channel.
constexpr const char* cavity =
    "M-54 -238 H54 V-162 H112 V-130 H54 V-64.3 A84 84 0 1 1 -83.9 -4 H-112 V-36 H-75.9"
    "A84 84 0 0 1 -72 -43.3 L-86 -58 V-136 Q-86 -152 -70 -152 H-54 Z";
// The metal around it: head with the channel's wall; crankcase; what parts cylinder and channel.
constexpr const char* metal[] = {
    "M54 -162 H104 V-174 H66 V-272 Q66 -290 48 -290 H-48 Q-66 -290 -66 -272 V-174 H-84"
    "Q-94 -174 -94 -164 V-46 H-108 V-36 H-75.9 A84 84 0 0 1 -72 -43.3 L-86 -58 V-136"
    "Q-86 -152 -70 -152 H-54 V-238 H54 Z",
    "M54 -130 H104 V-118 H94 V0 A94 94 0 0 1 -93.7 8 H-108 V-4 H-83.9 A84 84 0 1 0 54 -64.3 Z",
    "M-54 -66 V-130 Q-64 -130 -64 -120 V-74 Z"};

// A pipe seen from inside: its wall's outline, the wall, its inner edge, the gas.
void drawPipe(Drawing& art, const std::string& path) {
    const kit::Tone t = kit::tone(aluminium);
    const struct {
        double width;
        stage::Colour colour;
    } layers[] = {{2 * halfPipe + 12, t.edge},
                  {2 * halfPipe + 9.5, t.lit},
                  {2 * halfPipe + 1.5, t.edge},
                  {2 * halfPipe, behindGas}};
    for (const auto& layer : layers)
        art.line({.width = layer.width, .colour = layer.colour, .cap = stage::Cap::flat})
            .path(path);
    art.noLine();
}

// Ribs that the passing air cools.
void drawRibs(Drawing& art) {
    for (double y = -284; y < -176; y += 13) {
        const double half = y < -280 ? 86 : 98;
        drawRound(art, aluminium, {-half, y, 2 * half, 6}, 3, lying);
    }
}

}  // namespace

void drawBack(Drawing& art, const Pipes& pipes) {
    art.fill(palette::ink, 0.12).ellipse(0, 98, 128, 6).endFill();  // its shadow on the ground
    drawCasting(art, castIron, "M-58 66 L-92 97 H92 L58 66 Z");     // its foot
    drawPipe(art, "M" + stage::text(pipes.right) + " -50 V-116 q0 -30 -30 -30 H100");
    drawPipe(art, "M-" + stage::text(pipes.left) + " -20 H-100");
    drawRibs(art);
    art.fill(behindGas).path(cavity).endFill();
}

void drawCavities(Drawing& art) {
    art.fill(behindGas).path("M-54 -238 H54 V-64.3 A84 84 0 1 1 -54 -64.3 Z").endFill();
}

void drawBlock(Drawing& art, const Pipes& pipes) {
    for (const char* shape : metal) drawCasting(art, castIron, shape);
    for (const double y : {exhaustY - 34, exhaustY + 16})
        drawRound(art, castIron, {101, y, 9, 18}, 2, lying);
    for (const double y : {intakeY - 34, intakeY + 16})
        drawRound(art, castIron, {-113, y, 9, 18}, 2, lying);
    drawAt(art, drawFilter, {-pipes.left, intakeY});
    drawAt(art, drawCarburettor, {74 - pipes.left, intakeY});
    const double x = pipes.right;
    drawRound(art, aluminium, {x - 6, 30, 12, 24}, 2);
    drawRound(art, aluminium, {x - 36, -70, 72, 104}, 24);  // the silencer and its outlet
    art.line(kit::thin, kit::tone(aluminium).edge, 0.6);
    for (const double y : {-44.0, 8.0}) art.moveTo(x - 35, y).lineTo(x + 35, y);
    art.noLine();
}

void drawShadow(Drawing& art) {
    const stage::Rect r{-halfBore, 0, 2 * halfBore, 26};
    art.fill(stage::Gradient{.stops = {{0, 0, 0.5}, {1, 0, 0}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

Flap::Flap() : Film(closed, {}, false) {
    constexpr double widest = 58;  // degrees
    label(2, "open");
    label(opened + 1, "close");
    rule(opened, [this] { stop(); });
    rule(closed, [this] { stop(); });

    Item& tongue = add("tongue");
    tongue.art.line(3.2, kit::tone(steel).edge).moveTo(0, 0).lineTo(0, 31);
    tongue.art.line(1.8, steel).moveTo(0, 0).lineTo(0, 31).noLine();
    kit::ball(tongue.art, 0, 0, 3.5, palette::steel);
    pose([&tongue](int frame) {
        const int progress = frame <= opened ? frame - 1 : closed - frame;
        tongue.rotation = -widest * progress / (opened - 1);
    });
}

void Flap::setOpen(bool isOpen) {
    const bool wasOpen = 1 < frame() && frame() <= opened;
    if (isOpen != wasOpen) goPlay(isOpen ? "open" : "close");
}

}  // namespace mf_dvoutakt
