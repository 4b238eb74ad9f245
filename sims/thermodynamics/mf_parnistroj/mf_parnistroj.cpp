// A steam locomotive: fire makes steam, steam pushes the piston, now from this side, now from the
// other. The valve sees to that, and the reversing lever has it run the other way.
#include <array>
#include <optional>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/noise.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/thermodynamics/mf_parnistroj/boiler.h"
#include "sims/thermodynamics/mf_parnistroj/linkage.h"
#include "sims/thermodynamics/mf_parnistroj/picture.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mf_parnistroj {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 1400, .height = 875, .framesPerSecond = 12};
constexpr kit::Sizes sizes{sceneSize};

constexpr double kopecMin = 250, kopecMax = 400;        // px: the hills' heights
constexpr double krajinaMin = -900, krajinaMax = 2300;  // px: there hills jump to the other end
constexpr double controlsY = 809;                       // px: the middle line of the controls

class SteamEngine : public stage::Module {
public:
    SteamEngine();

private:
    void buildLand();
    void buildBoiler();
    void buildCylinder();
    void addFlows();
    void addWheels();
    void addControls();

    void akceKresleni();   // every frame
    void animaceStroje();  // one step, and the whole machine
    void moveHills();
    void turnWheels();
    void showSteam(const ValveGear&);
    void trySmoke();

    void dejZpatecku(bool vpred);  // reverses the engine
    void zmena1();                 // takes the speed from its slider
    void velikostOhne();           // fire and bubbles by the speed
    void tlacitkoKlikZvuk();       // turns the sound on or off
    void silence();

    Ride ride;
    bool stranaPistu = false;  // live steam comes in before the piston, else behind it
    int i_kour = 0;            // steps since the last try to make a puff of smoke
    bool hraje = false;        // the sound plays
    stage::Sound lokomotivaZvuk{"lokomotivaZvuk", kit::noiseSound(kit::locomotive)};
    stage::Playback myChannel;  // the sound while it plays

    std::array<Item*, 6> MCkopec{};  // the hills
    Item* MCprazce;                  // the sleepers
    Smoke* MCkour;
    Boiler* MCkotel;
    std::array<Flame*, 8> MCohen{};
    Item *MCparaSeda, *MCparaCervena;       // steam in the cylinder: spent, live
    Item *MCparaCervena1, *MCparaCervena2;  // live, on its way there: behind the piston, before it
    Flow mainFlow{30}, domeFlow{20}, inletFlow{10}, exhaustFlow{19};  // frames of their puffs' way
    // Seen with live steam behind the piston, and before it.
    std::array<std::vector<Film*>, 2> sideFlows;
    std::array<Item*, 3> drivingWheels{};
    std::array<Item*, 2> smallWheels{};

    std::optional<Linkage> linkage;

    Item* MCsipka;                      // the way it goes
    Film* tlacitkoZvuk;                 // the sound's button
    std::optional<kit::Pair> rychlost;  // sets the speed
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

SteamEngine::SteamEngine() : Module(sceneSize) {
    buildLand();
    buildBoiler();
    buildCylinder();
    addFlows();
    addWheels();
    linkage.emplace(*this);
    addControls();

    velikostOhne();
    for (Flame* flame : MCohen) flame->light();
    const ValveGear start(0, 0);
    linkage->show(start);
    showSteam(start);
    everyFrame.start();
}

// --- The picture, from the back to the front

void SteamEngine::buildLand() {
    kit::outdoors(*this, horizonY);
    const double width = sceneSize.width + 2 * kit::beyond;
    backdrop.fill(0xB9B4AA).rect(-kit::beyond, railY - 6, width, 36).endFill();  // the gravel
    for (std::size_t i = 0; i < MCkopec.size(); ++i) {
        MCkopec[i] = &add("MCkopec" + std::to_string(i + 1));
        drawHill(MCkopec[i]->art);
        MCkopec[i]->moveTo(krajinaMin + (krajinaMax - krajinaMin) * (i + 0.4) / MCkopec.size(),
                           horizonY);
        MCkopec[i]->setHeight(std::floor(kopecMin + stage::random() * (kopecMax - kopecMin)));
    }
    MCprazce = &add("MCprazce");
    drawSleepers(MCprazce->art);
    add("rails").art.fill(0x7C8893).rect(-kit::beyond, railY, width, 9).endFill();
}

void SteamEngine::buildBoiler() {
    MCkour = &add<Smoke>("MCkour");
    MCkour->moveTo(chimney);
    drawBody(add("body").art);
    MCkotel = &add<Boiler>("MCkotel", ride);
    MCkotel->moveTo(boiler);
    drawFirebox(add("firebox").art);
    for (std::size_t i = 0; i < MCohen.size(); ++i) {
        MCohen[i] = &add<Flame>("MCohen" + std::to_string(i), int(i), ride);
        MCohen[i]->moveTo(firebox.x + 34 + 19.4 * double(i), firebox.bottom() - 8);
    }
    drawCoal(add("MCuhli").art);
}

void SteamEngine::buildCylinder() {
    drawSteamPipe(add("steamPipe").art);
    drawCylinder(add("cylinder").art);
    const auto addSteam = [this](const char* name, const stage::Rect& r, stage::Colour colour) {
        Item& item = add(name);
        item.moveTo(r.x, r.y);
        item.art.fill(stage::mix(colour, 0xFFFFFF, 0.25)).rect(0, 0, r.width, r.height).endFill();
        return &item;
    };
    MCparaSeda = addSteam("MCparaSeda", cylinder, spentSteam);
    MCparaCervena = addSteam("MCparaCervena", cylinder, liveSteam);
    const double passage = cylinder.y - valveChest.bottom();
    MCparaCervena1 =
        addSteam("MCparaCervena1", {portX[0] - 7, valveChest.bottom(), 14, passage}, liveSteam);
    MCparaCervena2 =
        addSteam("MCparaCervena2", {portX[1] - 7, valveChest.bottom(), 14, passage}, liveSteam);
    add("MCkonecPary").moveTo(cylinder.right(), cylinder.y);
    add("MCbod").moveTo(valveX, valveY);
}

void SteamEngine::addFlows() {
    const PuffLook exhaust{0x4F7DAE, 6.5}, fresh{0xC92A18, 6.5}, fromBoiler{0xD9604C, 9};
    const auto onSide = [this](int side, Film& film) { sideFlows[side].push_back(&film); };
    // What was behind the piston leaves while live steam comes in before it.
    onSide(1, exhaustFlow.addPuff(*this, "MCparaPohyb3_1", outOfCylinder[0], exhaust));
    onSide(1, exhaustFlow.addPuff(*this, "MCparaPohyb3_2", outOfCylinder[0], exhaust, 9.5));
    onSide(0, exhaustFlow.addPuff(*this, "MCparaPohyb3_11", outOfCylinder[1], exhaust));
    onSide(0, exhaustFlow.addPuff(*this, "MCparaPohyb3_22", outOfCylinder[1], exhaust, 9.5));

    onSide(0, inletFlow.addPuff(*this, "MCparaPohyb1_1", intoCylinder[0], fresh));
    onSide(0, inletFlow.addPuff(*this, "MCparaPohyb1_11", intoCylinder[0], fresh, 5));
    onSide(1, inletFlow.addPuff(*this, "MCparaPohyb1_2", intoCylinder[1], fresh));
    onSide(1, inletFlow.addPuff(*this, "MCparaPohyb1_22", intoCylinder[1], fresh, 5));

    for (int i = 0; i < 3; ++i)
        domeFlow.addPuff(*this, "MCparaPohyb2_" + std::to_string(i + 1), toDome, fromBoiler,
                         i * 20 / 3.0);
    for (int i = 0; i < 6; ++i)
        mainFlow.addPuff(*this, "MCparaPohyb" + std::to_string(i + 1), steamPipe, fresh, 5 * i);
}

void SteamEngine::addWheels() {
    for (std::size_t i = 0; i < smallWheels.size(); ++i) {
        smallWheels[i] = &add("maleKolo" + std::to_string(i + 1));
        drawSmallWheel(smallWheels[i]->art);
        smallWheels[i]->moveTo(smallWheelX[i], railY - polomer2);
    }
    for (std::size_t i = 0; i < drivingWheels.size(); ++i) {
        drivingWheels[i] = &add("velkeKolo" + std::to_string(i + 1));
        drawDrivingWheel(drivingWheels[i]->art);
        drivingWheels[i]->moveTo(axle.x + wheelPitch * (double(i) - 1), axle.y);
    }
    addPin(*drivingWheels[1], "MCbod", {0, crank});
}

void SteamEngine::addControls() {
    const Point left = kit::lowerLeft(*this);
    const kit::RunButtons buttons(*this, left, 0, kit::Run::pause);
    kit::ringWhile(buttons.tlacitkoG, [this] { return ride.kreslit || ride.zmenitSmer; });
    kit::paleWhile({&buttons.tlacitkoY, &buttons.tlacitkoR}, [this] { return ride.zmenitSmer; });
    buttons.tlacitkoG.onTap = [this](auto&) { ride.kreslit = !ride.zmenitSmer; };
    buttons.tlacitkoY.onTap = [this](auto&) { ride.kreslit = !ride.kreslit; };
    buttons.tlacitkoR.onTap = [this](auto&) { ride.kreslit = false; };
    tlacitkoZvuk = &kit::addSoundToggle(*this, "tlacitkoZvuk", 386, controlsY - 34, 1.7);
    tlacitkoZvuk->goTo(2);
    tlacitkoZvuk->onTap = [this](auto&) { tlacitkoKlikZvuk(); };

    // The direction: ticked, the engine goes forward, to the right.
    const double height = sizes.runButton;
    auto& cards = add("cards").art;
    kit::card(cards, {494, controlsY - height / 2, 212, height}, sizes.corner);
    kit::card(cards, {730, controlsY - height / 2, 642, height}, sizes.corner);
    auto& checkZpatecka = add<stage::CheckBox>("checkZpatecka", "", sizes.button);
    checkZpatecka.moveTo(506, controlsY - sizes.button / 2);
    checkZpatecka.setOn(true);
    checkZpatecka.onChange = [this](bool vpred) { dejZpatecku(vpred); };
    MCsipka = &add("MCsipka");
    MCsipka->moveTo(642, controlsY);
    kit::arrow(MCsipka->art, {-46, 0}, {46, 0}, palette::velocity, 12);

    const kit::PairRange range{.minimum = 0, .maximum = 200, .value = ride.rychlost, .step = 10};
    const kit::PairPlace place{
        .x = 752, .y = controlsY, .width = 600, .symbol = "v", .colour = palette::velocity};
    rychlost.emplace(*this, "1", range, place, [this] { zmena1(); });
}

// --- One frame

void SteamEngine::akceKresleni() {
    MCkour->advance();
    if (ride.kreslit) {
        animaceStroje();
    } else if (ride.zmenitSmer) {
        const bool atEnd = ride.moveLever();
        animaceStroje();
        if (atEnd) ride.kreslit = true, ride.zmenitSmer = false;
    }
}

void SteamEngine::animaceStroje() {
    ride.step();
    if (!ride.zmenitSmer) moveHills();
    turnWheels();

    const ValveGear gear(ride.angle(), ride.lever);
    linkage->show(gear);
    showSteam(gear);
    trySmoke();

    domeFlow.advance(ride.rychlost);
    if (ride.zmenitSmer) return;
    for (Flow* flow : {&mainFlow, &inletFlow, &exhaustFlow}) flow->advance(ride.rychlost);
}

// Far off as they are, they pass at 0.4 of the speed.
void SteamEngine::moveHills() {
    for (Item* hill : MCkopec) {
        hill->x -= (ride.vpred ? 1 : -1) * ride.rychlost / 30;
        if (ride.vpred && hill->x < krajinaMin) hill->x = krajinaMax;
        if (!ride.vpred && hill->x > krajinaMax) hill->x = krajinaMin;
    }
}

void SteamEngine::turnWheels() {
    for (Item* wheel : drivingWheels) wheel->rotation = stage::degrees(ride.angle());
    MCprazce->x = -std::fmod(ride.s, posunPrazcu);
    if (ride.zmenitSmer) return;

    // Faster than this one can't follow the spokes: then they only whirl.
    constexpr double fast = 40, turn = 20;  // px/s; degrees a frame
    const double rolled = stage::degrees(ride.rychlost * prirustek / polomer2);
    for (Item* wheel : smallWheels)
        wheel->rotation += (ride.vpred ? 1 : -1) * (ride.rychlost > fast ? turn : rolled);
}

void SteamEngine::showSteam(const ValveGear& gear) {
    constexpr double lap = 1.5;  // px: so near its middle the valve closes both ways
    const double offset = gear.MCsoupatkovaTyc.place.x - valveX;
    if (offset < -lap) stranaPistu = false;
    if (offset > lap) stranaPistu = true;

    const double piston = gear.MCpist.place.x + pistonRod;
    Item &behind = stranaPistu ? *MCparaSeda : *MCparaCervena,
         &inFront = stranaPistu ? *MCparaCervena : *MCparaSeda;
    behind.x = cylinder.x;
    behind.setWidth(piston - cylinder.x);
    inFront.x = piston;
    inFront.setWidth(cylinder.right() - piston);
    MCparaCervena1->visible = !stranaPistu;
    MCparaCervena2->visible = stranaPistu;
    for (int side = 0; side < 2; ++side)
        for (Film* flow : sideFlows[side]) flow->visible = stranaPistu == (side == 1);
}

void SteamEngine::trySmoke() {
    if (++i_kour < 4) return;
    i_kour = 0;
    if (stage::random() > 0.8 - 0.003 * ride.rychlost)
        MCkour->delatKour(ride.vpred ? ride.rychlost : -ride.rychlost);
}

// --- Reversing

void SteamEngine::dejZpatecku(bool vpred) {
    ride.kreslit = false;
    ride.zmenitSmer = true;
    ride.vpred = vpred;
    MCsipka->rotation = vpred ? 0 : 180;
    silence();
}

// --- The controls

void SteamEngine::zmena1() {
    ride.rychlost = rychlost->value();
    velikostOhne();
    if (ride.rychlost == 0) silence();
}

void SteamEngine::velikostOhne() {
    for (Flame* flame : MCohen) flame->setScale(flameSize(ride.rychlost));
    MCkotel->rychlostBublin = 0.1 * ride.rychlost;
}

void SteamEngine::tlacitkoKlikZvuk() {
    if (ride.zmenitSmer) return;
    if (hraje) return silence();
    hraje = true;
    myChannel = lokomotivaZvuk.play(1, stage::endlessly);
    tlacitkoZvuk->goTo(1);
}

void SteamEngine::silence() {
    hraje = false;
    myChannel.stop();
    tlacitkoZvuk->goTo(2);
}

const stage::Registration here = stage::simulation<SteamEngine>("mf_parnistroj");

}  // namespace
}  // namespace mf_parnistroj
