#include "sims/light/opt_mikroskop/ant.h"

#include <algorithm>

#include "common/art.h"

namespace opt_mikroskop {

using stage::Drawing;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double lineWidth = 0.14;  // mm: thin even where the microscope is seen 18 times as large
constexpr stage::Colour shell = 0x8A3B22, edge = 0x331610;

Gradient gloss(stage::Rect box, stage::Colour colour) {
    const kit::Tone t = kit::tone(colour);
    return {.kind = Gradient::radial,
            .stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
            .box = box,
            .turn = -110,
            .focus = 0.55};
}

void drawSegment(Drawing& art, double x, double y, double rx, double ry) {
    art.line(lineWidth, edge).fill(gloss({x - rx, y - ry, 2 * rx, 2 * ry}, shell));
    art.ellipse(x, y, rx, ry).endFill().noLine();
}

void drawAbdomen(Drawing& art) {
    drawSegment(art, 1.9, -3.1, 0.6, 0.85);  // the waist
    drawSegment(art, 5, -3.2, 3, 2.05);
    for (const double x : {3.8, 5.0, 6.2}) {
        const double half = 2.05 * std::sqrt(1 - (x - 5) * (x - 5) / 9);
        art.line(lineWidth, edge, 0.7)
            .moveTo(x, -3.2 - half)
            .curveTo(x + 0.8, -3.2, x, -3.2 + half);
    }
    art.noLine();
}

void drawThorax(Drawing& art) {
    drawSegment(art, 0.6, -3.2, 1.4, 1.05);
    drawSegment(art, -0.9, -3.4, 1.35, 1.2);
}

void drawHead(Drawing& art) {
    art.line(1.6 * lineWidth, edge);
    art.polyline({{-4.4, -5}, {-5.2, -7.2}, {-7.9, -6.6}});  // feelers
    art.polyline({{-4, -5.1}, {-4.2, -7.5}, {-6.8, -7.7}});
    art.line(2.2 * lineWidth, edge)
        .moveTo(-5, -3.2)
        .curveTo(-6.4, -3, -6.2, -2.2)
        .noLine();  // jaws
    drawSegment(art, -3.8, -3.9, 1.75, 1.45);
    art.fill(0x15100E).ellipse(-4.3, -4.3, 0.42, 0.52).endFill();
    art.fill(0xFFFFFF, 0.9).circle(-4.42, -4.5, 0.14).endFill();
}

void drawSlide(Drawing& art) {
    const stage::Rect glass{-halfSlide, 0, 2 * halfSlide, slideThickness};
    art.line(lineWidth, 0x5E93B3)
        .fill(Gradient{
            .stops = {{0, 0xF2FBFF}, {0.4, 0xBFE3F3}, {1, 0x93C3DB}}, .box = glass, .turn = 90})
        .rect(glass.x, glass.y, glass.width, glass.height)
        .endFill()
        .noLine();
}

// The tip of a finger that holds the slide at (0, 0.5).
void drawFinger(Drawing& art) {
    constexpr double y = -3.2;  // of its middle
    const kit::Tone skin = kit::tone(palette::skin);
    art.line(0.2, skin.edge).fill(skin.lit);
    art.moveTo(-90, y - 62).curveTo(-30, y - 14, 0, y - 4.5);
    art.cubicTo(5.5, y - 2, 5, y + 4.5, -1, y + 4.8);
    art.curveTo(-34, y + 2, -100, y - 40).endFill();
    art.line(0.15, skin.edge).fill(0xF8DDD0);  // the nail
    art.moveTo(-9, y - 6.2).curveTo(-2, y - 4.4, 2.6, y - 1.6);
    art.curveTo(1, y - 0.2, -1.5, y - 0.6).curveTo(-7, y - 2.2, -9, y - 6.2).endFill().noLine();
}

}  // namespace

MCruka_41::MCruka_41(Item& MCsklicko, std::function<void()> whenDone) : Film(30, {}, false) {
    constexpr int laid = 18;  // the picture in which the slide lies
    constexpr int end = 30;   // and that in which the hand is gone
    draw([](Drawing& d, int picture) {
        if (picture < end) drawFinger(d);
    });
    pose([this, &MCsklicko](int picture) {
        const double remaining = std::max(0.0, 1 - (picture - 2.0) / (laid - 2));
        const double away = 88 * remaining * remaining;  // it slows down
        const double leaving = stage::smooth(picture, laid + 2, end);
        MCsklicko.visible = picture > 1;
        MCsklicko.x = -away;
        moveTo(-1 - away - 60 * leaving, -30 * leaving);
    });
    rule(end, [this, whenDone = std::move(whenDone)] {
        stop();
        whenDone();
    });
}

MCmravenec_11::MCmravenec_11(std::function<void()> whenDone)
    : Film(45, {}, false), MCruka(add<MCruka_41>("MCruka", MCsklicko, [this] { play(); })) {
    drawSlide(MCsklicko.art);
    ant.setScale(1.4);
    drawAbdomen(MCzadek.art);
    drawHead(MChlava.art);
    drawThorax(MCtelo.art);
    pose([this](int picture) { walk(picture); });
    rule(45, [this, whenDone = std::move(whenDone)] {
        stop();
        whenDone();
    });
}

// A leg from the body to the foot at `footX`, hinged at its upper end.
Item& MCmravenec_11::addLeg(const char* name, double x, double footX, bool isFar) {
    Item& leg = ant.add(name);
    const double rootY = -2.6, kneeY = -4.6 + 0.12 * std::abs(footX);
    leg.moveTo(x, rootY);
    leg.art.line(isFar ? 2.2 * lineWidth : 3 * lineWidth, isFar ? 0x6B4236 : edge);
    leg.art.polyline({{0, 0},
                      {0.55 * (footX - x), kneeY - rootY},
                      {0.85 * (footX - x), -0.5 - rootY},
                      {footX - x, -rootY}});
    leg.art.noLine();
    return leg;
}

void MCmravenec_11::walk(int picture) {
    constexpr int arrived = 39;  // the picture from which it stands
    constexpr double from = 52;  // mm: out of sight
    const double way = stage::share(picture, 2, arrived);
    ant.visible = picture > 1;
    ant.x = from * (1 - way);
    // It climbs from the stage onto the slide.
    ant.y = slideThickness * stage::share(ant.x, halfSlide, halfSlide + 6);
    // Three legs stand while three go on.
    const double step = way < 1 ? std::sin(picture * 1.3) : 0;
    for (Item* leg : {&MCnohaL1, &MCnohaR1, &MCnohaL7}) leg->rotation = 13 * step;
    for (Item* leg : {&MCnohaR, &MCnohaL4, &MCnohaR5}) leg->rotation = -13 * step;
    MCzadek.rotation = 2.5 * step;
    MChlava.rotation = way < 1 ? 0 : 3 * std::sin(picture * 1.1);  // it looks about
}

}  // namespace opt_mikroskop
