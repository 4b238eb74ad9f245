// A force pump and a lift pump at work. Air pressure drives the water up behind the piston; one
// pump presses it out sideways, the other lifts it through a valve in the piston.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/vessel.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mech_pumpa {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};

constexpr int cycle = 59;  // states: a stroke up and down
// The first three strokes fill the pump; from then on states repeat, up to that before `endState`.
constexpr int firstWorking = 3 * cycle + 1, endState = firstWorking + cycle;

// Both pumps are cut open. x from the cylinder's axis, y of the scene, px.
constexpr double groundY = 300, waterY = 346, wellBottomY = 388;
constexpr double cylinderRadius = 30, pipeRadius = 10, wellRadius = 56;
constexpr double cylinderTop = 118, cylinderFloor = 256;
constexpr double stroke = 64, pistonHeight = 14;
constexpr double lowestPiston = cylinderFloor - 18;  // there the foot valve can still open
constexpr double rodLength = 118;
constexpr double pipeEnd = 372;  // in the well
constexpr double wall = 6;
constexpr stage::Colour water = 0x7DBFE7, inside = 0xD3DDE6;

struct Phase {       // of a pump in one of its states
    double pistonY;  // y of the piston's lower face
    double share;    // of this way up or down, 0..1
    bool rises;
    int strokeNumber;  // 0: the first one, with the pump still dry
};

Phase phaseAt(int state) {
    const double t = (state - 1) % cycle / double(cycle);
    return {lowestPiston - stroke * (1 - std::cos(2 * stage::pi * t)) / 2,
            t < 0.5 ? 2 * t : 2 * t - 1, t < 0.5, (state - 1) / cycle};
}

// y of the water in a pump. The first stroke up draws it to `fullY`, where the piston comes down on
// it, so that no air stays between them; from then on it follows the piston.
double surfaceY(const Phase& phase, double fullY) {
    if (phase.strokeNumber > 0) return phase.pistonY - lowestPiston + fullY;
    return waterY - (waterY - fullY) * (phase.rises ? phase.share : 1);
}

void fillBox(Drawing& art, double left, double top, double right, double bottom,
             stage::Colour colour = water) {
    if (bottom > top) art.fill(colour).rect(left, top, right - left, bottom - top).endFill();
}

// A flap over a hole, hinged at its left end.
void drawValve(Drawing& art, double x, double y, double width, bool isOpen) {
    const double a = isOpen ? stage::radians(-38) : 0;
    art.line(5, 0x8E2A25).moveTo(x, y).lineTo(x + width * std::cos(a), y + width * std::sin(a));
    art.line(3, 0xE0483E).moveTo(x, y).lineTo(x + width * std::cos(a), y + width * std::sin(a));
    art.noLine();
}

// The well, and the water that the air presses up the pipe and after the piston.
void drawWell(Drawing& art, const Phase& phase, double surface) {
    kit::liquid(art,
                {{-wellRadius, groundY},
                 {-wellRadius, wellBottomY},
                 {wellRadius, wellBottomY},
                 {wellRadius, groundY}},
                waterY, water);
    fillBox(art, -pipeRadius, cylinderFloor, pipeRadius, pipeEnd, inside);
    fillBox(art, -cylinderRadius, cylinderTop, cylinderRadius, cylinderFloor, inside);
    fillBox(art, -pipeRadius, std::max(surface, cylinderFloor), pipeRadius, pipeEnd);
    fillBox(art, -cylinderRadius, std::max(surface, phase.pistonY), cylinderRadius,
            cylinderFloor + 1);
}

void drawPiston(Drawing& art, const Phase& phase, bool hasHole) {
    const double y = phase.pistonY - pistonHeight, handleY = y - rodLength;
    // px above the piston where the rod forks round its valve.
    const double fork = hasHole ? 26 : 0;
    if (hasHole) {
        const kit::Tone steel = kit::tone(palette::steel);
        for (const auto& [width, colour] : {std::pair{5.0, steel.edge}, {3.0, steel.lit}})
            art.line(width, colour)
                .polyline({{-21, y + 2}, {-18, y - 18}, {0, y - fork}, {18, y - 18}, {21, y + 2}});
        art.noLine();
    }
    kit::plate(art, {-3.5, handleY, 7, rodLength + 2 - fork}, 2, palette::steel);
    constexpr double radius = cylinderRadius - 1, holeRadius = 11;  // px
    const auto drawPlate = [&](double from, double to) {
        kit::plate(art, {from, y, to - from, pistonHeight}, 2, 0x3E5F8A);
    };
    if (hasHole) {
        drawPlate(-radius, -holeRadius);
        drawPlate(holeRadius, radius);
    } else {
        drawPlate(-radius, radius);
    }
    if (hasHole) drawValve(art, -11, y, 22, !phase.rises);
    kit::plate(art, {-34, handleY - 5, 68, 10}, 5, palette::wood);
    Drawing hand;
    kit::hand(hand, 40);
    art.add(hand, stage::at(22, handleY));
}

// The way out: level, and down at its end.
struct Spout {
    double x, top, bottom;  // px: its end's left side; the level part
    double endRight() const { return x + 14; }
    double endY() const { return bottom + 8; }
};

// A bucket that the water of one stroke fills; then it runs over.
void drawBucket(Drawing& art, const Spout& spout, double filled, bool flows) {
    constexpr double rimY = 258, floorY = groundY - 4;
    const double x = (spout.x + spout.endRight()) / 2;
    const kit::Face bucket{{x - 25, rimY}, {x - 19, floorY}, {x + 19, floorY}, {x + 25, rimY}};
    const double y = floorY - (floorY - rimY - 2) * filled;
    if (filled > 0) kit::liquid(art, bucket, y, water);
    kit::metalWall(art, bucket, 4);
    if (!flows) return;
    kit::stream(art, {x, spout.endY()}, {x, y}, 12, water);
    if (filled == 1) {
        for (const double side : {-1.0, 1.0})
            kit::stream(art, {x + side * 27, rimY - 2}, {x + side * 31, groundY}, 4, water);
    }
}

// What both pumps have alike: the pipe in the well with its valve, the cylinder's right side, and
// the wall from the pipe up to the spout, which rises at x = `left`.
void drawLowerWalls(Drawing& art, const Phase& phase, const Spout& spout, double left) {
    kit::metalWall(art,
                   {{pipeRadius, pipeEnd},
                    {pipeRadius, cylinderFloor},
                    {cylinderRadius, cylinderFloor},
                    {cylinderRadius, cylinderTop}},
                   wall);
    kit::metalWall(art,
                   {{spout.endRight(), spout.endY()},
                    {spout.endRight(), spout.bottom},
                    {left, spout.bottom},
                    {left, cylinderFloor},
                    {-pipeRadius, cylinderFloor},
                    {-pipeRadius, pipeEnd}},
                   wall);
    drawValve(art, -pipeRadius - 1, cylinderFloor, 2 * pipeRadius + 2, phase.rises);
}

void drawForcePump(Drawing& art, int state) {
    const Phase phase = phaseAt(state);
    constexpr double outletTop = cylinderFloor - 20,
                     valveY = outletTop - 4;   // of the way out at the floor
    constexpr double left = -80, right = -60;  // the pipe that goes up
    constexpr Spout spout{.x = -126, .top = 178, .bottom = 196};
    const double pressedOut = phase.strokeNumber - 1 + (phase.rises ? 0 : phase.share);  // strokes
    constexpr double toFillPipe = 0.25;                                                  // strokes
    const double filled = std::clamp(pressedOut / toFillPipe, 0.0, 1.0);
    const bool flows = pressedOut > toFillPipe && !phase.rises;
    const double surface = surfaceY(phase, outletTop);

    drawWell(art, phase, surface);
    fillBox(art, left, outletTop, -cylinderRadius + 1, cylinderFloor, inside);
    fillBox(art, left, spout.top, right, cylinderFloor, inside);
    fillBox(art, spout.x, spout.top, right, spout.bottom, inside);
    fillBox(art, left, std::max(surface, outletTop), -cylinderRadius + 1, cylinderFloor);
    if (phase.strokeNumber > 0)
        fillBox(art, left, valveY - (valveY - spout.bottom) * filled, right, outletTop + 1);
    if (flows) {
        fillBox(art, spout.x, spout.bottom - 10, right, spout.bottom);
        fillBox(art, spout.x, spout.bottom - 10, spout.endRight(), spout.bottom + 10);
    }
    drawBucket(art, spout, stage::share(pressedOut, toFillPipe, toFillPipe + 1), flows);
    drawPiston(art, phase, false);
    kit::metalWall(art,
                   {{-cylinderRadius, cylinderTop},
                    {-cylinderRadius, outletTop},
                    {right, outletTop},
                    {right, spout.top},
                    {spout.x, spout.top},
                    {spout.x, spout.endY()}},
                   wall);
    drawLowerWalls(art, phase, spout, left);
    drawValve(art, left, valveY, right - left, !phase.rises);
}

void drawLiftPump(Drawing& art, int state) {
    const Phase phase = phaseAt(state);
    constexpr Spout spout{.x = -92, .top = 140, .bottom = 158};
    // What came through the piston on its way down is lifted on its way up.
    const bool isAbovePiston = phase.strokeNumber > 1 || (phase.strokeNumber == 1 && !phase.rises);
    const bool flows = phase.strokeNumber > 1 && phase.rises;
    const double liftedOut = phase.strokeNumber - 2 + (phase.rises ? phase.share : 1);  // strokes
    const double surface = surfaceY(phase, lowestPiston - pistonHeight);

    drawWell(art, phase, surface);
    fillBox(art, spout.x, spout.top, -cylinderRadius + 1, spout.bottom, inside);
    // Through the piston.
    fillBox(art, -12, std::max(surface, phase.pistonY - pistonHeight), 12, phase.pistonY + 1);
    if (isAbovePiston)
        fillBox(art, -cylinderRadius, spout.bottom + 2, cylinderRadius,
                phase.pistonY - pistonHeight + 1);
    if (flows) {
        fillBox(art, spout.x, spout.bottom - 8, cylinderRadius,
                phase.pistonY - pistonHeight < spout.bottom ? spout.bottom : spout.bottom + 3);
        fillBox(art, spout.x, spout.bottom - 8, spout.endRight(), spout.bottom + 10);
    }
    drawBucket(art, spout, std::clamp(liftedOut, 0.0, 1.0), flows);
    drawPiston(art, phase, true);
    kit::metalWall(art,
                   {{-cylinderRadius, cylinderTop},
                    {-cylinderRadius, spout.top},
                    {spout.x, spout.top},
                    {spout.x, spout.endY()}},
                   wall);
    drawLowerWalls(art, phase, spout, -cylinderRadius);
}

// The second layer: what moves, and what drives it.
void drawArrows(Drawing& art, int state, bool isLiftPump) {
    const Phase phase = phaseAt(state);
    const double x = cylinderRadius + 22;
    kit::arrow(art, {x, phase.rises ? 220.0 : 170.0}, {x, phase.rises ? 170.0 : 220.0},
               palette::halt, 5);
    if (phase.rises) {
        kit::arrow(art, {0, pipeEnd - 8}, {0, pipeEnd - 62}, palette::accent, 4);
        for (const double airX : {-34.0, 34.0})  // the air presses on the well
            kit::arrow(art, {airX, waterY - 38}, {airX, waterY - 3}, palette::position, 4);
    } else if (!isLiftPump && phase.strokeNumber > 0) {  // a dry pump presses out nothing
        kit::arrow(art, {-70, 214}, {-70, 184}, palette::accent, 4);
    }
}

// The sign of the round button that shows or hides the arrows.
void arrowsSign(Drawing& art) {
    art.line(0.16, palette::card)
        .moveTo(-0.25, 0.45)
        .lineTo(-0.25, -0.2)
        .moveTo(0.25, -0.45)
        .lineTo(0.25, 0.2)
        .noLine();
    art.fill(palette::card)
        .polygon({{-0.25, -0.55}, {-0.5, -0.12}, {0, -0.12}})
        .polygon({{0.25, 0.55}, {0.5, 0.12}, {0, 0.12}})
        .endFill();
}

class Pumps : public stage::Module {
public:
    Pumps();

private:
    struct Pump {
        Film *works, *arrows;
        bool kreslit = true;  // it runs
        void kresleni() {     // one step
            works->next();
            if (works->frame() == endState) works->goTo(firstWorking);
            arrows->goTo(works->frame());
        }
    };
    void drawPlace(double x);
    void addPump(Pump&, const std::string& name, double x, bool isLiftPump);
    void addButtons(Pump&, const std::string& number);

    std::array<Pump, 2> pumps;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       for (Pump& pump : pumps)
                                           if (pump.kreslit) pump.kresleni();
                                   }};
};

Pumps::Pumps() : Module(sceneSize) {
    // The ground is cut open too: grass on top, earth below.
    kit::outdoors(*this, groundY);
    backdrop.fill(0xA98458)
        .rect(-kit::beyond, groundY + 9, sceneSize.width + 2 * kit::beyond, 100 + kit::beyond)
        .endFill();
    addPump(pumps[0], "MCpumpaTlak", 248, false);
    addButtons(pumps[0], "1");
    addPump(pumps[1], "MCpumpaZdviz", 568, true);
    addButtons(pumps[1], "2");
    kit::addLogoButton(*this, 322, 10);
    akceKresleni.start();
}

// The well's walls, and the plank over it that the pump stands on; x of the cylinder's axis.
void Pumps::drawPlace(double x) {
    constexpr double wellWall = 6;  // px
    art.fill(0x7C5C3A)
        .rect(x - wellRadius - wellWall, groundY, 2 * (wellRadius + wellWall),
              wellBottomY + wellWall - groundY)
        .endFill();
    art.fill(0xDCE8F0)
        .rect(x - wellRadius, groundY, 2 * wellRadius, wellBottomY - groundY)
        .endFill();
    for (const double legX : {1 - cylinderRadius, cylinderRadius - 8})
        kit::plate(art, {x + legX, cylinderFloor, 7, groundY - 6 - cylinderFloor}, 1,
                   palette::steel);
    kit::plate(art, {x - wellRadius - wellWall, groundY - 8, 2 * (wellRadius + wellWall), 9}, 2,
               palette::wood);
}

void Pumps::addPump(Pump& pump, const std::string& name, double x, bool isLiftPump) {
    constexpr int firstState = 30;  // the piston is up
    drawPlace(x);
    pump.works = &add<Film>(name, endState, isLiftPump ? drawLiftPump : drawForcePump, false);
    pump.arrows = &add<Film>(
        name + "2", endState, [isLiftPump](Drawing& art, int f) { drawArrows(art, f, isLiftPump); },
        false);
    for (Film* film : {pump.works, pump.arrows}) {
        film->x = x;
        film->goTo(firstState);
    }
}

void Pumps::addButtons(Pump& pump, const std::string& number) {
    constexpr double diameter = 38, y = 340;
    const auto buttonX = [&pump](int index) { return pump.works->x - 240 + 43 * index; };
    const auto addButton = [&](const char* name, kit::Run kind, int index) -> stage::Button& {
        return kit::addRunButton(*this, name + number, kind, buttonX(index), y, diameter);
    };
    stage::Button& tlacitkoG = addButton("tlacitkoG", kit::Run::go, 0);
    kit::ringWhile(tlacitkoG, [&pump] { return pump.kreslit; });
    tlacitkoG.onTap = [&pump](auto&) { pump.kreslit = true; };
    addButton("tlacitkoY", kit::Run::step, 1).onTap = [&pump](auto&) {
        pump.kreslit = false;
        pump.kresleni();
    };
    addButton("tlacitkoR", kit::Run::reset, 2).onTap = [&pump](auto&) {
        pump.works->goTo(1);
        pump.arrows->goTo(1);
        pump.kreslit = false;
    };
    kit::addRoundButton(*this, "bViditelnost" + number, palette::accent, arrowsSign, buttonX(3), y,
                        diameter)
        .onTap = [&pump](auto&) { pump.arrows->visible = !pump.arrows->visible; };
}

}  // namespace

const stage::Registration here = stage::simulation<Pumps>("mech_pumpa");

}  // namespace mech_pumpa
