#include "sims/electricity/elpole_vandegraaff/buttons.h"

#include <array>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour metal = 0xB7C3CE, grey = 0x6B7885;

void drawTile(Drawing& art, const stage::Rect& r, bool isChosen) {
    art.line(isChosen ? 5 : 1.5, isChosen ? palette::accent : palette::rule)
        .fill(isChosen ? palette::accentSoft : palette::card)
        .roundRect(0, 0, r.width, r.height, 14)
        .endFill()
        .noLine();
}

void drawLine(Drawing& art, Point a, Point b) { art.moveTo(a).lineTo(b); }

// Hair on a stand: all around, or leaning to one side (-1, 1).
void drawTuft(Drawing& art, double x, double length, int lean, stage::Colour colour) {
    art.line(3, palette::brass);
    drawLine(art, {x, -6}, {x, 27});
    art.line(2, grey);
    for (int i = 0; i < 14; ++i) {
        const Point p = direction(360.0 * i / 14 + 8) * length;
        if (lean == 0) {
            drawLine(art, {x, -6}, Point{x, -6} + p);
        } else {
            const double reach = lean * p.x > 0 ? 1.25 : 0.35;
            art.moveTo(x, -6).curveTo(x + p.x * 0.2, -6 + p.y * 0.7, x + p.x * reach + lean * 3,
                                      -6 + p.y * 0.8);
        }
    }
    art.noLine();
    kit::ball(art, x, -6, 5, colour);
    art.fill(colour).roundRect(x - 9, 24, 18, 8, 2).endFill();
}

void drawBrassTuft(Drawing& art) { drawTuft(art, 0, 26, 0, palette::brass); }

void drawMachine(Drawing& art) {
    art.fill(0xB9743F).roundRect(-26, 24, 52, 8, 2).endFill();
    art.fill(0xE0D3B4).rect(-16, -6, 12, 30).endFill();
    kit::ball(art, -10, -14, 16, metal);
    art.line(2.5, palette::brass);
    drawLine(art, {20, 24}, {25, 2});
    art.line(3, 0xC728D8).polyline({{5, -8}, {11, -8}, {13, -2}, {20, -2}}).noLine();
    kit::ball(art, 25, 0, 6, palette::brass);
}

void drawGrids(Drawing& art) {
    for (const int s : {-1, 1}) {
        const stage::Colour colour = s < 0 ? positiveColour : negativeColour;
        art.line(4, colour);
        drawLine(art, {32.0 * s, -28}, {32.0 * s, 30});
        art.line(2.5, grey);
        for (int i = 0; i < 4; ++i) {
            art.moveTo(31.0 * s, -24 + 13 * i)
                .curveTo(18.0 * s, -24 + 13 * i, 5.0 * s, -19 + 13 * i);
        }
    }
    art.noLine();
}

void drawFence(Drawing& art) {
    art.line(1.5, metal);
    for (int i = -3; i <= 3; ++i) drawLine(art, {8.0 * i, -14}, {8.0 * i, 26});
    art.line(3, palette::brass).ellipse(0, -14, 25, 5).ellipse(0, 26, 25, 5);
    art.line(4, grey);
    for (const int s : {-1, 1}) {
        drawLine(art, {26.0 * s, -14}, {40.0 * s, -17});  // outside they stand out
        drawLine(art, {9.0 * s, -10}, {9.0 * s, 6});      // inside they hang
    }
    art.noLine();
}

void drawWindWheel(Drawing& art) {
    art.line(3, grey);
    drawLine(art, {0, -6}, {0, 28});
    art.line(4, 0xB98522);
    for (int i = 0; i < 4; ++i) {
        const Point a = direction(90 * i + 20) * 27, b = direction(90 * i - 8) * 30;
        art.moveTo(0, -3).lineTo(a.x, a.y - 3).lineTo(b.x, b.y - 3);
    }
    art.noLine();
    kit::ball(art, 0, -3, 5, palette::brass);
}

void drawChargedBall(Drawing& art) {
    art.line(3, palette::brass);
    drawLine(art, {-14, 10}, {-14, 30});
    kit::ball(art, -14, -2, 19, metal);
    art.line(2, grey);
    drawLine(art, {30, -30}, {17, -1});
    art.noLine();
    kit::ball(art, 15, 3, 9, 0xF3EFE4);
}

void drawBell(Drawing& art) {
    art.line(1.5, 0x8A651B).fill(palette::brass);
    art.path("M-24 16 C-16 6 -20 -20 -6 -20 C8 -20 4 6 12 16 Z").endFill();
    art.line(2, grey);
    drawLine(art, {32, -28}, {20, 12});
    art.noLine();
    kit::ball(art, 19, 15, 7, metal);
}

}  // namespace

stage::Film& addChoice(stage::Item& scene, const std::string& name, const stage::Rect& r,
                       std::function<void(Drawing&)> picture) {
    const auto draw = [r, picture](Drawing& art, int look) {
        drawTile(art, r, look == 2);
        Drawing small;
        picture(small);
        art.add(small, stage::at(r.width / 2, r.height / 2));
    };
    auto& film = scene.add<stage::Film>(name, 2, draw, false);
    film.moveTo(r.x, r.y);
    film.handCursor = true;
    return film;
}

void setChosen(stage::Film& choice, bool isChosen) {
    choice.goTo(isChosen ? 2 : 1);
    choice.enabled = choice.handCursor = !isChosen;
}

stage::Film& addChargesButton(stage::Item& scene, const std::string& name, const stage::Rect& r) {
    const auto draw = [r](Drawing& art, int look) {
        drawTile(art, r, look > 1);
        const Point middle{r.width / 2, r.height / 2};
        if (look > 1) {
            drawCharge(art, middle - Point{13, 0}, 24, look == 3);
            drawCharge(art, middle + Point{24, 10}, 14, look == 2);
            return;
        }
        for (const auto& [x, y, radius] : {std::array{-13.0, 0.0, 24.0}, {24.0, 10.0, 14.0}}) {
            art.line(2.5, grey)
                .fill(palette::shade)
                .circle(middle.x + x, middle.y + y, radius)
                .endFill();
            kit::sign(art, middle + Point{x, y}, radius / 2, radius > 20,
                      {.width = 4, .colour = grey});
        }
    };
    auto& film = scene.add<stage::Film>(name, 3, draw, false);
    film.moveTo(r.x, r.y);
    film.handCursor = true;
    return film;
}

void drawExperiment(Drawing& art, int experiment) {
    constexpr void (*pictures[])(Drawing&) = {drawMachine,   drawBrassTuft,   drawGrids, drawFence,
                                              drawWindWheel, drawChargedBall, drawBell};
    pictures[experiment](art);
}

void drawTufts(Drawing& art, const Hairdo& hairdo) {
    const auto [leftIsRed, rightIsRed] = hairdo.wiring;
    const stage::Colour left = leftIsRed ? positiveColour : negativeColour;
    const stage::Colour right = rightIsRed ? positiveColour : negativeColour;
    if (!hairdo.hasTwoTufts) return drawTuft(art, 0, 28, 0, left);
    const int k = left == right ? -1 : 1;  // apart, or towards each other
    drawTuft(art, -23, 17, k, left);
    drawTuft(art, 23, 17, -k, right);
}

void drawLightBall(Drawing& art, bool pingPong) {
    art.line(2.5, grey);
    drawLine(art, {0, -40}, {0, -10});
    art.noLine();
    kit::ball(art, 0, 6, 25, pingPong ? 0xF3EFE4 : 0x4B5560);
}

}  // namespace elpole_vandegraaff
