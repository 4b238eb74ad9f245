// Length contraction. Einstein's truck is shortened by its speed, and its light runs over the road:
// it has to catch the front mirror, but meets the rear one halfway. Newton's truck keeps its length
// and takes its light along.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/run_buttons.h"
#include "sims/relativity/common/speed_handle.h"
#include "sims/relativity/str_kontrakce/lines.h"
#include "sims/relativity/str_kontrakce/truck.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace str_kontrakce {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double SVETLO = 40;            // px a frame: the light
constexpr double fastest = 230'000'000;  // m/s: that the handle gives
constexpr double sceneWidth = 800;
constexpr double newtonY = 178, einsteinY = 320;  // px: where the light runs
constexpr double roadBelow = 55;                  // px from there down to the road
constexpr double startX = 5;                      // px: where a truck is seen to wait
constexpr double rideEnd = 960;                   // px: where a truck is taken back
constexpr int runUp = 12;                         // frames: at most, until the torch lights
constexpr int longest = 120;                      // frames: at most, to leave

constexpr stage::Colour newtonColour = palette::velocity, einsteinColour = 0xE8912D;
constexpr stage::Colour lightColour = 0xE02020, wayColour = palette::velocity;
constexpr stage::Colour lengthColour = palette::position;

// What the speed makes of lengths and times.
struct Contraction {
    double POSUN = 5;  // px a frame: the trucks
    // The part of a length that is left; not v / c.
    double BETA() const { return std::sqrt(1 - POSUN * POSUN / (SVETLO * SVETLO)); }
    double ZKRACENA() const { return clockLength * BETA(); }  // px between the mirrors
    double VLEVO2() const { return VLEVO * BETA(); }          // px: the rear mirror
    double VPRAVO2() const { return VPRAVO * BETA(); }        // and the front one

    // Frames of Einstein's light on its way out and back, and px of the road that it covers.
    double CAS11() const { return ZKRACENA() / (SVETLO - POSUN); }
    double CAS12() const { return ZKRACENA() / (SVETLO + POSUN); }
    double NDELKA1() const { return POSUN * CAS11() + ZKRACENA(); }
    double NDELKA11() const { return ZKRACENA() - POSUN * CAS12(); }

    // Newton's light, which the truck takes along: frames out and back together, and px of the road
    // that it covers either way.
    double CAS2() const { return 2 * clockLength / SVETLO; }
    double NDELKA2() const { return clockLength + POSUN * CAS2() / 2; }
    double NDELKA22() const { return clockLength - POSUN * CAS2() / 2; }
};

enum Phase { waiting, coming, out, atFront, back, atRear, leaving };

// One truck's run; out and back are the ways of its light.
struct Ride {
    Phase phase = waiting;
    double approach = 0;    // px that it drives before its torch lights
    double lightsAt = 0;    // x at which that happens
    int frames = 0;         // since then, as long as the truck drove
    int turnedAt = 0;       // the frame at which the way out ended
    bool isHalted = false;  // a way has ended: no frames count, nothing bounces
    int framesAway = 0;     // since it drove off

    int framesBack() const { return frames - turnedAt; }
    // The part of that approach that a truck at x has behind it.
    double approached(double x) const {
        return phase == waiting ? 0 : std::min(1 - (lightsAt - x) / approach, 1.0);
    }
};

// Green starts a truck, yellow sends it on; each shows which truck.
constexpr double buttonWidth = 140, buttonHeight = 70;
void drawButton(stage::Drawing& art, bool isEinstein, bool start, stage::ButtonState state) {
    const stage::Colour colour = state == stage::ButtonState::disabled ? palette::rule
                                 : start                               ? palette::go
                                                                       : palette::step;
    art.fill(stage::mix(colour, palette::ink, 0.35));
    art.roundRect(0, 2, buttonWidth, buttonHeight - 2, 12).endFill();

    stage::Drawing face;  // sinks a little under the finger
    face.fill(colour).roundRect(0, 0, buttonWidth, buttonHeight - 3, 12).endFill();
    face.add(stage::outlines(isEinstein ? "Einstein" : "Newton",
                             {.size = 18, .colour = 0xFFFFFF, .bold = true}),
             stage::at(42, 10));
    face.fill(0xFFFFFF);
    if (!start) face.rect(14, 12, 5, 18);
    const double x = start ? 16 : 22;
    face.polygon({{x, 11}, {x + 14, 21}, {x, 31}}).endFill();

    stage::Drawing truck;
    truck.fill(0xFFFFFF).rect(0, 4, 92, 5).endFill();
    truck.fill(0xFFFFFF).rect(4, -8, 2.5, 12).rect(85, -8, 2.5, 12).endFill();
    truck.line(2, 0xFFFFFF).fill(isEinstein ? einsteinColour : newtonColour);
    truck.path("M94 -8H106L112 2V9H94Z").endFill().noLine();
    for (const double wheel : {12.0, 26.0, 102.0})
        truck.fill(0xFFFFFF).circle(wheel, 12, 4.5).endFill();
    face.add(truck, stage::at(buttonWidth / 2 - 56, 46));
    art.add(face, stage::at(0, state == stage::ButtonState::pressed ? 1.5 : 0));
}

class LengthContraction : public stage::Module {
public:
    LengthContraction();

private:
    void drawBackground();
    void placeItems();
    void addControls();
    stage::Button& addButton(const std::string& name, bool isEinstein, bool start);

    void tlacitkoKlikEinstein();
    void tlacitkoKlikNewton();
    void showButtons();
    bool bothWait() const { return einstein.phase == waiting && newton.phase == waiting; }

    void step();
    void sendOff(Truck&, Ride&);
    void approach(Truck&, Ride&);
    void driveOff(Truck&, Ride&);
    void stepEinstein();
    void stepNewton();
    void odrazy1();  // how far Einstein's light is
    void odrazy2();  // and Newton's
    void compareOut();
    void compareBack();
    void placeCopy(bool hasTorch);
    void measure(Measure&, double x, double length);  // shows there how long so many px are
    void clearComparison();

    void zmenaSipky();  // a new speed or length
    void restart();
    void restart1();  // Einstein's truck
    void restart2();  // Newton's
    void showStart();

    Contraction model;
    Ride einstein, newton;
    Phase comparedAt = waiting;  // where Newton's truck was last laid beside Einstein's

    // From back to front.
    Item &MCmrak1 = add("MCmrak1"), &MCmrak2 = add("MCmrak2");  // clouds
    // What is seen of a truck until its torch lights.
    Truck& start2 = add<Truck>("start2", newtonColour);
    Truck& start1 = add<Truck>("start1", einsteinColour);
    Truck& MCtruck2 = add<Truck>("MCtruck2", newtonColour);
    Truck& MCtruck1 = add<Truck>("MCtruck1", einsteinColour);
    Item &MCpravitko1 = add("MCpravitko1"), &MCpravitko2 = add("MCpravitko2");  // rulers
    // The ways of Einstein's truck (MCstopa) and of the light (MCcara) in his truck, 1, and in
    // Newton's, 2; with a doubled digit while the light comes back. MCstopa112 is how far the front
    // mirror has driven on since the light left it.
    Way& MCstopa1 = add<Way>("MCstopa1", wayColour, 4);
    Way& MCstopa11 = add<Way>("MCstopa11", wayColour, 4);
    Way& MCstopa112 = add<Way>("MCstopa112", wayColour, 4);
    Way& MCcara1 = add<Way>("MCcara1", lightColour, 5);
    Way& MCcara11 = add<Way>("MCcara11", lightColour, 5, true);
    Way& MCcara2 = add<Way>("MCcara2", lightColour, 5);
    Way& MCcara22 = add<Way>("MCcara22", lightColour, 5, true);
    Measure& MCdrahavt1 = add<Measure>("MCdrahavt1", "v t_1", wayColour);
    Measure& MCdrahact1 = add<Measure>("MCdrahact1", "c t_1", lightColour);
    Measure& MCdrahavt2 = add<Measure>("MCdrahavt2", "v t_2", wayColour);
    Measure& MCdrahact2 = add<Measure>("MCdrahact2", "c t_2", lightColour);
    Measure& MCdrahal = add<Measure>("MCdrahal", "l", lengthColour, Measure::toX);
    Measure& MCdrahal0 = add<Measure>("MCdrahal0", "l_0", lengthColour, Measure::toX);
    kit::SpeedHandle speedHandle{*this,
                                 {.length = 672,
                                  .fastest = fastest,
                                  .light = SVETLO,
                                  .c = {62, 15},  // above the handle, where no hand covers them
                                  .v = {288, 15},
                                  .card = {8, 8, 754, 116},
                                  .atFirst = 0.6}};
    Item& betaSign = add("betaSign");
    stage::Text& textbeta = add<stage::Text>(
        "textbeta", "", stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true});
    Item& card = add("card");
    stage::Stepper& MCzadani = add<stage::Stepper>("MCzadani", 176, 42);  // here l_0 is entered
    Measure& MCvysledek = add<Measure>("MCvysledek", "l = l_0 sqrt{1 - {v^2}/{c^2}}", lengthColour);
    std::array<stage::Button*, 5> newtonButtons;
    std::array<stage::Button*, 3> einsteinButtons;
    stage::Sound rana{"rana", kit::bangSound()};
    stage::EveryFrame akceKresleni{*this, [this] { step(); }};
};

LengthContraction::LengthContraction() : Module({sceneWidth, 500}) {
    drawBackground();
    placeItems();
    addControls();
    speedHandle.mayMove = [this] { return bothWait(); };
    speedHandle.onMove = [this] { zmenaSipky(); };
    zmenaSipky();
    akceKresleni.start();
}

void LengthContraction::drawBackground() {
    constexpr double horizon = newtonY + 20;
    kit::outdoors(*this, horizon);
    for (const auto& [x, height] : {std::pair{-210, 24}, std::pair{-180, 30}, std::pair{690, 30},
                                    std::pair{722, 22}, std::pair{748, 27}, std::pair{930, 28}})
        kit::tree(backdrop, x, horizon + 3, height, x % 3 == 0 ? 1 : 0);
    for (const double y : {newtonY + roadBelow, einsteinY + roadBelow}) {
        const double height = y > 300 ? 44 : 26, above = 12;  // the near road is the wider one
        backdrop.fill(0x77828D)
            .rect(-kit::beyond, y - above, 2 * kit::beyond + sceneWidth, height)
            .endFill();
        backdrop.fill(0xFFFFFF, 0.8);
        backdrop.rect(-kit::beyond, y - above, 2 * kit::beyond + sceneWidth, 1.5).endFill();
    }
    kit::cloud(MCmrak1.art, 640, 152, 90);
    kit::cloud(MCmrak2.art, 110, 156, 80);
}

void LengthContraction::placeItems() {
    MCtruck1.y = start1.y = einsteinY;
    MCtruck2.y = start2.y = newtonY;
    // The light back runs a little below the light out; the ways of the truck lie on its road.
    MCcara1.y = einsteinY - 11;
    MCcara11.y = MCstopa112.y = einsteinY + 1;
    MCcara2.y = newtonY - 11;
    MCcara22.y = newtonY + 1;
    MCstopa1.y = MCstopa11.y = einsteinY + roadBelow + 6;
    MCdrahavt1.y = einsteinY + roadBelow + 12;
    MCdrahavt2.y = einsteinY + roadBelow + 16;
    MCdrahact1.y = MCdrahact2.y = einsteinY - 43;
    MCdrahal.y = einsteinY - 66;
    MCdrahal0.y = newtonY - 43;
    MCpravitko1.y = einsteinY + 9;
    MCpravitko2.y = newtonY + 9;
    kit::ruler(MCpravitko2.art, clockLength, 12, clockLength / 10, 2);
}

void LengthContraction::addControls() {
    const double rootX = 500;  // px
    betaSign.art.add(stage::formula("sqrt{1 - v^2 / c^2} =", 16, palette::ink),
                     stage::at(rootX, 14));
    textbeta.moveTo(rootX + stage::formulaWidth("sqrt{1 - v^2 / c^2} =", 16) + 6, 15);

    kit::card(card.art, {312, 422, 480, 70});
    card.art.add(stage::formula("l_0 =", 22, lengthColour), stage::at(326, 442));
    card.art.add(stage::formula("[cm]", 18, lengthColour), stage::at(552, 446));
    MCzadani.moveTo(372, 436);
    MCzadani.setFormat({.size = 26});
    MCzadani.setRange(0, 10000, 1, 1000);
    MCzadani.onChange = [this](double) { zmenaSipky(); };
    MCvysledek.moveTo(588, 445);
    MCvysledek.isOnCard = true;

    for (std::size_t i = 0; i < newtonButtons.size(); ++i) {
        newtonButtons[i] = &addButton("tlacitko" + std::to_string(i + 1) + "N", false, i == 0);
        newtonButtons[i]->onTap = [this](auto&) { tlacitkoKlikNewton(); };
    }
    for (std::size_t i = 0; i < einsteinButtons.size(); ++i) {
        einsteinButtons[i] = &addButton("tlacitko" + std::to_string(i + 1) + "E", true, i == 0);
        einsteinButtons[i]->onTap = [this](auto&) { tlacitkoKlikEinstein(); };
    }
    // At rest no truck would ever arrive.
    kit::paleWhile({newtonButtons[0], einsteinButtons[0]}, [this] { return model.POSUN == 0; });
}

stage::Button& LengthContraction::addButton(const std::string& name, bool isEinstein, bool start) {
    auto& b = add<stage::Button>(name, "", buttonWidth, buttonHeight);
    b.moveTo(isEinstein ? 160 : 12, 422);
    b.setLook([isEinstein, start](stage::Drawing& art, stage::ButtonState state) {
        drawButton(art, isEinstein, start, state);
    });
    return b;
}

// --- The buttons

void LengthContraction::showButtons() {
    newtonButtons[0]->visible = einsteinButtons[0]->visible = bothWait();
    einsteinButtons[1]->visible = einstein.phase == atFront;
    einsteinButtons[2]->visible = einstein.phase == back || einstein.phase == atRear;
    newtonButtons[1]->visible = newton.phase == out;
    newtonButtons[2]->visible = newton.phase == atFront;
    newtonButtons[3]->visible = newton.phase == back;
    newtonButtons[4]->visible = newton.phase == atRear;
}

// Einstein's light takes the ride on, too: to either mirror, where it waits for the next button.
void LengthContraction::tlacitkoKlikEinstein() {
    if (einstein.phase == waiting) {
        sendOff(MCtruck1, einstein);
    } else if (einstein.phase == atFront) {
        MCtruck1.showTorch(false);
        for (Item* text : {&MCdrahavt1, &MCdrahact1, &MCdrahal, &MCdrahal0}) text->visible = false;
        einstein.phase = back;
    } else if (einstein.phase == atRear) {
        clearComparison();
        einstein.phase = leaving;
    }
    showButtons();
}

void LengthContraction::tlacitkoKlikNewton() {
    if (newton.phase == waiting) {
        sendOff(MCtruck2, newton);
    } else if (newton.phase == out) {  // a tap ends it here, also before the mirror
        newton.isHalted = true;
        newton.turnedAt = newton.frames;
        MCtruck2.shine(false);
        MCcara2.visible = false;
        newton.phase = atFront;
    } else if (newton.phase == atFront) {
        MCtruck2.showTorch(false);
        newton.phase = back;
    } else if (newton.phase == back) {
        newton.isHalted = true;
        MCcara22.visible = false;
        newton.phase = atRear;
    } else if (newton.phase == atRear) {
        newton.phase = leaving;
    }
    showButtons();
}

// --- A frame

void LengthContraction::step() {
    stepEinstein();
    stepNewton();
    if (!einstein.isHalted) MCtruck1.bounce();
    if (!newton.isHalted && comparedAt == waiting) MCtruck2.bounce();
    showButtons();
    showStart();
}

// A truck's torch lights at the first place from startX on that it reaches in whole steps. A slow
// truck sets out nearer: nothing else can be done while it is on its way.
void LengthContraction::sendOff(Truck& truck, Ride& ride) {
    const double steps = std::ceil((startX - truck.x) / model.POSUN);
    ride.lightsAt = truck.x + steps * model.POSUN;
    ride.approach = std::min<double>(steps, runUp) * model.POSUN;
    truck.x = ride.lightsAt - ride.approach;
    ride.phase = coming;
}

void LengthContraction::approach(Truck& truck, Ride& ride) {
    if (truck.x < ride.lightsAt - model.POSUN / 2) {
        truck.x += model.POSUN;
        return;
    }
    truck.x = ride.lightsAt;
    truck.shine(true);
    rana.play();
    ride.phase = out;
}

void LengthContraction::driveOff(Truck& truck, Ride& ride) {
    truck.x += model.POSUN;
    if (truck.x > rideEnd || ++ride.framesAway == longest) restart();
}

// --- Einstein's truck

void LengthContraction::stepEinstein() {
    if (einstein.phase == coming) {
        approach(MCtruck1, einstein);
        if (einstein.phase == coming) return;
        for (Way* way : {&MCcara1, &MCstopa1}) way->lay(MCtruck1.x + model.VLEVO2(), 1);
    } else if (einstein.phase == leaving) {
        driveOff(MCtruck1, einstein);
    } else if (einstein.phase != waiting) {
        odrazy1();
    }
}

void LengthContraction::odrazy1() {
    Ride& ride = einstein;
    if (ride.phase == atFront && comparedAt != atFront) compareOut();
    if (ride.phase == atRear && comparedAt != atRear) compareBack();
    if (!ride.isHalted) ++ride.frames;

    if (ride.phase == out) {
        const double t = std::min<double>(ride.frames, model.CAS11());
        MCcara1.setWidth(SVETLO * t);
        MCstopa1.setWidth(model.POSUN * t);
        MCtruck1.x = ride.lightsAt + model.POSUN * t;
        ride.isHalted = t < ride.frames;
        if (!ride.isHalted) return;
        ride.turnedAt = ride.frames;
        ride.phase = atFront;
    } else if (ride.phase == back) {
        const double t = std::min<double>(ride.framesBack(), model.CAS12());
        MCcara11.lay(MCcara1.end(), SVETLO * t);
        MCstopa11.lay(MCstopa1.end(), model.POSUN * t);
        ride.isHalted = t < ride.framesBack();
        MCtruck1.x = ride.lightsAt + model.POSUN * (model.CAS11() + t);
        if (ride.isHalted) ride.phase = atRear;
    }
}

// Newton's truck is laid beside the shortened one, with rulers on both.
void LengthContraction::placeCopy(bool hasTorch) {
    comparedAt = einstein.phase;
    MCtruck2.showTorch(hasTorch);
    MCtruck2.x = std::min(MCtruck1.x, sceneWidth - MCtruck2.width());
    MCpravitko1.x = MCtruck1.x + model.VLEVO2();
    MCpravitko2.x = MCtruck2.x + VLEVO;
    MCpravitko1.visible = MCpravitko2.visible = true;
    measure(MCdrahal, MCtruck1.x + model.VPRAVO2(), model.ZKRACENA());
    measure(MCdrahal0, MCtruck2.x + VPRAVO, clockLength);
}

void LengthContraction::measure(Measure& text, double x, double length) {
    text.x = x;
    text.setValue(MCzadani.value() * length / clockLength);
    text.visible = true;
}

// Out: c t1 = l + v t1.
void LengthContraction::compareOut() {
    MCtruck1.shine(false);
    placeCopy(false);
    measure(MCdrahavt1, MCstopa1.x + 3, model.POSUN * model.CAS11());
    measure(MCdrahact1, MCcara1.x + 3, model.NDELKA1());
}

// Back: c t2 = l - v t2.
void LengthContraction::compareBack() {
    placeCopy(true);
    measure(MCdrahavt2, MCstopa11.x + 10, model.POSUN * model.CAS12());
    measure(MCdrahact2, MCcara11.end() + 3, model.NDELKA11());
    MCstopa112.lay(MCcara11.x, MCtruck1.x + model.VPRAVO2() - MCcara11.x + 1);
}

void LengthContraction::clearComparison() {
    for (Item* item : std::initializer_list<Item*>{
             &MCdrahavt1, &MCdrahact1, &MCdrahavt2, &MCdrahact2, &MCdrahal, &MCdrahal0, &MCcara1,
             &MCcara11, &MCstopa1, &MCstopa11, &MCstopa112, &MCpravitko1, &MCpravitko2})
        item->visible = false;
    comparedAt = waiting;
    restart2();
}

// --- Newton's truck

void LengthContraction::stepNewton() {
    if (newton.phase == coming) approach(MCtruck2, newton);
    if (newton.phase == leaving)
        driveOff(MCtruck2, newton);
    else if (newton.phase > coming)
        odrazy2();
}

void LengthContraction::odrazy2() {
    Ride& ride = newton;
    if (!ride.isHalted) ++ride.frames;
    if (ride.phase == out) {
        ride.isHalted = (SVETLO + model.POSUN) * ride.frames > model.NDELKA2();
        if (!ride.isHalted) MCtruck2.x = ride.lightsAt + ride.frames * model.POSUN;
        MCcara2.lay(MCtruck2.x + VLEVO, std::min(SVETLO * ride.frames, clockLength));
    } else if (ride.phase == back) {
        ride.isHalted = (SVETLO - model.POSUN) * ride.framesBack() > model.NDELKA22();
        if (!ride.isHalted) MCtruck2.x = ride.lightsAt + ride.frames * model.POSUN;
        MCcara22.lay(MCtruck2.x + VPRAVO, std::min(SVETLO * ride.framesBack(), clockLength));
    }
}

// --- A new speed, and back to the start

void LengthContraction::zmenaSipky() {
    model.POSUN = speedHandle.POSUN;
    const double beta = stage::rounded(model.BETA(), 3);
    textbeta.setText(beta == 1 && model.POSUN > 0 ? "0.999" : stage::text(beta));  // 1 only at rest
    MCtruck1.setWidth(MCtruck2.width() * model.BETA());
    MCpravitko1.art.clear();
    kit::ruler(MCpravitko1.art, model.ZKRACENA(), 12, clockLength / 10, 2);
    MCvysledek.setValue(MCzadani.value() * model.BETA());
    restart();
}

void LengthContraction::restart() {
    clearComparison();
    restart1();
    showButtons();
    showStart();
}

void LengthContraction::restart1() {
    einstein = {};
    MCtruck1.x = -MCtruck1.width();
    MCtruck1.resetTorch();
}

void LengthContraction::restart2() {
    newton = {};
    MCcara2.visible = MCcara22.visible = false;
    MCtruck2.x = -MCtruck2.width();
    MCtruck2.resetTorch();
}

// A truck waits at rest, at its full length. Started, it takes a run-up, and has its speed as its
// torch lights; Einstein's gets shorter as it gets faster.
void LengthContraction::showStart() {
    constexpr double fade = 12;  // frames: a slow truck is taken back in plain view
    const struct {
        Truck &truck, &start;
        const Ride& ride;
        bool isUnderWay;
    } trucks[] = {{MCtruck1, start1, einstein, einstein.phase > coming},
                  {MCtruck2, start2, newton, newton.phase > coming || comparedAt != waiting}};
    for (const auto& [truck, start, ride, isUnderWay] : trucks) {
        truck.alpha = isUnderWay ? stage::share(longest - ride.framesAway, 0, fade) : 0;
        start.visible = !isUnderWay;
        const double t = ride.approached(truck.x), back = ride.approach * t * t * (1 - t);
        start.x = startX + (ride.lightsAt - startX) * stage::smooth(t, 0, 1) - back;
    }
    const double t = einstein.approached(MCtruck1.x);
    start1.scaleX = Contraction{model.POSUN * t * (3 * t - 2)}.BETA();  // its speed in the run-up
}

}  // namespace

const stage::Registration here = stage::simulation<LengthContraction>("str_kontrakce");

}  // namespace str_kontrakce
