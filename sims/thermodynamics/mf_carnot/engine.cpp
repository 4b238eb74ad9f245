#include "sims/thermodynamics/mf_carnot/engine.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"

namespace mf_carnot {

using stage::Drawing;
namespace engine = kit::engine;
namespace palette = stage::palette;

Crank crankAt(double angle) {
    const double height = crank * std::sin(angle);
    return {crank * std::cos(angle) + std::sqrt(rod * rod - height * height),
            stage::degrees(std::asin(height / rod))};
}

namespace {

constexpr double wall = 6;       // px: the cylinder's wall
constexpr double openEnd = 527;  // x of its open end
constexpr double bedY = 335;     // y of the bed that carries the engine

// Legs under something that stands at the height of the cylinder. Their shadow ends above the
// speed's card.
void drawLegs(Drawing& art, double left, double right, double from) {
    kit::shadow(art, {(left + right) / 2, benchY - flywheel.y}, 28, 6);
    for (const double x : {left, right})
        kit::plate(art, {x - 1.5, from, 3, benchY - flywheel.y - from}, 0.5, palette::rubber);
}

}  // namespace

void drawStand(Drawing& art) {
    // The bearing.
    engine::drawCasting(art, engine::castIron,
                        "M564 336 L571 290 A7.5 7.5 0 0 1 585 290 L592 336 Z");
    for (const double x : {closedEnd + 8, openEnd - 16.0})
        engine::drawCasting(art, engine::castIron,
                            "M" + std::to_string(x - 4) + " 318 h8 l5 18 h-18 Z");
    kit::plate(art, {closedEnd - 4, bedY, flywheel.x + 42 - closedEnd, benchY - bedY}, 2,
               engine::castIron);
    art.fill(0x39434E)
        .rect(closedEnd, flywheel.y - halfBore, openEnd - closedEnd, 2 * halfBore)
        .endFill();
}

void drawGas(Drawing& art) {
    art.fill(0xFFFFFF).rect(0, -halfBore, leastGas + 2 * crank + 2, 2 * halfBore).endFill();
}

void drawHeatFlow(Drawing& art) {
    art.line(1.5, 0xFFA733);
    for (double x = 2.5; x < 50; x += 8) {
        art.moveTo(x, -20);
        for (double y = -20; y < 20; y += 10)
            art.curveTo(x + 3, y + 2.5, x, y + 5).curveTo(x - 3, y + 7.5, x, y + 10);
    }
    art.noLine();
}

void drawPiston(Drawing& art) {
    constexpr double half = halfBore - 0.75;
    engine::drawRound(art, engine::aluminium, {-crown, -half, crown + skirt, 2 * half}, 1.5,
                      engine::lying);
    art.line(kit::thin, kit::tone(engine::aluminium).edge).fill(0x6C7986);  // hollow, for the rod
    art.path("M22 -15 H-4 Q-12 -15 -12 -7 V7 Q-12 15 -4 15 H22 Z").endFill();
    art.line({.width = 2, .colour = engine::rubber, .cap = stage::Cap::flat});
    for (const double x : {-24.0, -20.0, -16.0}) art.moveTo(x, -half).lineTo(x, half);
    art.noLine();
}

void drawCylinder(Drawing& art) {
    const double length = openEnd - closedEnd + wall, top = flywheel.y - halfBore - wall;
    engine::fillArea(art, engine::castIron, {closedEnd - wall, top, wall, 2 * (halfBore + wall)});
    for (const double y : {top, flywheel.y + halfBore})
        kit::plate(art, {closedEnd - wall, y, length, wall}, 1, engine::castIron);
    art.line(kit::thin, kit::tone(engine::castIron).edge);
    art.moveTo(closedEnd, flywheel.y - halfBore).lineTo(closedEnd, flywheel.y + halfBore);
    art.moveTo(closedEnd - wall, top + 1)
        .lineTo(closedEnd - wall, flywheel.y + halfBore + wall - 1)
        .noLine();
}

void drawFlywheel(Drawing& art) {
    constexpr double radius = 38, rim = 9;  // px: a heavy rim keeps it turning
    const kit::Tone t = kit::tone(engine::castIron);
    for (const auto& [width, colour] : {std::pair{6.5, t.edge}, {4.5, t.lit}})
        art.line(width, colour).rays({}, 0, 30, 5, 36);
    art.line(kit::edge, t.edge).fill(stage::mix(t.lit, t.shine, 0.3));
    art.circle(0, 0, radius).circle(0, 0, radius - rim).endFill().noLine();
    engine::drawCasting(art, engine::steel, "M0 -7 L-23.5 -5.5 A5.5 5.5 0 0 0 -23.5 5.5 L0 7 Z");
    kit::ball(art, 0, 0, 4, palette::brass);
}

void drawRod(Drawing& art) {
    engine::drawCasting(
        art, engine::steel,
        "M0 -5.5 A5.5 5.5 0 0 0 0 5.5 L10 3 H90 L99.85 6.5 A6.5 6.5 0 0 0 99.85 -6.5 "
        "L90 -3 H10 Z");
    kit::ball(art, 0, 0, 3.2, palette::steel);
    kit::ball(art, rod, 0, 4, palette::brass);
}

void drawHeating(Drawing& art) {
    constexpr double width = 30, height = 18;
    drawLegs(art, -width + 3, -3, height);
    kit::plate(art, {-width + 6, 44, 18, 10}, 3, palette::blueButton);  // a spirit burner
    art.fill(stage::Gradient{.stops = {{0, 0xFF7A1A}, {0.6, 0xFFC23A}, {1, 0xFFF3B8}},
                             .box = {-22, height, 14, 26},
                             .turn = 90})
        .path("M-15 46C-24 38 -19 30 -15 17C-11 30 -6 38 -15 46Z")
        .endFill();
    art.line(kit::edge, 0x8E2A12);
    art.fill(stage::Gradient{.stops = {{0, 0xE5482A}, {1, 0xFF8A3A}},
                             .box = {-width, -height, width, 2 * height},
                             .turn = 90});
    art.roundRect(-width, -height, width, 2 * height, 2).endFill().noLine();
    kit::arrow(art, {-25, 0}, {-3, 0}, palette::card, 4);
}

void drawCooling(Drawing& art) {
    constexpr double width = 30, height = 18;
    drawLegs(art, -width + 3, -3, height);
    kit::plate(art, {-width - 2, height, width + 2, 4}, 1, palette::steel);
    art.line(kit::edge, 0x6FA9C9);
    art.fill(stage::Gradient{.stops = {{0, 0xF4FBFF}, {1, 0xA9D8F2}},
                             .box = {-width, -height, width, 2 * height},
                             .turn = 60});
    art.roundRect(-width, -height, width, 2 * height, 3).endFill();
    art.line(kit::thin, 0xFFFFFF).polyline({{-27, 12}, {-20, 7}, {-22, -2}}).noLine();
    kit::arrow(art, {-3, 0}, {-25, 0}, palette::halt, 4);
}

}  // namespace mf_carnot
