#include "sims/gravitation/gp_volny_pad/gp_volny_pad.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/leaning_tower.h"
#include "sims/gravitation/common/hills.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace gp_volny_pad {

using stage::Item;
using stage::random;
namespace palette = stage::palette;

namespace {

constexpr double dole = 389;        // y of the ground
constexpr double delta = 1.0 / 24;  // s that a frame takes
constexpr double g = 10;            // m/s^2
constexpr double nahoda = 97;       // %: the chance, in each frame, that a rolling ball goes on
constexpr double fallHeight = 45;   // m, from the ball's start to the ground
constexpr stage::Point waiting{285, 125};   // the ball that waits; the others fall beside it
constexpr double beside = 15, radius = 15;  // px
constexpr double stopwatchHeight = 80;      // px
constexpr double rulerX = 132;              // px: the x of the scale, left of the largest ball
constexpr double hinge = 61, trapdoorLength = 86;  // px: the trapdoor's hinge from the ball's start
constexpr double openingTime = 0.15;               // s that the trapdoor takes
constexpr double markX = 181.6, markY[] = {155, 241, 388};  // after 1, 2 and 3 s

void drawBall(stage::Drawing& art) {  // it stands on its origin
    kit::ball(art, 0, -radius, radius, 0xE2574C);
    art.line(1.5, 0xFFFFFF, 0.8).arc(0, -radius, radius * 0.62, -60, 60).noLine();
}

}  // namespace

Ckoule::Ckoule(double rollLength) : Film(16, {}, false) {
    Item& body = add("body");
    drawBall(body.art);
    label(2, "s0");
    for (int i = 2; i <= 15; ++i)
        rule(i, [this] {
            if (100 * random() > nahoda) stop();
        });
    rule(16, [this] { stop(); });
    pose([&body, rollLength](int frame) {
        const double t = std::max(frame - 1, 0) / 15.0, way = rollLength * (1 - (1 - t) * (1 - t)),
                     angle = way / radius;
        // Turned about its middle, which stays at the same height.
        body.rotation = stage::degrees(angle);
        body.moveTo(way - radius * std::sin(angle), -radius + radius * std::cos(angle));
    });
}

FreeFall::FreeFall(const Layout& given)
    : Module(given.size),
      layout(given),
      MCTimer(*this, "MCTimer", layout.stopwatch, stopwatchHeight),
      rana("rana", kit::bangSound()) {
    drawLandscape();
    drawTower();
    drawScale();
    addMarks();
    MCkoule.moveTo(waiting);
    MCkoule.child("body")->x = beside;  // it stands where it will fall
    holder.moveTo(waiting);
    kit::ringWhile(buttons.tlacitkoG, [this] { return akce; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        if (!akce) release();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        smazat();
        nastaveni();
        if (!MCkoule.visible) prepare();
    };
    nastaveni();
    prepare(1);  // a large ball first, to be seen from afar
    akceKresleni.start();
}

void FreeFall::drawLandscape() {
    kit::outdoors(*this, dole);
    kit::hills(*this, dole);
    kit::cloud(art, layout.towerX < waiting.x ? 340 : 66, 58, 70);
}

// The tower leans towards the ball that a beam holds out of its belfry.
void FreeFall::drawTower() {
    const double foot = layout.towerX + 38, side = foot < waiting.x ? 1 : -1;
    const double from = side < 0 ? waiting.x + hinge - 6 : foot,
                 to = side < 0 ? foot : waiting.x + hinge + 6;
    constexpr double beamY = 78;  // px: its upper edge
    kit::plate(art, {from, beamY, to - from, 9}, 2, palette::steel);
    side < 0 ? hangClock(beamY) : addStand();

    kit::shadow(*this, {foot, dole}, 74);
    constexpr double towerRadius = 31, towerHeight = 322;  // px
    stage::Drawing tower;
    kit::leaningTower(tower, towerRadius, towerHeight);
    art.add(tower, stage::turnedAt({foot, dole}, stage::radians(2.5 * side)));
    kit::plate(art, {foot - 36, dole - 5, 72, 7}, 1.5, palette::stone);
    // The ball stands on a trapdoor that hangs from the beam's end.
    kit::plate(holder.art, {hinge - 3, -45, 6, 50}, 1.5, palette::steel);
    kit::plate(trapdoor.art, {-trapdoorLength, 0, trapdoorLength, 4}, 1.5, palette::rubber);
    trapdoor.art.fill(0x5F6B77).circle(0, 2, 4).endFill();
    trapdoor.x = hinge;
}

// Two rods from a beam with this upper edge down to the clock.
void FreeFall::hangClock(double beamY) {
    for (const double x : {26.0, 138.0}) {
        const double from = beamY + 6, to = layout.stopwatch.y + 4;
        kit::plate(art, {layout.stopwatch.x + x, from, 5, to - from}, 1, palette::steel);
    }
}

// Held upright, the clock has a beam of its own, on two posts in the meadow.
void FreeFall::addStand() {
    constexpr double thickness = 9, gap = 9, aboveClock = 24, belowClock = 26;  // px
    const double left = layout.stopwatch.x - gap - thickness,
                 right = layout.stopwatch.x + kit::Stopwatch::width(stopwatchHeight) + gap;
    const double beamY = layout.stopwatch.y - aboveClock,
                 groundY = layout.stopwatch.y + stopwatchHeight + belowClock;
    for (const double x : {left, right}) {
        kit::shadow(art, {x + thickness / 2, groundY}, 30, 8);
        kit::plate(art, {x, beamY, thickness, groundY - beamY}, 2, palette::steel);
    }
    kit::plate(art, {left - 6, beamY, right + thickness - left + 12, thickness}, 2, palette::steel);
    hangClock(beamY);
}

// Metres above the ground.
void FreeFall::drawScale() {
    const double metre = (dole - waiting.y) / fallHeight;
    const stage::TextFormat numberFormat{.size = 13, .colour = palette::ink};
    for (int m = 0; m <= 45; m += 5) {
        const double y = dole - m * metre;
        art.line(1.25, palette::ink).moveTo(rulerX, y);
        art.lineTo(rulerX - (m % 10 ? 4 : 7), y).noLine();
        if (m % 10 && m != 45) continue;
        const std::string text = std::to_string(m) + (m == 45 ? " m" : "");
        art.add(stage::outlines(text, numberFormat),
                stage::at(rulerX - 10 - stage::measure(text, numberFormat).width, y - 8));
    }
    art.line(1.25, palette::ink).moveTo(rulerX, dole).lineTo(rulerX, waiting.y).noLine();
}

void FreeFall::addMarks() {
    for (int i = 0; i < 3; ++i) {
        Item& mark = *(marks[i] = &add("MCstin" + std::to_string(i + 1)));
        mark.moveTo(markX, markY[i]);
        mark.visible = false;
        drawBall(mark.add("shade").art);
        mark.child("shade")->alpha = 0.4;
        mark.art.line(1, palette::softInk).moveTo(-26, 0).lineTo(130, 0).noLine();
        mark.add<stage::Text>("caption", std::to_string(i + 1) + " s",
                              stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true})
            .moveTo(48, -20);
    }
}

void FreeFall::release() {
    akce = true;
    nastaveni();
    vytvorit();
}

// The next ball, of any size, stands on the closed trapdoor.
void FreeFall::prepare(double smallest) {
    do {
        f = random() > 0.4 ? 3 * random() : 0.2 + random();
    } while (f < smallest);
    MCkoule.child("body")->setScale(f);
    MCkoule.visible = true;
    trapdoor.rotation = 0;
}

void FreeFall::vytvorit() {
    MCkoule.visible = false;
    // The ball stops within the picture, however large it is.
    constexpr double margin = 8;  // px
    const double room = (size.width - margin - MCkoule.x - beside) / f - radius;
    poleObjektu.push_back(&add<Ckoule>("ball", std::min(room, 84.0)));
    poleObjektu.back()->moveTo(MCkoule.place() + stage::Point{beside, 0});
    poleObjektu.back()->setScale(f);
    for (Item* mark : marks) {
        mark->child("shade")->setScale(f);
        mark->visible = false;
    }
}

void FreeFall::smazat() {
    for (Ckoule* ball : poleObjektu) remove(*ball);
    poleObjektu.clear();
}

void FreeFall::nastaveni() {
    cas = 0;
    MCTimer.show({0, 0, 0});
}

void FreeFall::kresleni() {
    cas += delta;
    trapdoor.rotation = -90 * stage::share(cas, 0, openingTime);
    pad();
}

void FreeFall::pad() {
    Ckoule& ball = *poleObjektu.back();
    if (ball.y >= dole) {
        ball.y = dole;
        ball.goPlay("s0");
        rana.play();
        MCTimer.show({0, 3, 0});
        akce = false;
        prepare();
        return;
    }
    showTime();
    const double y = waiting.y + 0.5 * g * (cas * cas) * (dole - waiting.y) / fallHeight;
    ball.y = y > dole ? dole + 1 : y;
}

void FreeFall::showTime() {
    const kit::ClockTime shown = kit::cutTime(cas);
    MCTimer.show(shown);
    for (int i = 0; i < 3; ++i) {
        if (shown.seconds >= i + 1) marks[i]->visible = true;
    }
}

const stage::Registration here = stage::simulation<FreeFall>("gp_volny_pad");

}  // namespace gp_volny_pad
