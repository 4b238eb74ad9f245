#include "sims/thermodynamics/common/engine_art.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace kit::engine {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr Colour filterPaper = 0xF2E3BE;

void fillArea(Drawing& art, Colour colour, const Rect& r, double corner) {
    art.fill(colour).roundRect(r.x, r.y, r.width, r.height, corner).endFill();
}

void drawCasting(Drawing& art, Colour metal, const std::string& shape) {
    const Tone t = tone(metal);
    const Rect box = Drawing().fill(metal).path(shape).bounds();
    art.line(edge, t.edge);
    art.fill(Gradient{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {1, mix(t.lit, t.shaded, 0.7)}},
                      .box = box,
                      .turn = 50});
    art.path(shape).endFill().noLine();
}

Gradient shineOf(Colour metal, const Rect& box, Axis axis) {
    const Tone t = tone(metal);
    return {.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
            .box = box,
            .turn = double(axis)};
}

void drawRound(Drawing& art, Colour metal, const Rect& r, double corner, Axis axis) {
    art.line(thin, tone(castIron).edge).fill(shineOf(metal, r, axis));
    art.roundRect(r.x, r.y, r.width, r.height, corner).endFill().noLine();
}

void drawAt(Drawing& art, void (*draw)(Drawing&), Point where) {
    Drawing part;
    draw(part);
    art.add(part, stage::at(where));
}

void buildParts(Point centre, const std::vector<Part>& parts) {
    for (const Part& part : parts) {
        part.draw(part.item.art);
        part.item.moveTo(centre + part.place);
    }
}

void drawFilter(Drawing& art) {
    drawRound(art, filterPaper, {-31, -42, 62, 84});
    art.line(thin, 0xB79B5E);
    for (double x = -25; x < 29; x += 6) art.moveTo(x, -40).lineTo(x, 40);
    for (const double y : {-48.0, 34.0}) drawRound(art, castIron, {-37, y, 74, 14}, 5, lying);
}

// The passing air draws petrol out of a bowl in which a float keeps the level.
void drawCarburettor(Drawing& art) {
    drawCasting(art, castIron, "M-26 -30 H26 V-17 Q12 -17 0 -10 Q-12 -17 -26 -17 Z");
    drawCasting(art, castIron, "M-26 30 V17 Q-12 17 0 10 Q12 17 26 17 V30 Z");
    const Colour outline = tone(castIron).edge;
    art.line(edge, outline);
    fillArea(art, insideCase, {-22, 30, 44, 38}, 5);
    art.noLine();
    fillArea(art, fuel, {-20.5, 44, 41, 22.5}, 3);
    art.line(thin, outline);
    fillArea(art, palette::card, {-18, 39, 13, 9}, 3);
    art.line(3.5, outline).moveTo(5, 60).lineTo(5, 8);
    art.line(1.8, fuel).moveTo(5, 60).lineTo(5, 8).noLine();
}

void drawSilencer(Drawing& art) {
    drawRound(art, aluminium, {-47, -38, 94, 76}, 28, lying);
    art.line(thin, tone(aluminium).edge, 0.6);
    for (const double x : {-21, 21}) art.moveTo(x, -37).lineTo(x, 37);
    art.noLine();
}

std::vector<Point> gearOutline(int teeth, double radius, double offset) {
    const double tipRadius = radius + 3.4, rootRadius = radius - 4.4;
    const auto point = [](double r, double turns) {
        return stage::polar(r, 2 * stage::pi * turns);
    };
    std::vector<Point> outline;
    for (double tooth = offset; tooth < teeth + offset; ++tooth) {
        outline.push_back(point(rootRadius, (tooth - 0.3) / teeth));
        outline.push_back(point(tipRadius, (tooth - 0.13) / teeth));
        outline.push_back(point(tipRadius, (tooth + 0.13) / teeth));
        outline.push_back(point(rootRadius, (tooth + 0.3) / teeth));
    }
    return outline;
}

void drawGear(Drawing& art, int teeth, double radius, double offset) {
    const Tone t = tone(bronze);
    art.line(thin, t.edge)
        .fill(mix(t.lit, t.shine, 0.35))
        .polygon(gearOutline(teeth, radius, offset));
    for (double hole = 0; hole < 5 && radius > 40; ++hole) {  // they make the large ones light
        art.circle(stage::polar(0.64 * radius, stage::radians(72 * hole)), 0.17 * radius);
    }
    art.endFill().line(thin, t.edge, 0.4).circle(0, 0, radius - 7.4).noLine();
}

void drawCrank(Drawing& art) {
    drawCasting(art, castIron,
                "M-15 46 A15 15 0 0 0 15 46 L19 4 L44 -20 A48 48 0 0 0 -44 -20 L-19 4 Z");
    ball(art, 0, 0, 11, steel);
}

void drawRod(Drawing& art) {
    drawCasting(art, steel,
                "M-12 -8 A14.5 14.5 0 1 0 12 -8 Q7 -16 6 -40 L5 -118 Q5 -126 9 -130"
                "A12 12 0 1 0 -9 -130 Q-5 -126 -5 -118 L-6 -40 Q-7 -16 -12 -8 Z");
    art.fill(tone(steel).shaded).path("M-2.6 -36 L-2 -114 H2 L2.6 -36 Z").endFill();
    ball(art, 0, 0, 8, palette::steel);
    ball(art, 0, -rod, 6.5, palette::steel);
}

void drawPiston(Drawing& art, double skirt) {
    constexpr double half = halfBore - 1;
    drawRound(art, aluminium, {-half, -crown, 2 * half, crown + skirt}, 2);
    art.line(thin, tone(aluminium).edge);
    art.fill(tone(aluminium).shaded);
    art.moveTo(-38, skirt).lineTo(-38, -2).curveTo(-38, -12, -28, -12).lineTo(28, -12);
    art.curveTo(38, -12, 38, -2).lineTo(38, skirt).endFill();
    art.line(2.2, rubber);
    for (const double ring : {5.5, 10.5, 15.5})
        art.moveTo(0.5 - half, ring - crown).lineTo(half - 0.5, ring - crown);
    art.noLine();
}

void drawPlug(Drawing& art) {
    art.line(3.5, rubber)
        .moveTo(0, -108)
        .cubicTo(0, -150, 16, -140, 16, -200)
        .noLine();  // the lead
    drawRound(art, steel, {-7, -46, 14, 35});
    art.line(thin, tone(steel).edge);
    for (double y = -42; y < -14; y += 4) art.moveTo(-7, y).lineTo(7, y - 1.5);  // the thread
    drawRound(art, steel, {-11, -60, 22, 15}, 2);
    drawRound(art, palette::card, {-5.5, -98, 11, 38}, 1);
    drawRound(art, rubber, {-6.5, -114, 13, 20}, 3);
    art.line(2, steel).path("M0 -11 V-5 M6 -11 V0 H0").noLine();  // the electrodes
}

void drawLead(Drawing& art) { art.line(3.5, rubber).moveTo(16, -199).lineTo(16, -beyond).noLine(); }

void drawFlame(Drawing& art, int frame) {
    if (frame == 1) return;
    const double age = (frame - 2) / 10.0, r = 45 + 110 * age, strength = 1 - age * age;
    Gradient fire{.kind = Gradient::radial, .box = {-r, -r, 2 * r, 2 * r}};
    fire.stops = {{0, 0xFFF6D0, strength},
                  {0.25, 0xFFBE4A, 0.95 * strength},
                  {0.6, 0xF2701E, 0.85 * strength},
                  {1, 0xC92A00, 0}};
    art.fill(fire).circle(0, 0, r).endFill();
}

void drawIgnition(Drawing& art, int frame) {
    drawFlame(art, frame);
    if (frame > 1 && frame < 5) art.fill(0xFFFFFF).star(0, -2, 8, 18, 5, 12 * frame).endFill();
}

}  // namespace kit::engine
