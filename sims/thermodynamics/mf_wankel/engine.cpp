#include "sims/thermodynamics/mf_wankel/engine.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/mf_wankel/model.h"

namespace mf_wankel {

using namespace kit::engine;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double halfPipe = 17;                  // px: half the pipes' width inside
constexpr double wallThickness = 36;             // px: the housing's wall
constexpr double flangePlace = pipeLength - 42;  // px: along a pipe to its flange on the housing

std::vector<Point> housingOutline(double beyond, double from = 0, double to = 360) {
    std::vector<Point> outline;
    for (double angle = from; angle <= to; angle += 3) outline.push_back(wallAt(angle, beyond));
    return outline;
}

// A channel through the left wall, open to the chambers: its outer end, its axis, half its width.
std::vector<Point> channel(double x, double y, double half) {
    std::vector<Point> outline{{x, y - half}, {x, y + half}};
    for (double angle = 45; angle <= 135; angle += 0.25) {
        const Point p = wallAt(angle, -0.7);  // over the edge's line
        if (std::abs(p.y - y) <= half) outline.push_back(p);
    }
    return outline;
}

// Cooling water in the wall.
void drawWater(Drawing& art, double from, double to) {
    const auto middle = housingOutline(wallThickness / 2, from, to);
    art.line(15, kit::tone(castIron).edge).polyline(middle);
    art.line(13, palette::water).polyline(middle);
    art.line(3, kit::tone(palette::water).shine, 0.7).polyline(middle).noLine();
}

// A flank: it bulges almost to the housing's waist, with a hollow where the gas burns.
double flank(double x) {
    // px above the line from corner to corner.
    constexpr double bulge = cornerRadius / 2 - 2 * eccentricity - 1;
    constexpr double halfWidth = cornerRadius * 0.866, depth = 17, width = 66;
    const double k = x / halfWidth;
    return cornerRadius / 2 + bulge * (1 - k * k) -
           depth * stage::smooth(std::abs(x), width, width - 16);
}

std::vector<Point> rotorOutline() {
    std::vector<Point> outline;
    for (const double turn : {60.0, 180.0, 300.0}) {
        const double a = stage::radians(turn);
        for (double x = 147; x >= -147; x -= 3) outline.push_back(stage::turned({x, flank(x)}, a));
    }
    return outline;
}

}  // namespace

void drawInside(Drawing& art) { art.fill(behindGas).polygon(housingOutline(2)).endFill(); }

void drawOpening(Drawing& art) {
    art.fill(0).rect(-400, -400, 800, 800).polygon(housingOutline(4)).endFill();
}

void drawHousing(Drawing& art) {
    const kit::Tone t = kit::tone(castIron);
    art.fill(palette::ink, 0.12).ellipse(0, 264, 150, 6).endFill();  // its shadow on the ground
    drawCasting(art, castIron, "M-84 200 L-126 262 H126 L84 200 Z");
    art.line(kit::edge, t.edge);
    art.fill(
        stage::Gradient{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {1, mix(t.lit, t.shaded, 0.7)}},
                        .box = {-190, -240, 380, 480},
                        .turn = 50});
    art.polygon(housingOutline(0)).polygon(housingOutline(wallThickness)).endFill().noLine();
    for (const double from : {144.0, 196.0, 286.0, 338.0}) drawWater(art, from, from + 40);
    // The spark plug's bore, open to the chamber.
    Drawing opening;
    opening.fill(behindGas).polygon(channel(wallAt(90).x - 13, 0, 9)).endFill();
    art.add(opening, {-1, 0, 0, 1, 0, 0});
}

void drawPipe(Drawing& art, double y) {
    const double x = wallAt(90).x - pipeLength;
    Drawing inside;
    inside.fill(behindGas).polygon(channel(x - 20, y, halfPipe)).endFill();
    art.add(inside, stage::at(-x, -y));
    for (const double wallY : {-halfPipe - 5, halfPipe}) {
        drawRound(art, aluminium, {-20, wallY, flangePlace + 20, 5}, 0, lying);
        drawRound(art, castIron, {flangePlace - 4, wallY < 0 ? wallY - 8 : wallY, 13, 13}, 2,
                  lying);
    }
}

void drawAccessories(Drawing& art) {
    const double pipeEnd = wallAt(90).x - pipeLength;  // the pipes' outer ends
    drawAt(art, drawSilencer, {pipeEnd - 36, exhaustY});
    drawAt(art, drawFilter, {pipeEnd - 28, intakeY});
    drawAt(art, drawCarburettor, {pipeEnd + 62, intakeY});
    art.line(3.5, rubber)
        .moveTo(345, 16)
        .cubicTo(420, 16, 385, -150, 420, -320)
        .lineTo(490, -660)
        .noLine();  // the lead
}

void drawRotor(Drawing& art) {
    const kit::Tone t = kit::tone(aluminium);
    const auto outline = rotorOutline();
    art.line(kit::edge, t.edge).fill(mix(t.lit, t.shine, 0.2)).polygon(outline).endFill();
    art.line(kit::thin, t.edge, 0.35);
    Drawing inner;
    inner.line(kit::thin, t.edge, 0.45).polygon(outline);
    art.add(inner, {0.93, 0, 0, 0.93, 0, 0});
    art.noLine();
    for (const double angle : {0.0, 120.0, 240.0}) {  // lightened corners with seals
        const double a = stage::radians(angle), s = std::sin(a), c = std::cos(a);
        art.fill(angle == 0 ? palette::ink : t.shaded);  // one shows how far the rotor has turned
        art.circle(-122 * s, 122 * c, 11).endFill();
        art.line(4, t.edge)
            .moveTo(-160 * s, 160 * c)
            .lineTo(-cornerRadius * s, cornerRadius * c)
            .noLine();
    }
}

void drawRing(Drawing& art) {
    const kit::Tone t = kit::tone(bronze);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.35));
    art.circle(0, 0, R + 10).polygon(gearOutline(42, R + 0.5, 0.5)).endFill().noLine();
}

void drawShaft(Drawing& art) {
    const kit::Tone t = kit::tone(palette::accent);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.25));
    art.circle(0, eccentricity, R + 6).endFill();  // the disc
    art.fill(kit::tone(steel).lit).circle(0, 0, 27).endFill();
    art.fill(t.edge).rect(-4, 15, 8, 12).endFill().noLine();  // the shaft's key
}

void drawFixedWheel(Drawing& art) {
    const kit::Tone t = kit::tone(bronze);
    art.line(kit::thin, t.edge).fill(mix(t.lit, t.shine, 0.35));
    art.polygon(gearOutline(28, r)).circle(0, 0, 36).endFill().noLine();
}

void drawHalves(Drawing& art, stage::Colour top, stage::Colour bottom, double alpha) {
    art.fill(top, alpha).rect(-190, -260, 190, 260).endFill();
    art.fill(bottom, alpha).rect(-190, 0, 190, 260).endFill();
}

void drawSector(Drawing& art, stage::Colour colour, double alpha) {
    art.fill(colour, alpha)
        .polygon({{0, 0}, {182, 105}, {110, 238}, {-110, 238}, {-182, 105}})
        .endFill();
}

}  // namespace mf_wankel
