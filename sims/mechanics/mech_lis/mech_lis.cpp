// Pascal's law on a hydraulic jack: a small piston pumps oil under a large one, which lifts a car.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/steps.h"
#include "common/vessel.h"
#include "sims/mechanics/common/car.h"
#include "sims/mechanics/mech_lis/demo.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_lis {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{460, 288};

constexpr double amplituda = 15;      // px: half the small piston's way
constexpr double smallDiameter = 12;  // px: the small piston
constexpr double largeDiameter = 61;  // px: the large one
constexpr double neckDiameter = 7;    // px: the tank's neck
constexpr double tankDiameter = 67;   // px: the tank's body

// The oil that the pump moves in a cycle, down and up again, is the same everywhere: in a vessel of
// this diameter its surface moves by so many px.
constexpr double stroke(double diameter) {
    return 2 * amplituda * (smallDiameter / diameter) * (smallDiameter / diameter);
}
constexpr double POMER1 = stroke(largeDiameter);  // the car goes up,
constexpr double POMER2 = stroke(neckDiameter);   // the oil in the neck down,
constexpr double POMER3 = stroke(tankDiameter);   // and then that in the body

constexpr int pocetZdvihuMax = 68;         // strokes that the tank has oil for
constexpr double maxVzduch1 = 52;          // px: the neck's height
constexpr double maxVzduch2 = 32.7;        // px: the air in the body after the last stroke
constexpr double maxPist2 = -39.3;         // px: the large piston then
constexpr double vyskaOlejeTece = 3;       // px: of the idle streams, which are not seen,
constexpr double vyskaOlejeTeceMax = 115;  // and of those that drain

// The way of the oil, cut open: from the tank through the first valve to the pump, through the
// second one and the channel below to the large cylinder, up the drain, past its screw, and down
// into the tank again. Px.
constexpr double benchY = 246;
constexpr double largeX = 166, largeY = 190, largeTop = 140;
constexpr double channelTop = 221, channelBottom = 235;  // the channel's ceiling and floor
constexpr double tankX = 274, neckTop = 115, tankTop = neckTop + maxVzduch1, tankBottom = 215;
constexpr double intakeTop = 201;               // the ceiling of the way to the pump
constexpr double valve1X = 326, valve2X = 322;  // the valves: in that way, in the channel
constexpr double smallX = 350, pivotX = 376, leverY = 160, pumpTop = 162;
constexpr double pinToPiston = 23;  // from the lever's pin to the lower face of the small piston
constexpr double drainX = 208, drainTop = 85, screwY = 130;  // the drain, its upper end, its screw
constexpr double halfDrain = 2.5;
constexpr double poziceSroub = drainX - halfDrain;  // x of the closed screw

constexpr stage::Colour boreColour = 0xE4EBF1;
// Where the oil has one colour it has one pressure: deep under the load, pale in the open tank.
constexpr stage::Colour freeOil = 0xF0CB7C, pressedOil = 0xD1831A;

class HydraulicJack : public stage::Module {
public:
    HydraulicJack();

private:
    void drawBores();
    void drawWalls();
    void drawPistons();
    void addControls();
    Film& addValve(const char* name, double x, double y, double height, double openAngle);
    Item& addColumn(const char* name, double x, double y, double width, stage::Colour);
    void levelOil();   // under both pistons, and in the open drain
    void nastaveni();  // back to the start
    void placePump(double y);
    void pohybPaky();  // a step of the lever
    void prepareDrain();
    bool shrinkAir(double by);     // true: none is left
    void vratitPisty(double air);  // the pistons, by the air that the tank still has
    void tlacitkoKlikR();          // opens the drain

    bool kreslit = false;  // the lever works
    double posun = 0;      // px: the pin from the middle of its way, down
    int smer = 1;          // of the pin: 1 down, -1 up
    int rychlost = 100;    // px/s: of the pin
    int pocetZdvihu = 0;   // strokes up and down, together
    kit::Steps drain;      // the oil drains

    // Px, from when the draining began.
    double pozicePistu1 = 0;      // y of the small piston
    double pozicePistu2 = 0;      // y of the large one
    double velikostVzduchu2 = 0;  // depth of the air in the tank's body
    double rozdilPistu2 = 0;      // how far the large piston sank while the screw opened

    // From back to front: what is in the steel, the steel, what works on it.
    // MCvzduch1 is the air in the tank's neck, MCvzduch2 that in its body; MColej1 to MColej3 are
    // the streams of draining oil.
    Item &MCvzduch1 = addColumn("MCvzduch1", tankX, neckTop, neckDiameter, boreColour),
         &MCvzduch2 = addColumn("MCvzduch2", tankX, tankTop, tankDiameter, boreColour);
    Item &MColej1 = addColumn("MColej1", tankX, drainTop, 3, freeOil),
         &MColej2 = addColumn("MColej2", tankX - 1.8, drainTop, 2, freeOil),
         &MColej3 = addColumn("MColej3", tankX + 1.8, drainTop, 2, freeOil);
    Item &largeOil = addColumn("largeOil", largeX, channelBottom, largeDiameter + 2, pressedOil),
         &pumpOil = add("pumpOil");    // between the valves
    Item& drainOil = add("drainOil");  // behind the open screw
    // MCpist2 is the large piston, which lifts the car (MCauto), MCpist1 the small one.
    Item &MCpist2 = add("MCpist2"), &MCauto = MCpist2.add("MCauto");
    kit::Car car{MCauto};
    Item& MCpist1 = add("MCpist1");
    Film &MCklapka1 = addValve("MCklapka1", valve1X, intakeTop, tankBottom - intakeTop, -64),
         &MCklapka2 = addValve("MCklapka2", valve2X, channelTop, channelBottom - channelTop, 64);
    // The screw that opens the drain.
    Film& MCsroub = add<Film>(
        "MCsroub", 2,
        [](Drawing& art, int frame) {  // its tip at (0, 0), its head to the right
            kit::plate(art, {0, -2.5, 31, 5}, 1, palette::steel);
            kit::plate(art, {30, -8, 7, 16}, 2, palette::brass);
            const double slotY = frame == 1 ? -3 : 3;
            art.line(1.25, 0x6B4E17).moveTo(31, slotY).lineTo(36, slotY).noLine();
        },
        false);
    // MCpaka is the lever, MCcep0 the pin that it turns on, MCcep the one that it pumps with.
    Item &walls = add("walls"), &MCpaka = add("MCpaka"), &MCcep0 = add("MCcep0"),
         &MCcep = add("MCcep");
    Demo demo{*this};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 110);  // the lever's speed
    kit::RunButtons jackButtons{*this, {8, 251}, 32};
    // The demonstration's buttons.
    stage::Button &tlacitkoG2 = kit::addRunButton(*this, "tlacitkoG2", kit::Run::go, 9, 146, 28),
                  &tlacitkoY2 = kit::addRunButton(*this, "tlacitkoY2", kit::Run::step, 41, 146, 28),
                  &tlacitkoR2 =
                      kit::addRunButton(*this, "tlacitkoR2", kit::Run::reset, 73, 146, 28);
    stage::Button& bTeorie = kit::addTheoryButton(*this, "bTeorie", 416, 249, 36);
    Item& MCteorie = add("MCteorie");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) pohybPaky();
                                       drain.frame();
                                       if (demo.kreslit2) demo.pohybPistu12();
                                       levelOil();
                                   }};
};

HydraulicJack::HydraulicJack() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {260, benchY}, 281);
    drawBores();
    drawWalls();
    drawPistons();
    addControls();
    nastaveni();
    akceKresleni.start();
}

Item& HydraulicJack::addColumn(const char* name, double x, double y, double width,
                               stage::Colour colour) {
    Item& item = add(name);
    item.moveTo(x, y);
    item.art.fill(colour).rect(-width / 2, 0, width, 100).endFill();
    item.setHeight(0);
    return item;
}

// A flap that hangs from the ceiling of a channel and lets the oil push it open: at once, since a
// fast stroke is over after four frames.
Film& HydraulicJack::addValve(const char* name, double x, double y, double height,
                              double openAngle) {
    constexpr int frames = 3;
    Film& film = add<Film>(name, 2 * frames, Film::Draw{}, false);
    film.moveTo(x, y);
    film.label(1, "start1");
    film.label(frames + 1, "start2");
    Item& flap = film.add("");
    flap.art.line(4, palette::force).moveTo(0, 2).lineTo(0, height - 2).noLine();
    kit::ball(flap.art, 0, 0, 2.5, palette::steel);
    for (int end : {frames, 2 * frames}) film.rule(end, [&film] { film.stop(); });
    film.pose([&flap, openAngle](int f) {
        const double t = (f - 1) % frames / double(frames - 1);
        flap.rotation = openAngle * (f <= frames ? t : 1 - t);
    });
    return film;
}

// The bores behind all, and the oil that always fills them.
void HydraulicJack::drawBores() {
    const double left = largeX - largeDiameter / 2, right = smallX + smallDiameter / 2,
                 tankLeft = tankX - tankDiameter / 2;
    kit::plate(art, {left - 16, channelBottom + 3, right - left + 60, benchY - channelBottom - 3},
               3, 0x5F6B77);
    art.fill(boreColour)
        .rect(left, largeTop, largeDiameter, channelBottom - largeTop)
        .rect(smallX - smallDiameter / 2, pumpTop, smallDiameter, channelBottom - pumpTop)
        .endFill();
    const auto fillDrain = [](Drawing& d, stage::Colour colour) {  // from the screw to the tank
        const stage::Rect up{drainX - halfDrain, drainTop - 5, 2 * halfDrain,
                             screwY - drainTop + 5},
            across{drainX, drainTop - 5, tankX + halfDrain + 2 - drainX, 5};
        for (const stage::Rect& r : {up, across})
            d.fill(colour).rect(r.x, r.y, r.width, r.height).endFill();
    };
    fillDrain(art, boreColour);
    fillDrain(drainOil.art, freeOil);
    // Under the large piston and in the drain, then in the tank up to the first valve.
    const std::pair<stage::Colour, stage::Rect> filled[] = {
        {pressedOil, {left, channelTop, right - left, channelBottom - channelTop}},
        {pressedOil, {drainX - halfDrain, screwY, 2 * halfDrain, channelTop - screwY}},
        {freeOil, {tankX - neckDiameter / 2, neckTop, neckDiameter, tankTop - neckTop}},
        {freeOil, {tankLeft, tankTop, tankDiameter, tankBottom - tankTop}},
        {freeOil, {tankLeft, intakeTop, right - tankLeft, tankBottom - intakeTop}}};
    for (const auto& [colour, r] : filled)
        art.fill(colour).rect(r.x - 1, r.y, r.width + 2, r.height).endFill();  // into the wall
}

// Each face has the oil at its left hand.
void HydraulicJack::drawWalls() {
    const double left = largeX - largeDiameter / 2, right = largeX + largeDiameter / 2;
    const double pumpLeft = smallX - smallDiameter / 2, pumpRight = smallX + smallDiameter / 2;
    const double tankLeft = tankX - tankDiameter / 2, tankRight = tankX + tankDiameter / 2;
    const double neckLeft = tankX - neckDiameter / 2, neckRight = tankX + neckDiameter / 2;
    const double drainLeft = drainX - halfDrain, drainRight = drainX + halfDrain;
    const double mouthLeft = tankX - halfDrain - 1, mouthRight = tankX + halfDrain + 1;
    Drawing& d = walls.art;
    const auto drawWall = [&d](const kit::Face& face, double thickness) {
        kit::metalWall(d, face, thickness, 0x9AA7B4);
    };
    drawWall(
        {{left, largeTop}, {left, channelBottom}, {pumpRight, channelBottom}, {pumpRight, pumpTop}},
        5);
    drawWall({{mouthRight, drainTop + 5},
              {mouthRight, drainTop - 5},
              {drainLeft, drainTop - 5},
              {drainLeft, channelTop},
              {right, channelTop},
              {right, largeTop}},
             4);
    drawWall({{drainRight, tankBottom},
              {drainRight, drainTop},
              {mouthLeft, drainTop},
              {mouthLeft, drainTop + 5}},
             4);
    drawWall(
        {{neckLeft, neckTop}, {neckLeft, tankTop}, {tankLeft, tankTop}, {tankLeft, tankBottom}}, 4);
    drawWall({{pumpLeft, pumpTop},
              {pumpLeft, intakeTop},
              {tankRight, intakeTop},
              {tankRight, tankTop},
              {neckRight, tankTop},
              {neckRight, neckTop}},
             4);
    // What parts the tank and the way to the pump from the channel below.
    kit::plate(d, {drainRight, tankBottom, pumpLeft - drainRight, channelTop - tankBottom}, 1,
               0x9AA7B4);
    // The valves' seats, on the side that each closes against.
    constexpr double seat = 5, halfValve = 2;  // px
    kit::plate(d, {valve1X - halfValve - seat, tankBottom - seat, seat, seat + 1}, 0.5, 0x9AA7B4);
    kit::plate(d, {valve2X + halfValve, channelBottom - seat, seat, seat + 1}, 0.5, 0x9AA7B4);
    kit::plate(d, {drainRight + 1, screwY - 7, 20, 14}, 2, 0x7C8A97);  // the screw's thread
    kit::plate(d, {pivotX - 5, leverY - 4, 10, channelBottom + 8 - leverY}, 2, 0x7C8A97);
}

void HydraulicJack::drawPistons() {
    constexpr double platformY = 79;  // y of the platform at first
    MCpist2.moveTo(largeX, largeY);
    kit::plate(MCpist2.art, {-8, platformY - largeY, 16, largeY - platformY + 2}, 2,
               palette::steel);
    kit::plate(MCpist2.art, {-largeDiameter / 2, 0, largeDiameter, 12}, 1.5, palette::steel);
    kit::plate(MCpist2.art, {-32, platformY - largeY, 64, 7}, 2, palette::rubber);
    MCauto.y = platformY - largeY;
    MCauto.scaleX = -0.66;  // it looks to the right
    MCauto.scaleY = 0.66;
    MCpist1.moveTo(smallX, leverY);
    kit::plate(MCpist1.art, {-2, 0, 4, pinToPiston - 4}, 1, palette::steel);
    kit::plate(MCpist1.art, {-smallDiameter / 2, pinToPiston - 6, smallDiameter, 8}, 1,
               palette::steel);
    MCsroub.moveTo(poziceSroub, screwY);

    // The lever is drawn upright: its arm to the pump points up.
    MCpaka.moveTo(pivotX, leverY);
    MCcep0.moveTo(pivotX, leverY);
    MCcep.moveTo(smallX, leverY);
    kit::plate(MCpaka.art, {-3, -30, 6, 92}, 2.5, 0xD64541);
    kit::plate(MCpaka.art, {-4.5, 40, 9, 30}, 4, palette::rubber);
    Drawing hand;
    kit::hand(hand, 26);
    MCpaka.art.add(hand, stage::at(0, 56));
    kit::ball(MCcep0.art, 0, 0, 3.5, palette::steel);
    kit::ball(MCcep.art, 0, 0, 3, palette::steel);
}

void HydraulicJack::addControls() {
    constexpr double y = 267;  // the middle of the bench
    kit::card(art, {136, y - 16, 204, 32});
    // Slow at the left, fast at the right.
    art.line(2, palette::softInk);
    for (const double x : {150.0, 304.0, 312.0, 320.0})
        art.polyline({{x, y - 5}, {x + 5, y}, {x, y + 5}});
    art.noLine();
    MCscroll1.moveTo(174, y);
    MCscroll1.setRange(0, 200, 100);
    MCscroll1.setThumb(20);
    MCscroll1.onChange = [this](double v) { rychlost = stage::cut(v); };

    bTeorie.onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };
    MCteorie.moveTo(294, 10);
    MCteorie.visible = false;
    kit::card(MCteorie.art, {0, 0, 140, 66});
    MCteorie.art.addCentred(stage::formula("p = {F_1}/{S_1} = {F_2}/{S_2}", 17, palette::ink),
                            {70, 33});
    raise(MCteorie);

    kit::ringWhile(jackButtons.tlacitkoG,
                   [this] { return kreslit && pocetZdvihu < pocetZdvihuMax; });
    const auto isOver = [this] { return pocetZdvihu >= pocetZdvihuMax || !drain.over(); };
    kit::paleWhile({&jackButtons.tlacitkoG}, isOver);
    kit::paleWhile({&jackButtons.tlacitkoY},
                   [this, isOver] { return isOver() || (rychlost == 0 && !kreslit); });
    jackButtons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    jackButtons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        pohybPaky();
    };
    jackButtons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    kit::ringWhile(tlacitkoG2, [this] { return demo.kreslit2; });
    kit::paleWhile({&tlacitkoG2, &tlacitkoY2}, [this] { return demo.isOver(); });
    tlacitkoG2.onTap = [this](auto&) { demo.kreslit2 = true; };
    tlacitkoY2.onTap = [this](auto&) {
        demo.kreslit2 = false;
        demo.pohybPistu12();
    };
    tlacitkoR2.onTap = [this](auto&) { demo.reset(); };
}

void HydraulicJack::nastaveni() {
    smer = 1;
    MCvzduch1.setHeight(0);
    MCvzduch2.setHeight(0);
    posun = -amplituda;
    MCpist2.y = largeY;
    placePump(leverY + posun);
    MCklapka1.goTo("start1");
    MCklapka2.goTo("start2");
    pocetZdvihu = 0;
    for (Item* stream : {&MColej1, &MColej2, &MColej3}) stream->setHeight(vyskaOlejeTece);
    levelOil();
    car.paint(kit::HSB2RGB(std::floor(550 * stage::random()) * 320 / 550, 100, 100));
}

void HydraulicJack::levelOil() {
    largeOil.y = MCpist2.y + 10;
    largeOil.setHeight(channelTop + 1 - largeOil.y);

    // What the pump draws is as free as the tank's oil, what it presses bears the car with the
    // rest; it changes once the valve opens that was shut: on its frame 1.
    const double left = smallX - smallDiameter / 2, right = smallX + smallDiameter / 2,
                 pistonY = MCpist1.y + pinToPiston;
    const bool isPressed = smer > 0 ? MCklapka2.frame() > 1 : MCklapka1.frame() == 1;
    pumpOil.pen.clear();
    pumpOil.pen.fill(isPressed ? pressedOil : freeOil)
        .polygon({{left - 1, pistonY},
                  {left - 1, intakeTop},
                  {valve1X, intakeTop},
                  {valve1X, tankBottom},
                  {left, tankBottom},
                  {left, channelTop},
                  {valve2X, channelTop},
                  {valve2X, channelBottom},
                  {right, channelBottom},
                  {right, pistonY}})
        .endFill();
    for (Item* stream : {&MColej1, &MColej2, &MColej3})
        stream->visible = stream->height() > vyskaOlejeTece;
    drainOil.visible = MColej1.visible;
}

void HydraulicJack::placePump(double y) {
    MCpaka.rotation = 270 - stage::degrees(std::atan2(y - leverY, pivotX - smallX));
    MCcep.y = MCpist1.y = y;
}

void HydraulicJack::pohybPaky() {
    if (pocetZdvihu >= pocetZdvihuMax) return;
    posun += smer * rychlost * prirustek;
    if (std::abs(posun) > amplituda) {
        const bool atBottom = posun > 0;
        posun = atBottom ? amplituda : -amplituda;
        smer = atBottom ? -1 : 1;
        ++pocetZdvihu;
        MCklapka1.goPlay(atBottom ? "start1" : "start2");
        MCklapka2.goPlay(atBottom ? "start2" : "start1");
    }
    placePump(leverY + posun);

    const int cycles = pocetZdvihu / 2;
    const double down = (posun + amplituda) / (2 * amplituda);  // 0 at the top, 1 at the bottom
    if (smer < 0) {
        // Oil is drawn from the tank: first from its neck, then from its body.
        const double n = cycles + 1 - down;
        MCvzduch1.setHeight(std::min(n * POMER2, maxVzduch1));
        if (n * POMER2 >= maxVzduch1) MCvzduch2.setHeight(n * POMER3);
    } else {
        MCpist2.y = largeY - (cycles + down) * POMER1;
    }
}

bool HydraulicJack::shrinkAir(double by) {
    const double air = MCvzduch2.height();
    // The stream has not reached the oil.
    if (MColej1.y + MColej1.height() <= MCvzduch2.y + air) return false;
    const double remaining = std::max(air - by, 0.0);
    MCvzduch2.setHeight(remaining);
    vratitPisty(remaining);
    return remaining == 0;
}

// The oil runs back into the tank.
void HydraulicJack::prepareDrain() {
    constexpr double openAt = 24, flowsAt = 18, valvesAt = 23;  // px that the screw is open
    const auto turnScrew = [this](double by) {
        MCsroub.x += by;
        MCsroub.goTo(3 - MCsroub.frame());
    };
    drain = {};
    drain.until([this, turnScrew] {
        const double open = MCsroub.x + 1 - poziceSroub;
        if (open > openAt) return true;  // red again: it goes no further
        turnScrew(1);
        if (open > flowsAt) {
            MColej1.setHeight(std::min(MColej1.height() + 2, vyskaOlejeTeceMax));
            if (MCpist2.y < largeY - 0.2) MCpist2.y += 0.2;
        }
        if (open > valvesAt) {
            MCklapka1.goTo("start2");
            MCklapka2.goTo("start1");
            rozdilPistu2 = MCpist2.y - pozicePistu2;
        }
        return open >= openAt;
    });
    // One stream after the other gets as long as it can, and the air goes faster with each.
    const auto grow = [this](Item& stream, double by, double air) {
        if (shrinkAir(air) || stream.height() >= vyskaOlejeTeceMax) return true;
        stream.setHeight(stream.height() + by);
        return false;
    };
    drain.until([this, grow] { return grow(MColej1, 5, 0.05); });
    drain.until([this, grow] { return grow(MColej2, 10, 0.1); });
    drain.until([this] { return shrinkAir(1); });
    drain.until([this, turnScrew] {
        MColej3.setHeight(MColej1.height());
        turnScrew(-1);
        if (MCsroub.x > poziceSroub) return false;
        MCsroub.x = poziceSroub;
        return true;
    });
    drain.once([this] { nastaveni(); });
}

void HydraulicJack::vratitPisty(double air) {
    MCpist2.y = std::min(largeY + maxPist2 * air / maxVzduch2 + rozdilPistu2, largeY);
    const double top = leverY - amplituda, airBefore = velikostVzduchu2;
    placePump(
        airBefore == 0
            ? top
            : std::max(pozicePistu1 - (pozicePistu1 - top) * (airBefore - air) / airBefore, top));
}

void HydraulicJack::tlacitkoKlikR() {
    if (MCvzduch1.height() == 0) return;  // the tank is full until the first stroke up
    kreslit = false;
    pozicePistu1 = MCpist1.y;
    pozicePistu2 = MCpist2.y;
    velikostVzduchu2 = MCvzduch2.height();
    prepareDrain();
}

}  // namespace

const stage::Registration here = stage::simulation<HydraulicJack>("mech_lis");

}  // namespace mech_lis
