// Lift: a dryer blows air over a wing that can slide up two rods. Over the wing the air has the
// longer way and runs faster, and the wing rises.
#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_kridlo/picture.h"
#include "sims/mechanics/mech_kridlo/streamlines.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mech_kridlo {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;

constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s: a tick
constexpr int snimek1 = 55, snimek2 = 72;  // frames that end the dryer's way there, and back
constexpr double spinUpTime = 3;           // s until the rotor turns as fast as it will,
constexpr double fullSpin = 2.5;           // degrees a tick
constexpr double mouthRestY = mouth.y + dryerRise;  // px: y of the dryer's mouth before it rises

// --- The dryer in its moving form: from where it lies to where only its mouth is in the picture

class MCfen_1 : public Film {
public:
    MCfen_1();
    void switchOn();  // both flick the switch if needed
    void switchOff();

private:
    static constexpr int on = 10, off = 40;  // the switch's frames; it is off on the first one, too

    // The dryer itself, which moves, and the hand that holds it.
    Item &MCfenPohyb = add("MCfenPohyb"), &hand = MCfenPohyb.add("hand");

public:
    Item& MCrotor = MCfenPohyb.add("MCrotor");  // turns as it spins up,
    Item& blades = MCrotor.add("blades");       // and they go on at full speed
    Film& MCprepinac = MCfenPohyb.add<Film>("MCprepinac", off, Film::Draw{}, false);  // the switch
    Item& breeze = MCfenPohyb.add("breeze");
};

MCfen_1::MCfen_1() : Film(snimek2, {}, false) {
    drawDryer(MCfenPohyb.art);
    drawHand(hand.art);
    MCrotor.moveTo(rotorPlace);
    MCrotor.setScale(partScale);
    drawRotor(blades.art);
    MCprepinac.moveTo(switchPlace);
    MCprepinac.setScale(partScale);
    MCprepinac.draw([](Drawing& art, int frame) {
        drawSwitch(art, frame <= on ? stage::share(frame, 1, on) : stage::share(frame, 20, on));
    });
    for (const int end : {on, off}) MCprepinac.rule(end, [this] { MCprepinac.stop(); });

    pose([this](int frame) {
        constexpr Point lying{288, benchY - 198};  // the mouth; the handle stands on the bench
        // A hand comes, carries it there, brings it back and goes.
        constexpr int grasped = 10, putDown = snimek2 - 4;
        const double s = frame <= snimek1 ? stage::smooth(frame, grasped, snimek1)
                                          : stage::smooth(frame, putDown, snimek1 + 1);
        const double held = frame <= snimek1 ? stage::share(frame, 1, grasped)
                                             : stage::share(frame, snimek2, putDown);
        hand.moveTo(handle - Point{900 * (1 - held), 0});
        breeze.setScale(0.5 + 0.5 * s);  // it doesn't blow through the wing
        MCfenPohyb.moveTo(lying.x + (mouth.x - lying.x) * s, lying.y + (mouthRestY - lying.y) * s);
    });
    for (const int end : {1, snimek1}) rule(end, [this] { stop(); });
    rule(snimek2, [this] { switchOff(); });
}

void MCfen_1::switchOn() {
    if (MCprepinac.frame() != on) MCprepinac.goPlay(1);
}

void MCfen_1::switchOff() {
    if (MCprepinac.frame() == 1 || MCprepinac.frame() == off) return;
    MCprepinac.goTo(on);
    MCprepinac.play();
}

// --- The scene

// What happens, one after the other; the way back begins wherever red is pressed.
enum class Phase {
    spinUp,  // the dryer rests, or its rotor starts,
    come,    // the dryer comes,
    rise,    // the wing rises,
    flow,    // the air is seen
    fade,    // and fades,
    sink,    // the wing sinks,
    leave    // the dryer goes
};

class Wing : public stage::Module {
public:
    Wing();

private:
    void tlacitkoKlikG();     // taps on green: on from here,
    void tlacitkoKlikY();     // yellow: one tick,
    void tlacitkoKlikR();     // red: all the way back,
    void tlacitkoKlikZvuk();  // and the loudspeaker
    // Air blows, so there is a sound to switch on or off.
    bool blows() const { return kreslit && FAZE >= Phase::come && FAZE <= Phase::flow; }
    void playSound(bool);
    void showSound();

    void kresleni();  // a tick
    void stepPhase();
    void spinUp();
    void rise();
    void kresleniFAZE22();  // the wing sinks
    void flow();
    void placeWing();
    void showBreeze();
    void showBlowing(bool);

    Phase FAZE = Phase::spinUp;
    bool kreslit = false;          // it runs
    double CAS = 0;                // s within the phase
    double breezeTime = 0;         // s that the air has been blowing
    double prirustekRychlost = 0;  // degrees that the rotor turns a tick
    double prirustekStoupani = 1;  // px that the dryer falls a tick
    bool ZVUK = true;              // sound is wanted,
    bool HRAJE = false;            // and a sound plays

    Item& MCkridlo1 = add("MCkridlo1");  // the farther half of the wing,
    Item& rods = add("rods");
    Item& MCtyckyCary = add("MCtyckyCary");  // rings on the rods
    Item& MCkridlo2 = add("MCkridlo2");      // and the nearer one
    Streamlines streamlines{*this, linesY};
    Item& MCfen2 = add("MCfen2");  // the dryer that blows,
    Item &blades = MCfen2.add("blades"), &breeze = MCfen2.add("breeze");
    MCfen_1& MCfen1 = add<MCfen_1>("MCfen1");  // and the one on its way
    kit::RunButtons buttons{*this, kit::lowerLeft(*this)};
    Film& tlacitkoZvuk = kit::addSoundToggle(*this, "tlacitkoZvuk", 372, 710, 1.5);
    stage::Sound snd{"mech_kridlo_zvuk", kit::noiseSound(kit::blower)};
    stage::Playback myChannel;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       // No pause holds the dryer on its way back.
                                       if (kreslit || FAZE == Phase::leave) kresleni();
                                       showSound();
                                   }};
};

Wing::Wing() : Module(sceneSize) {
    kit::room(*this, benchY);
    for (const double x : {468, 796}) kit::shadow(*this, {x, benchY}, 88);
    drawWing(MCkridlo1.art, false);
    drawWing(MCkridlo2.art, true);
    drawRods(rods.art);
    drawRings(MCtyckyCary.art);
    Drawing dryer;
    drawWholeDryer(dryer);
    MCfen2.art.add(dryer, stage::at(mouth.x, mouthRestY - fen2Y));
    breeze.moveTo(mouth.x, mouthRestY - fen2Y);
    drawRotor(blades.art);
    blades.setScale(partScale);
    blades.moveTo(breeze.place() + rotorPlace);

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoZvuk.onTap = [this](auto&) { tlacitkoKlikZvuk(); };
    kit::addLogoButton(*this, {.inTheDark = true});

    MCfen2.y = fen2Y;
    placeWing();
    showBlowing(false);
    akceKresleni.start();
}

void Wing::showBlowing(bool on) {
    MCfen2.visible = on;
    MCfen1.visible = !on;
}

// The wing follows the dryer once the air holds it.
void Wing::placeWing() {
    const double risen = fen2Y - MCfen2.y;
    MCkridlo1.y = MCkridlo2.y = kridloY - std::max(0.0, risen - odstupKridel);
    MCtyckyCary.y = MCkridlo1.y - odstupPrekryt;
}

// --- Buttons

void Wing::playSound(bool on) {
    if (on == HRAJE) return;
    if (on)
        myChannel = snd.play(0.5, stage::endlessly);
    else
        myChannel.stop();
    HRAJE = on;
}

void Wing::tlacitkoKlikG() {
    kreslit = true;
    if (FAZE != Phase::spinUp) return;
    showBlowing(false);
    prirustekRychlost = CAS = 0;
    streamlines.start();
    MCfen1.switchOn();
    if (ZVUK) playSound(true);
}

void Wing::tlacitkoKlikY() {
    kreslit = false;
    kresleni();
    playSound(false);
}

// Everything runs back from where it stands, after a pause once green is pressed.
void Wing::tlacitkoKlikR() {
    if (FAZE == Phase::spinUp) {
        kreslit = false;
        prirustekRychlost = CAS = 0;
        showBlowing(false);
        MCfen1.switchOff();
        playSound(false);
        showBreeze();
    } else if (FAZE == Phase::come) {
        // The way back is shorter.
        MCfen1.goTo(snimek1 + (snimek2 - snimek1) * (snimek1 - MCfen1.frame()) / snimek1);
        MCfen1.play();
        FAZE = Phase::leave;
    } else if (FAZE == Phase::rise) {
        FAZE = Phase::sink;
    } else if (FAZE == Phase::flow) {
        FAZE = Phase::fade;
    }
}

void Wing::tlacitkoKlikZvuk() {
    if (HRAJE) {
        playSound(false);
        ZVUK = false;
    } else if (blows()) {
        playSound(true);
        ZVUK = true;
    }
}

// While the air blows the button says what is heard: after a pause nothing, until one asks for it.
void Wing::showSound() {
    tlacitkoZvuk.goTo((blows() ? HRAJE : ZVUK) ? 1 : 2);
    tlacitkoZvuk.alpha = HRAJE || blows() ? 1 : 0.4;
}

// --- One tick of a phase

void Wing::kresleni() {
    CAS += prirustek;
    stepPhase();
    if (FAZE != Phase::spinUp) MCfen1.blades.rotation += fullSpin;
    blades.rotation = MCfen1.MCrotor.rotation + MCfen1.blades.rotation;
    breezeTime += prirustek;
    showBreeze();
}

// The breeze shows until the streamlines do, and after them, until the dryer is switched off.
void Wing::showBreeze() {
    drawBreeze(MCfen1.breeze.pen, breezeTime, std::min(prirustekRychlost / fullSpin, 1.0));
    drawBreeze(breeze.pen, breezeTime, FAZE == Phase::flow ? 0 : 1);
}

void Wing::stepPhase() {
    switch (FAZE) {
        case Phase::spinUp:
        case Phase::come:
            return spinUp();
        case Phase::rise:
            return rise();
        case Phase::flow:
        case Phase::fade:
            return flow();
        case Phase::sink:
            return kresleniFAZE22();
        case Phase::leave:
            if (MCfen1.frame() < snimek2) return MCfen1.play();
            FAZE = Phase::spinUp;
            CAS = prirustekRychlost = 0;
            playSound(false);
            kreslit = false;
    }
}

void Wing::spinUp() {
    if (CAS <= spinUpTime) {
        prirustekRychlost += fullSpin * prirustek / spinUpTime;
        MCfen1.MCrotor.rotation += prirustekRychlost;
    } else if (MCfen1.frame() >= snimek1) {
        MCfen1.stop();
        showBlowing(true);
        FAZE = Phase::rise;
        CAS = 0;
    } else {
        FAZE = Phase::come;
        MCfen1.play();
    }
}

void Wing::rise() {
    if (MCfen2.y <= dryerWorkY) {
        FAZE = Phase::flow;
        return;
    }
    MCfen2.y -= 2 * std::sin(CAS) + 1;  // the dryer sinks back once on its way
    placeWing();
}

void Wing::flow() {
    if (!streamlines.areLaid()) streamlines.kresleni1();
    if (streamlines.kresleni2(FAZE == Phase::fade)) FAZE = Phase::sink;
}

void Wing::kresleniFAZE22() {
    if (MCfen2.y < fen2Y) {
        MCfen2.y += prirustekStoupani;
        ++prirustekStoupani;
        placeWing();
        return;
    }
    prirustekStoupani = 1;
    MCfen2.y = fen2Y;
    placeWing();
    showBlowing(false);
    MCfen1.goTo(snimek1 + 1);
    MCfen1.play();
    FAZE = Phase::leave;
}

const stage::Registration here = stage::simulation<Wing>("mech_kridlo");

}  // namespace
}  // namespace mech_kridlo
