#include "sims/mechanics/mech_kartezian/things.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/vessel.h"

namespace mech_kartezian {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr Colour waterColour = 0x7CC3EC, surfaceColour = 0x3F95CC, shellColour = 0x7FA9C4,
                 rubber = 0xD64541;

constexpr double gripHeight = 112;  // px above the bottle's foot: where hands dent it

// Half the bottle's width at a height above its foot; `squeeze` is how far it is dented, 0 to 1.
double halfWidth(double h, double squeeze) {
    constexpr double shoulders = 196, neck = 254;  // where it narrows, and where the neck begins
    if (h >= neck) return halfNeck;
    if (h > shoulders)
        return halfBottle + (halfNeck - halfBottle) * stage::smooth(h, shoulders, neck);
    const double dent = std::exp(-(h - gripHeight) * (h - gripHeight) / 900);
    return halfBottle - (h < 8 ? 8 - h : 0) - 15 * squeeze * dent;
}

void addOutline(Drawing& art, double to, double squeeze) {
    const int steps = int(to / 4) + 1;
    for (int i = 0; i <= steps; ++i)
        art.lineTo(-halfWidth(to * i / steps, squeeze), -to * i / steps);
    for (int i = steps; i >= 0; --i)
        art.lineTo(halfWidth(to * i / steps, squeeze), -to * i / steps);
}

void drawWater(Drawing& art, double level, double squeeze) {
    if (level < 2) return;
    art.fill(waterColour, 0.6).moveTo(-halfWidth(0, squeeze), 0);
    addOutline(art, level, squeeze);
    art.endFill();
    const double w = halfWidth(level, squeeze);
    art.line(1.5, surfaceColour).moveTo(-w, -level).lineTo(w, -level).noLine();
}

void drawShell(Drawing& art, double squeeze) {
    art.line(2, shellColour).moveTo(-halfWidth(0, squeeze), 0);
    addOutline(art, -mouthY, squeeze);
    art.lineTo(-halfWidth(0, squeeze), 0).noLine();
    art.fill(0xFFFFFF, 0.6).roundRect(-halfBottle + 13, -180, 7, 130, 3).endFill();
    for (const double h : {60.0, 68.0, 160.0, 168.0}) {
        const double w = halfWidth(h, squeeze) - 2;
        art.line(1, shellColour, 0.45).moveTo(-w, -h).curveTo(0, -h + 7, w, -h).noLine();
    }
    kit::plate(art, {-halfNeck - 5, -262, 2 * halfNeck + 10, 5}, 2, palette::card);
}

// The hand that presses the bottle from one side, its arm going on past the screen's edge.
void drawPressingHand(Drawing& art, double side, double squeeze) {
    const kit::Tone skin = kit::tone(palette::skin);
    Drawing hand;  // the right one; the bottle's side is at x = 0, the hand's middle at y = 0
    kit::plate(hand, {66, -25, 900, 50}, 8, palette::accent);
    hand.line(kit::edge, skin.edge).fill(skin.lit);
    hand.path("M6 -27Q14 -38 34 -34L72 -20V20L34 31Q14 34 6 27Z").endFill();
    for (int i = 0; i < 4; ++i) {
        const double shorter = i == 0 || i == 3 ? 6 : 0;
        hand.fill(skin.lit).roundRect(-25 + shorter, -31 + 15 * i, 48 - shorter, 14.5, 7).endFill();
        hand.fill(0xFFFFFF, 0.55).roundRect(-23 + shorter, -28 + 15 * i, 8, 8, 3).endFill();
    }
    art.add(hand, {side, 0, 0, 1, side * halfWidth(gripHeight, squeeze), -gripHeight});
}

}  // namespace

void drawDropper(Drawing& art, double water, double squeeze) {
    constexpr double tip = 14, glass = 58;  // px: the tip, and where the bulb begins
    const auto drawTube = [&art](double to) {
        art.moveTo(-2, 0).lineTo(-7, -tip).lineTo(-7, -to).lineTo(7, -to).lineTo(7, -tip);
        art.lineTo(2, 0).lineTo(-2, 0);
    };
    art.fill(0xFFFFFF, 0.92);  // the air in it
    drawTube(glass);
    art.endFill();
    if (water > 0) {
        art.fill(0x3E9AD6);
        drawTube(std::max(tip, glass * water));
        art.endFill();
    }
    art.line(1.5, 0x4F6B80);
    drawTube(glass);
    art.noLine();
    const kit::Tone t = kit::tone(rubber);
    const double w = 11 - 5 * squeeze;
    art.line(kit::edge, t.edge).fill(t.lit);
    art.moveTo(-8, -glass + 4).curveTo(-w - 4, -glass - 14, -w, -glass - 24);
    art.curveTo(0, -dropperHeight - 4, w, -glass - 24).curveTo(w + 4, -glass - 14, 8, -glass + 4);
    art.endFill().noLine();
}

void drawCap(Drawing& art, double turn) {
    kit::plate(art, {-19, -22, 38, 22}, 4, 0x2F74C9);
    art.line(1.5, 0x1D4E8C);
    for (int i = 0; i < 8; ++i) {
        const double angle = stage::radians(turn + 45 * i);
        if (std::sin(angle) > 0)
            art.moveTo(18 * std::cos(angle), -3).lineTo(18 * std::cos(angle), -17);
    }
    art.noLine();
}

// --- The bottle

Bottle::Bottle()
    : Film(squeezed, {}, false), MCkapatko(add<Film>("MCkapatko", sunk, Film::Draw{}, false)) {
    draw([](Drawing& art, int state) {
        const double squeeze = stage::share(state, capped, squeezed);
        const double level =
            state <= filled
                ? waterBefore + (waterAfter - waterBefore) * (state - 1) / (filled - 1.0)
                : waterAfter + 22 * squeeze;  // the air under the cap gets smaller
        kit::shadow(art, {}, 2 * halfWidth(0, squeeze));
        art.fill(palette::glass, 0.25).moveTo(-halfWidth(0, squeeze), 0);
        addOutline(art, -mouthY, squeeze);
        art.endFill();
        drawWater(art, level, squeeze);
    });
    pose([this](int state) {
        const bool isCapped = state >= capped;
        const double squeeze = stage::share(state, capped, squeezed);
        MCkapatko.visible = isCapped;
        MCkapatko.goTo(floats + state - capped);
        front.art.clear();
        drawShell(front.art, squeeze);
        if (!isCapped) return;
        Drawing cap;
        drawCap(cap, 0);
        front.art.add(cap, stage::at(0, mouthY + capOverlap));
        for (const double side : {-1.0, 1.0}) drawPressingHand(front.art, side, squeeze);
    });

    // Under pressure the diver's air shrinks, and the diver sinks to the bottom.
    MCkapatko.draw([](Drawing& art, int state) {
        const double squeeze = stage::share(state, floats, sunk);
        drawDropper(art, floatingWater + 0.5 * squeeze);
    });
    MCkapatko.pose(
        [this](int state) { MCkapatko.y = floatingY * (1 - stage::smooth(state, floats, sunk)); });
}

// --- The measuring cylinder

MeasuringCylinder::MeasuringCylinder() : MCmaska(add("MCmaska")) {
    water.art.fill(waterColour).roundRect(-innerWidth, 0, innerWidth, innerHeight, 4).endFill();
    MCmaska.art.fill(0).rect(-400, 0, 800, 400).endFill();
    water.setMask(&MCmaska);
    Item& glass = add("glass");
    Drawing& art = glass.art;
    kit::glassWall(
        art, {{-innerWidth, 0}, {-innerWidth, innerHeight}, {0, innerHeight}, {0, 5}, {7, -3}},
        3.5);
    kit::plate(art, {-innerWidth - 14, innerHeight, innerWidth + 28, 9}, 3, palette::glass);
    art.line(1.2, 0x3F5A70);
    for (int i = 1; i <= 15; ++i)  // up to the water
        art.moveTo(-2, innerHeight - 10 * i).lineTo(i % 5 ? -12 : -22, innerHeight - 10 * i);
    art.noLine();
}

// --- The hand

Hand::Hand() : Film(full, {}, false) {
    const kit::Tone skin = kit::tone(palette::skin);
    for (int i = 0; i < 3; ++i) {
        Item& finger = add(std::array{"MCprostrednicek", "MCprstenicek", "MCmalicek"}[i]);
        finger.art.line(kit::edge, skin.edge)
            .fill(skin.lit)
            .roundRect(0, -5, 40, 10, 5)
            .endFill()
            .noLine();
        finger.y = -13 + 10 * i;
        fingers[i] = &finger;
    }
    // Its origin is the middle of the bulb that it holds; the dropper hangs straight down.
    rotation = -38;
    dropper.rotation = -rotation;
    kit::plate(art, {62, -24, 700, 42}, 6, palette::accent);
    art.line(kit::edge, skin.edge).fill(skin.lit);
    art.path("M18 -20Q34 -28 66 -21V15Q36 20 18 14Z").endFill();
    art.fill(skin.lit).path("M30 -20Q8 -34 -8 -24Q-14 -18 -6 -14Q8 -18 24 -8Z").endFill().noLine();
    pose([this](int state) {
        dropper.art.clear();
        if (state == empty) return;
        // Let go under water, the bulb draws it in.
        const double filled = stage::share(state, filling - 1, full);
        Drawing d;
        drawDropper(d, floatingWater * filled, 0.9 * (1 - filled));
        if (state > squeezes && state < filling) {  // bubbles
            d.line(1.2, 0xFFFFFF);
            for (int i = 0; i < 4; ++i)
                d.circle(9 + 4 * (i % 2), 4.0 - (state * 5 + 11 * i) % 44, 2.0 + i % 3);
            d.noLine();
        }
        dropper.art.add(d, stage::at(0, bulbHeight));
    });
}

void Hand::press(double share) {
    for (Item* finger : fingers) finger->x = -15 + 5 * share;
}

}  // namespace mech_kartezian
