#include "sims/thermodynamics/mf_joule/apparatus.h"

#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mf_joule {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double fromAbove = 0.2;  // how much of a thing's depth is seen as height
constexpr Colour cord = 0x8F7448, lightCord = 0xE6D3A8;

}  // namespace

void drawPier(Drawing& art) {
    constexpr double half = 112, height = 22, brick = 56, top = 312;  // px
    constexpr int courses = 40;  // down to the edge of any screen
    const double x = spindle.x;
    art.fill(stage::Gradient{.stops = {{0, 0xD9C4AF}, {0.6, 0xC6AD95}, {1, 0xAD937B}},
                             .box = {x - half, top, 2 * half, height}});
    art.rect(x - half, top, 2 * half, courses * height).endFill();
    art.line(kit::edge, 0x8F7762, 0.55);
    for (int i = 0; i < courses; ++i) {
        const double y = top + i * height;
        art.moveTo(x - half, y).lineTo(x + half, y);
        for (double joint = x - half + (i % 2 ? brick / 2 : brick); joint < x + half;
             joint += brick)
            art.moveTo(joint, y).lineTo(joint, y + height);
    }
    art.line(kit::edge, 0x8F7762);
    for (const double edge : {x - half, x + half})
        art.moveTo(edge, top).lineTo(edge, top + courses * height);
    art.noLine();
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {x + 82 * s - 2.5, -courses * height, 5, courses * height + 62}, 0,
                   palette::steel);
}

void drawBeam(Drawing& art) {
    const double x = spindle.x;
    kit::plate(art, {x - 124, 304, 248, 10}, 2, palette::wood);
    kit::plate(art, {pulleys[0].x - 16, 60, pulleys[1].x - pulleys[0].x + 32, 16}, 3,
               palette::wood);
    art.line(kit::thin, kit::tone(palette::wood).edge, 0.35);
    for (const double y : {65.0, 70.5})
        art.moveTo(pulleys[0].x - 8, y).lineTo(pulleys[1].x + 8, y + 1).noLine();
    for (const double aside : {-100.0, 100.0}) kit::ball(art, x + aside, 68, 4, palette::steel);
}

void drawHangers(Drawing& art) {
    for (const Point p : pulleys) {
        kit::plate(art, {p.x - 5, 58, 10, p.y - 58 + 7}, 5, palette::steel);
        kit::ball(art, p.x, p.y, 4.5, palette::brass);
        kit::ball(art, p.x, 68, 2.5, palette::brass);
    }
}

void drawSpindle(Drawing& art) {
    const auto drawRod = [&](double r, double from, double to, Colour colour) {
        const kit::Tone t = kit::tone(colour);
        art.line(kit::thin, t.edge)
            .fill(stage::Gradient{
                .stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
                .box = {-r, from, 2 * r, to - from}})
            .rect(-r, from, 2 * r, to - from)
            .endFill()
            .noLine();
    };
    drawRod(3, 42, 290, palette::steel);
    drawRod(9, 56, 80, palette::brass);  // the bearing in the beam
    drawRod(drumRadius, 97, 133, palette::wood);
    for (const double y : {92.0, 132.0}) drawRod(drumRadius + 5, y, y + 5, palette::wood);
}

void drawWeight(Drawing& art) {
    kit::weight(art, 0, 0, 44, 0x7C8A99);
    const stage::TextFormat format{.size = 15, .colour = palette::card, .bold = true};
    const double width = stage::measure("3 kg", format).width;
    art.add(stage::outlines("3 kg", format), stage::at(-width / 2, 34));
}

void drawWeightBelow(Drawing& art) {
    kit::card(art, {-20, 0, 40, 66}, 8);
    kit::weight(art, 0, 5, 22, 0x7C8A99);
}

void drawCordOnPulley(Drawing& art, int pulley) {
    constexpr double r = pulleyRadius + 0.5;
    const double from = pulley == 0 ? 180 : 250, to = pulley == 0 ? 281 : 360;  // degrees
    const double a = stage::radians(from);
    art.line(1).moveTo(stage::polar(r, a)).arc(0, 0, r, from, to).noLine();
}

void drawCrank(Drawing& art, int frame) {
    constexpr double arm = 34;
    const double phase = phaseOf(frame);
    const Point end{arm * std::sin(phase), arm * std::cos(phase) * fromAbove};
    const kit::Tone t = kit::tone(palette::steel);
    const auto drawHandle = [&] {  // the handle stands on the arm's end
        art.line(kit::thin, kit::tone(palette::wood).edge).fill(palette::wood);
        art.roundRect(end.x - 4, end.y - 22, 8, 21, 3.5).endFill().noLine();
    };
    const bool behind = end.y < 0;
    if (behind) drawHandle();
    art.line(7, t.edge).moveTo(0, 0).lineTo(end);
    art.line(4.5, t.lit).moveTo(0, 0).lineTo(end).noLine();
    kit::ball(art, 0, 0, 5, palette::brass);
    if (!behind) drawHandle();
}

void drawPaddle(Drawing& art, int frame) {
    constexpr double length = 53, height = 22;
    const double phase = phaseOf(frame);
    const Point end{length * std::sin(phase), length * std::cos(phase) * fromAbove};
    // The more it faces the viewer, the lighter it is.
    const Colour metal = stage::mix(0xA34A14, 0xFFA763, 0.25 + 0.75 * std::abs(std::sin(phase)));
    art.line(kit::edge, kit::tone(palette::copper).edge).fill(metal);
    art.polygon({{0, 0}, end, end + Point{0, height}, {0, height}}).endFill().noLine();
}

void drawTurn(Drawing& art, int frame, int index) {
    art.fill(cord).rect(-drumRadius, -0.5, 2 * drumRadius, 1.05).endFill().fill(lightCord);
    for (int i = 0; i < 6; ++i) {  // the twist of the cord, which shows that it turns
        const double phase = phaseOf(frame) + stage::radians(60 * i + 9 * index);
        const double width = 8 * std::cos(phase);
        if (width > 0.5) art.rect(drumRadius * std::sin(phase) - width / 2, -0.5, width, 1.05);
    }
    art.endFill();
}

void drawThermometer(Drawing& art) {
    constexpr double half = 7.5, height = columnHeight(15.5) + 12;  // px
    art.line(kit::edge, 0x5E8AA6).fill(palette::card);
    art.roundRect(-half, -height, 2 * half, height + 2, half).endFill();
    for (int i = 0; i <= 10; ++i) {
        const double y = -columnHeight(14.5 + i / 10.0);
        art.line(i % 5 ? kit::thin : kit::edge, palette::ink);
        art.moveTo(half, y).lineTo(i % 5 ? 4 : 2.8, y);
    }
    art.noLine();
    const stage::TextFormat numberFormat{.size = 11, .colour = palette::ink, .bold = true};
    for (const double t : {14.5, 15.0, 15.5}) {
        const std::string number = stage::text(t);
        art.add(stage::outlines(number, numberFormat),
                stage::at(half + 2.5,
                          -columnHeight(t) - stage::measure(number, numberFormat).height / 2));
    }
    kit::ball(art, 0, 0, 9, 0xD8322B);
}

void drawColumn(Drawing& art) { art.fill(0xD8322B).rect(-2.3, -10, 4.6, 10).endFill(); }

}  // namespace mf_joule
