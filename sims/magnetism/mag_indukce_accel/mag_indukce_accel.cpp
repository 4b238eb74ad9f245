// Induction: a magnet runs through two coils, and a galvanometer shows what it drives in them. A
// device that feels its tilt lets the magnet slide; on others a handle leads and flings it.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <utility>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "common/meter.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mag_indukce_accel {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double middleX = 320, axisY = 236;     // px: the middle of the magnet's way
constexpr double benchY = 318;                   // px: the bench's far edge
constexpr double sirkaUkazovatko = 41.6;         // px: the handle's width
constexpr double fps = 12, prirustek = 1 / fps;  // frames in a second of the model; s
constexpr double zrychleni = 1000;               // px/s^2 at 1 g
// What a bounce makes of the speed: led by hand, by tilt.
constexpr double zmenaRychlosti = -0.5, zmenaRychlosti2 = -0.8;
constexpr double leastSpeed = 50;                          // px/s: slower than that a bounce ends
constexpr double koefRychlosti = 0.35;                     // a fling's speed is divided by it
constexpr int maxElektronu = 60, withoutElectrons = 61;    // a turn's pictures
constexpr int turns = 8;                                   // of each coil
constexpr double halfTurnWidth = 13, halfTurnHeight = 76;  // px: a turn's half-axes
constexpr double gap = 50;                                 // px: half the gap between the coils
constexpr double pitch = 15;                               // px from turn to turn
constexpr double fromMiddle = gap + pitch * (turns - 1) / 2;  // px: to the middle of each coil
constexpr stage::Colour north = kit::northPole, south = kit::southPole;

// The magnet's x from that of its handle: from the middle it goes 25 / 17 as far.
constexpr double magnetFromUkazovatko(double h) { return (25 * h - 2560) / 17; }
constexpr double ukazovatkoFromMagnet(double x) { return (17 * x + 2560) / 25; }
constexpr double magnetMin = magnetFromUkazovatko(sirkaUkazovatko / 2),
                 magnetMax = magnetFromUkazovatko(sceneSize.width - sirkaUkazovatko);

// The current that a magnet drives in a coil as it moves to the right, from -1 to 1: one way as it
// comes, the other way as it leaves. `x`: px that it lies to the right of the coil's middle.
double coilInduction(double x) {
    constexpr double reach = 2 * fromMiddle;  // px: to the middle of the other coil
    return std::abs(x) < reach ? std::sin(stage::pi * x / reach) : 0;
}

// Half of a turn: the one before the magnet, or the one behind it, which leads on to the next turn.
// Its three electrons run on until each stands where the next one was. The coils are wound against
// each other.
Film::Draw drawHalfTurn(bool inFront, int coil) {
    return [inFront, direction = coil == 0 ? 1 : -1](Drawing& d, int picture) {
        const auto onTurn = [direction](double a) {  // from the top: half a turn before the magnet
            const double behind = std::max(a / stage::pi - 1, 0.0);
            return Point{direction * pitch * behind - halfTurnWidth * std::sin(a),
                         -halfTurnHeight * std::cos(a)};
        };
        const double start = inFront ? 0 : stage::pi;
        const kit::Tone t = kit::tone(palette::copper);
        for (const auto& [width, colour] :
             {std::pair{5.5, t.edge}, {3.5, inFront ? t.lit : t.shaded}}) {
            d.line(width, colour).moveTo(onTurn(start));
            for (int i = 1; i <= 18; ++i) d.lineTo(onTurn(start + stage::pi * i / 18));
        }
        d.noLine();
        if (picture == withoutElectrons) return;
        for (int i = 0; i < 3; ++i) {
            double a = 2 * stage::pi * (i + direction * double(picture - 1) / maxElektronu) / 3;
            if (a < 0) a += 2 * stage::pi;
            if ((a <= stage::pi) != inFront) continue;
            const Point p = onTurn(a);
            kit::ball(d, p.x, p.y, 5, 0x2F6FD0);
        }
    };
}

void drawMagnet(Drawing& d, int picture) {
    constexpr double letterX = 22;  // px from the middle: at first it stands between the coils
    for (const double side : {-1.0, 1.0}) {
        const bool isNorth = (side < 0) == (picture == 1);
        kit::plate(d, {side < 0 ? -95.0 : 0.0, -24, 95, 48}, 3, isNorth ? north : south);
        kit::poleLetter(d, isNorth, {side * letterX, 0}, 26);
    }
}

// The device, held across, between arrows that say how it is tilted.
void drawPhone(Drawing& d) {
    d.line(1.5, 0x10161D).fill(0x2B3542).roundRect(-36, -18, 72, 36, 6).endFill().noLine();
    d.fill(0xE3EAF1).rect(-29, -14, 58, 28).endFill();
    kit::plate(d, {-14, -5, 14, 10}, 1, north);
    kit::plate(d, {0, -5, 14, 10}, 1, south);
}
void drawTiltArrows(Drawing& d) {
    d.line(3, 0xFFFFFF);
    for (const double side : {-1.0, 1.0}) {
        d.moveTo(side * 50, -16).curveTo(side * 60, 0, side * 50, 16);
        d.moveTo(side * 59, 12).lineTo(side * 49, 18).lineTo(side * 49, 6);
    }
    d.noLine();
}

class Induction : public stage::Module {
public:
    Induction();
    void akcelerator(double x, double, double, double) override { uhel = x; }

private:
    void drawScene();
    void addControls();
    void showElectrons();
    void akceKresleni1();                      // a frame with the handle
    void akceKresleni2();                      // one with the tilt
    void showInduction(double way, double x);  // the magnet's way in the frame, and where it is

    const bool feelsTilt = stage::Stage::now().device().hasAccelerometer();
    double rychlost = 0;          // px/s: to the right when led, to the left by tilt
    double uhel = 0;              // g: the tilt
    double pozice = middleX;      // px: the magnet's x at the start of the frame, or at the press
    double rozdilPred = middleX;  // px: its x after the frame before
    bool magnetB = false;         // reversed
    bool videtElektrony = false;  // the electrons are shown
    int poziceElektronu = 1;      // the turns' picture

    // From back to front: the far halves of the turns, the magnet, the near halves.
    std::array<Film*, 2 * turns> farHalves, nearHalves;
    Film* MCmagnet;
    // The meter and its needle.
    Item &MCgalvanometr = add("MCgalvanometr"), &MCrucicka = MCgalvanometr.add("MCrucicka");
    // The handle's track, the handle.
    Item &MCcara = add("MCcara"), &MCukazovatko = add("MCukazovatko");
    Item &tiltSign = add("tiltSign"), &phone = tiltSign.add("phone");
    stage::EveryFrame akceKresleni;
};

Induction::Induction()
    : Module(sceneSize),
      akceKresleni(*this, [this] { feelsTilt ? akceKresleni2() : akceKresleni1(); }) {
    drawScene();
    const auto addHalves = [this](auto& halves, const char* name, bool inFront) {
        for (int i = 0; i < 2 * turns; ++i) {
            const int coil = i / turns;
            halves[i] =
                &add<Film>(name + std::to_string(coil + 1) + "_" + std::to_string(i % turns),
                           withoutElectrons, drawHalfTurn(inFront, coil), false);
            halves[i]->moveTo(
                middleX + (coil ? gap : -gap - pitch * (turns - 1)) + pitch * (i % turns), axisY);
            halves[i]->finger = stage::Finger::through;
        }
    };
    addHalves(farHalves, "farTurn", false);
    // The magnet slides on a rail that leads through both coils.
    kit::plate(add("rail").art, {-kit::beyond, axisY + 24, sceneSize.width + 2 * kit::beyond, 5}, 2,
               palette::steel);
    MCmagnet = &add<Film>("MCmagnet", 2, drawMagnet, false);
    MCmagnet->moveTo(middleX, axisY);
    addHalves(nearHalves, "MCzavit", true);
    addControls();
    showElectrons();
    akceKresleni.start();
}

void Induction::drawScene() {
    kit::room(*this, benchY);
    kit::shadow(*this, {319, benchY + 6}, 360);
    kit::plate(art, {middleX - 180, benchY - 6, 360, 14}, 4, palette::wood);
    // The coils' outer ends lead to the meter, their inner ones to each other.
    const double coilEnd = gap + pitch * (turns - 1), topY = axisY - halfTurnHeight;
    constexpr double bend = 12;  // px
    const kit::Tone copper = kit::tone(palette::copper);
    for (const auto& [width, colour] : {std::pair{5.5, copper.edge}, {3.5, copper.lit}}) {
        art.line(width, colour);
        for (const double side : {-1.0, 1.0})
            art.moveTo(middleX + side * coilEnd, topY)
                .lineTo(middleX + side * coilEnd, 96 + bend)
                .curveTo(middleX + side * coilEnd, 96, middleX + side * (coilEnd - bend), 96)
                .lineTo(middleX, 96);
        art.moveTo(middleX - gap + pitch, topY).lineTo(middleX + gap - pitch, topY);
    }
    art.noLine();

    MCgalvanometr.moveTo(middleX, 104);
    kit::meterScale(MCgalvanometr.art, 76, 80);
    Drawing needle;
    kit::needle(needle, 76);
    MCrucicka.art.add(needle, {-1, 0, 0, -1, 0, 0});  // it rests at 180 degrees
    MCrucicka.rotation = 180;
}

void Induction::addControls() {
    const auto addButton = [this](const char* name, double y, auto sign, auto tapped) {
        auto& b = add<stage::Button>(name, "", 64, 48);
        b.moveTo(16, y);
        b.setLook([sign](Drawing& d, stage::ButtonState state) {
            stage::drawPlainButton(d, 64, 48, state);
            sign(d);
        });
        b.onTap = [tapped](auto&) { tapped(); };
    };
    const auto drawPoles = [](bool isReversed) {
        return [isReversed](Drawing& d) {
            d.fill(isReversed ? south : north).rect(12, 16, 20, 16);
            d.fill(isReversed ? north : south).rect(32, 16, 20, 16).endFill();
        };
    };
    const auto klikMagnet = [this] {
        magnetB = !magnetB;
        MCmagnet->goTo(magnetB ? 2 : 1);
        child("tlacitkoMagnet")->visible = !magnetB;
        child("tlacitkoMagnet2")->visible = magnetB;
    };
    addButton("tlacitkoMagnet", 16, drawPoles(false), klikMagnet);
    addButton("tlacitkoMagnet2", 16, drawPoles(true), klikMagnet);
    child("tlacitkoMagnet2")->visible = false;
    addButton(
        "tlacitkoElektron", 72,
        [](Drawing& d) {
            d.line(3.5, palette::copper).moveTo(8, 24).lineTo(56, 24).noLine();
            for (const double x : {18, 32, 46}) kit::ball(d, x, 24, 6, 0x2F6FD0);
        },
        [this] {
            videtElektrony = !videtElektrony;
            showElectrons();
        });

    MCcara.art.fill(palette::rule)
        .roundRect(sirkaUkazovatko / 2, 364, sceneSize.width - sirkaUkazovatko, 8, 4)
        .endFill();
    MCukazovatko.moveTo(middleX, 368);
    kit::handle(MCukazovatko.art, kit::Ways::aside, {.finger = sirkaUkazovatko});
    MCukazovatko.handCursor = true;
    MCcara.visible = MCukazovatko.visible = !feelsTilt;
    tiltSign.visible = feelsTilt;
    tiltSign.moveTo(middleX, 362);
    drawTiltArrows(tiltSign.art);
    drawPhone(phone.art);
    const auto leadMagnet = [this] { MCmagnet->x = magnetFromUkazovatko(MCukazovatko.x); };
    MCukazovatko.onPress = [this, leadMagnet](auto&) {
        leadMagnet();
        pozice = MCmagnet->x;
        MCukazovatko.startDrag(
            stage::Rect{sirkaUkazovatko / 2, MCukazovatko.y, sceneSize.width - sirkaUkazovatko, 0});
    };
    MCukazovatko.onMove = [this, leadMagnet](auto&) {
        if (MCukazovatko.isDragged()) leadMagnet();
    };
    const auto letGo = [this](Item& held) {
        if (!held.isDragged()) return;  // a finger from elsewhere is lifted over it
        held.stopDrag();
        const double way = MCmagnet->x - pozice;  // since the last frame
        rychlost = std::abs(way) > 2 ? way / prirustek / koefRychlosti : 0;
    };
    MCukazovatko.onRelease = [this, letGo](auto&) { letGo(MCukazovatko); };
    if (feelsTilt) return;
    // The magnet can be taken itself, too: its handle goes along.
    MCmagnet->handCursor = true;
    MCmagnet->onPress = [this](auto&) {
        pozice = MCmagnet->x;
        MCmagnet->startDrag(stage::Rect{magnetMin, axisY, magnetMax - magnetMin, 0});
    };
    MCmagnet->onMove = [this](auto&) {
        if (MCmagnet->isDragged()) MCukazovatko.x = ukazovatkoFromMagnet(MCmagnet->x);
    };
    MCmagnet->onRelease = [this, letGo](auto&) { letGo(*MCmagnet); };
}

void Induction::showElectrons() {
    for (int i = 0; i < 2 * turns; ++i)
        for (Film* half : {farHalves[i], nearHalves[i]})
            half->goTo(videtElektrony ? poziceElektronu : withoutElectrons);
}

// Led by the handle, then free: it glides, and bounces until it is slow.
void Induction::akceKresleni1() {
    double x = pozice = MCmagnet->x;
    if (!MCukazovatko.isDragged() && !MCmagnet->isDragged()) {
        x += rychlost * prirustek;
        if (x < magnetMin || x > magnetMax) {
            x = std::clamp(x, magnetMin, magnetMax);
            rychlost *= zmenaRychlosti;
            if (std::abs(rychlost) < leastSpeed) rychlost = 0;
        }
        MCmagnet->x = x;
    }
    showInduction(x - rozdilPred, x);
}

// Driven by the tilt: x = x0 - v t - a t^2 / 2.
void Induction::akceKresleni2() {
    const double x =
        MCmagnet->x - rychlost * prirustek - zrychleni * uhel * prirustek * prirustek / 2;
    const double onTrack = std::clamp(x, magnetMin, magnetMax);
    rychlost = x == onTrack ? -(x - rozdilPred) / prirustek : rychlost * zmenaRychlosti2;
    MCmagnet->x = onTrack;
    phone.rotation = -stage::degrees(std::asin(std::clamp(uhel, -1.0, 1.0)));
    showInduction(onTrack == rozdilPred ? 0 : 10 * (x - rozdilPred), x);
}

// The needle and the electrons follow the magnet's speed. In the middle it leaves one coil as it
// comes to the other one, and both drive the same way.
void Induction::showInduction(double way, double x) {
    way = std::clamp(way, -320.0, 320.0);
    const double offset = x - middleX, induction = coilInduction(offset + fromMiddle) -
                                                   coilInduction(offset - fromMiddle);
    const double side = magnetB ? -1 : 1, current = induction * way / 2;
    rozdilPred = MCmagnet->x;
    const double step = current == 0                     ? 0
                        : std::abs(0.0375 * current) < 1 ? std::copysign(1, current)
                                                         : 0.01875 * current;
    if (videtElektrony) {
        poziceElektronu += int(side * stage::rounded(step));
        if (poziceElektronu > maxElektronu) poziceElektronu = 1;
        if (poziceElektronu < 1) poziceElektronu = maxElektronu;
        showElectrons();
    }
    MCrucicka.rotation = 180 - side * 0.28125 * current;
}

}  // namespace

const stage::Registration here = stage::simulation<Induction>("mag_indukce_accel");

}  // namespace mag_indukce_accel
