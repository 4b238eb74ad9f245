#include "sims/thermodynamics/mf_lednicka/picture.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"

namespace mf_lednicka {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Colour coldColour = 0x2F7FD6, lukewarmColour = 0xF0913C, hotColour = 0xD9402E;
constexpr double floorY = 364, shelfY = 252;              // px: what things stand on
constexpr double halfBore = 30;                           // px: the cylinder's
constexpr double crankY = cylinder.y + 11 + rod + crank;  // px

Colour colourOf(double warmth) {
    return warmth < lukewarm ? mix(coldColour, lukewarmColour, warmth / lukewarm)
                             : mix(lukewarmColour, hotColour, (warmth - lukewarm) / (1 - lukewarm));
}

// --- What is kept cool

void drawBottle(Drawing& art, double x, double bottom, double height, Colour contents) {
    const double w = height * 0.19;
    art.line(kit::thin, kit::tone(contents).edge)
        .fill(stage::Gradient{.stops = {{0, mix(contents, 0xFFFFFF, 0.5)},
                                        {0.4, contents},
                                        {1, mix(contents, palette::ink, 0.18)}},
                              .box = {x - w, bottom - height, 2 * w, height}})
        .moveTo(x - w, bottom)
        .lineTo(x - w, bottom - height * 0.6)
        .curveTo(x - w, bottom - height * 0.75, x - w * 0.45, bottom - height * 0.82)
        .lineTo(x - w * 0.45, bottom - height * 0.93)
        .lineTo(x + w * 0.45, bottom - height * 0.93)
        .lineTo(x + w * 0.45, bottom - height * 0.82)
        .curveTo(x + w, bottom - height * 0.75, x + w, bottom - height * 0.6)
        .lineTo(x + w, bottom)
        .endFill()
        .noLine();
    kit::plate(art, {x - w * 0.6, bottom - height, w * 1.2, height * 0.09}, 1.5, palette::accent);
}

void drawCheese(Drawing& art, double x, double bottom) {
    constexpr Colour yellow = 0xF6C945;
    const kit::Tone t = kit::tone(yellow);
    art.line(kit::thin, t.edge).fill(mix(yellow, 0xFFFFFF, 0.35));
    art.polygon({{x - 24, bottom - 16}, {x + 24, bottom - 30}, {x + 24, bottom - 16}}).endFill();
    art.fill(yellow).rect(x - 24, bottom - 16, 48, 16).endFill().noLine();
    art.fill(t.shaded);
    for (const Point hole : {Point{-14, -7}, {2, -10}, {13, -5}, {18, -21}})
        art.circle(x + hole.x, bottom + hole.y, hole.x == 2 ? 3.4 : 2.4);
    art.endFill();
}

void drawJar(Drawing& art, double x, double bottom, Colour jam) {
    kit::plate(art, {x - 13, bottom - 30, 26, 30}, 5, jam);
    art.fill(0xFFFFFF, 0.9).rect(x - 12.4, bottom - 20, 24.8, 11).endFill();
    kit::plate(art, {x - 12, bottom - 37, 24, 8}, 2, palette::brass);
}

void drawApple(Drawing& art, double x, double bottom, double r, Colour skin, bool hasStalk = true) {
    kit::ball(art, x, bottom - r, r, skin);
    if (!hasStalk) return;
    art.line(1.4, 0x6B4A2B)
        .moveTo(x, bottom - 2 * r + 2)
        .lineTo(x + 2, bottom - 2 * r - 4)
        .noLine();
}

void drawCarrot(Drawing& art, double x, double y) {
    art.line(2, 0x4F9A3C).moveTo(x, y).lineTo(x - 12, y - 6).moveTo(x, y).lineTo(x - 13, y + 1);
    art.line(kit::thin, 0x9A4A12).fill(0xF0842A);
    art.moveTo(x, y - 5).curveTo(x + 20, y - 4, x + 40, y + 5).curveTo(x + 16, y + 6, x, y + 5);
    art.endFill().noLine();
}

void drawFood(Drawing& art) {
    drawBottle(art, 112, shelfY, 56, 0xF4F6F8);
    drawCheese(art, 160, shelfY);
    drawJar(art, 209, shelfY, 0xC23B4E);
    drawApple(art, 245, shelfY, 12, 0xD9483B);
    drawApple(art, 271, shelfY, 11.5, 0x8DBB45);

    const double bottom = 343;
    drawBottle(art, 114, bottom, 76, 0xF3A12F);
    for (const Point p : {Point{156, 0}, {180, 0}, {204, 0}, {168, -19}, {192, -19}})
        drawApple(art, p.x, bottom + p.y - 3, 11.5, p.y == 0 ? 0xE2543F : 0xE9B93C, p.y != 0);
    drawCarrot(art, 238, bottom - 8);
    drawCarrot(art, 242, bottom - 19);
    drawCarrot(art, 236, bottom - 30);
}

void strokePipe(Drawing& art, const std::vector<Point>& points, double width, Colour c) {
    art.line(width, c).polyline(points).noLine();
}

}  // namespace

void drawHousing(Drawing& art) {
    for (const double x : {82.0, 286.0})
        kit::plate(art, {x, 354, 18, floorY - 354}, 2, palette::rubber);
    // Casing, foam, and the white inside.
    kit::plate(art, {66, 12, 250, 346}, 10, 0xDDE5EC);
    art.fill(0xF7E7B5).roundRect(71, 17, 240, 336, 7).endFill();
    art.line(kit::edge, 0x8FA1B1)
        .fill(stage::Gradient{
            .stops = {{0, 0xD4E7F6}, {1, 0xF8FBFD}}, .box = {84, 28, 218, 316}, .turn = 90})
        .roundRect(84, 28, 218, 316, 6)
        .endFill()
        .noLine();
    // The door at the front, with its seal and its handle.
    kit::plate(art, {60, 12, 15, 346}, 4, 0xEDF1F5);
    art.fill(palette::rubber).rect(75, 18, 3, 334).endFill();
    kit::plate(art, {50, 130, 9, 84}, 4, palette::steel);
    for (const double y : {136.0, 200.0}) kit::plate(art, {55, y, 7, 8}, 1, palette::steel);

    constexpr stage::Rect plate{94, 34, 206, 120};  // of the evaporator
    art.line(kit::edge, 0x0F2748)
        .fill(stage::Gradient{.stops = {{0, 0x2A568F}, {1, 0x16345F}}, .box = plate, .turn = 90})
        .roundRect(plate.x, plate.y, plate.width, plate.height, 7)
        .endFill()
        .noLine();

    drawFood(art);
    art.fill(0x9CC3DB).rect(84.5, shelfY, 217, 4).endFill();  // the glass shelf
    art.fill(0xFFFFFF, 0.8).rect(84.5, shelfY, 217, 1.2).endFill();
}

void drawPipe(Drawing& art, const Circuit& circuit) {
    const auto& pipe = circuit.pipe();
    std::vector<Point> path;
    for (const Place& place : pipe) path.push_back(place.point);
    const kit::Tone copper = kit::tone(palette::copper);

    // The condenser's wires give its heat to the air.
    art.line(1.4, 0x6A7784);
    for (double x = condenserCoil.left + 4; x < condenserCoil.right; x += 9)
        art.moveTo(x, condenserCoil.top - 9).lineTo(x, condenserCoil.bottom() + 9);
    art.noLine();
    kit::plate(art, {liquidX - 11, throttleTop, 22, throttleBottom - throttleTop}, 5,
               palette::brass);

    strokePipe(art, path, 12, copper.edge);
    strokePipe(art, path, 10.4, mix(copper.lit, copper.shine, 0.4));
    const auto filledColour = [](const Place& place) {
        return mix(0xFFFFFF, colourOf(place.warmth),
                   0.26 + 0.66 * place.liquid * (2 - place.liquid));
    };
    const auto width = [](const Place& place) { return 7.8 - 4.6 * place.narrowing; };
    // Pieces that look alike are drawn as one.
    for (std::size_t from = 0; from + 1 < pipe.size();) {
        std::size_t to = from + 1;
        while (to + 1 < pipe.size() && to - from < 60 &&
               std::abs(pipe[to].liquid - pipe[from].liquid) < 0.02 &&
               std::abs(pipe[to].warmth - pipe[from].warmth) < 0.02 &&
               std::abs(pipe[to].narrowing - pipe[from].narrowing) < 0.1)
            ++to;
        strokePipe(art, {path.begin() + from, path.begin() + to + 1}, width(pipe[from]),
                   filledColour(pipe[from]));
        from = to;
    }
}

void drawPointers(Drawing& art) {
    art.line(kit::edge, palette::ink);
    for (const auto& [from, to] : {std::pair<Point, Point>{{456, 209}, {456, 195}},
                                   {{478, 284}, {478, 246}},
                                   {{457, 33}, {457, 48}}}) {
        art.moveTo(from).lineTo(to);
    }
    art.noLine();
}

void drawHeat(Drawing& art) {
    constexpr Colour heat = 0xE8602C;
    for (const double x : {136.0, 197.0, 258.0}) kit::arrow(art, {x, 192}, {x, 158}, heat, 5);
    for (const double y : {82.0, 122.0, 162.0}) kit::arrow(art, {562, y}, {608, y}, heat, 5);
}

void drawCompressor(Drawing& art) {
    // Its motor needs current.
    kit::plate(art, {572, 286, 30, 34}, 5, 0xF4F6F8);
    art.line(3, palette::rubber)
        .moveTo(587, 303)
        .cubicTo(587, 356, 520, 352, 480, 352)
        .lineTo(412, 352)
        .noLine();
    kit::ball(art, 587, 303, 8, palette::rubber);

    const kit::Tone t = kit::tone(palette::steel);
    kit::plate(art, {cylinder.x - 50, 322, 100, floorY - 322}, 12, palette::steel);
    art.fill(0x3A4654).roundRect(cylinder.x - 42, 326, 84, floorY - 332, 9).endFill();
    kit::plate(art, {cylinder.x - halfBore - 9, cylinder.y - 12, 2 * halfBore + 18, 62}, 5,
               palette::steel);
    art.fill(0xDCE4EB).rect(cylinder.x - halfBore, cylinder.y, 2 * halfBore, 50).endFill();
    art.fill(0x3A4654).rect(cylinder.x - halfBore, cylinder.y + 44, 2 * halfBore, 12).endFill();
    art.line(kit::thin, t.edge)
        .moveTo(cylinder.x - halfBore, cylinder.y + 50)
        .lineTo(cylinder.x - halfBore, cylinder.y)
        .lineTo(cylinder.x + halfBore, cylinder.y)
        .lineTo(cylinder.x + halfBore, cylinder.y + 50)
        .noLine();
}

void drawPiston(Drawing& art) {
    const kit::Tone t = kit::tone(0xC6D0D9);
    const stage::Rect r{1 - halfBore, 0, 2 * halfBore - 2, 18};
    art.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = r})
        .roundRect(r.x, r.y, r.width, r.height, 2)
        .endFill();
    art.line(1.6, palette::rubber).moveTo(r.x, 4.5).lineTo(r.right(), 4.5).noLine();
}

void drawWorks(Drawing& art, const Compressor& pump) {
    const double crown = crownY(pump);
    const Colour gas = colourOf(pump.compression());
    art.fill(gas, 0.3 + 0.3 * pump.compression())
        .rect(cylinder.x - halfBore + 0.5, cylinder.y + 0.5, 2 * halfBore - 1, crown - cylinder.y)
        .endFill();

    const double angle = 2 * stage::pi * pump.stroke;
    const Point pin{cylinder.x + crank * std::sin(angle), crankY - crank * std::cos(angle)};
    const kit::Tone t = kit::tone(palette::steel);
    art.line(15, t.edge).moveTo(cylinder.x, crankY).lineTo(pin);
    art.line(13, t.shaded).moveTo(cylinder.x, crankY).lineTo(pin);
    art.line(8, t.edge).moveTo(pin).lineTo(cylinder.x, crown + 9);
    art.line(6, t.lit).moveTo(pin).lineTo(cylinder.x, crown + 9).noLine();
    kit::ball(art, pin.x, pin.y, 4, palette::brass);
    kit::ball(art, cylinder.x, crankY, 4, palette::steel);

    // The inlet valve opens into the cylinder, the outlet valve out of it.
    const auto drawValve = [&](Point point, double opened) {
        art.line({.width = 3.4, .colour = t.edge, .cap = stage::Cap::flat});
        art.moveTo(point.x - 8, cylinder.y + opened)
            .lineTo(point.x + 8, cylinder.y + opened)
            .noLine();
    };
    drawValve(inletValve, pump.drawsIn() ? std::min(pump.piston(), 6.0) : 0);
    drawValve(outletValve, pump.pressesOut() ? -5 : 0);
}

void drawRefrigerant(Drawing& art, const Circuit& circuit, const Compressor& pump) {
    art.noLine();
    for (int i = 0; i < circuit.portionCount(); ++i) {
        const Place place = circuit.portion(i, pump);
        const Colour gas = mix(colourOf(place.warmth), palette::ink, 0.12);
        const double drop = std::clamp(6 * (place.liquid - 0.4), 0.0, 1.0);
        art.fill(mix(gas, 0xFFFFFF, drop))
            .circle(place.point, 2.7 - 1.5 * place.narrowing)
            .endFill();
    }
}

}  // namespace mf_lednicka
