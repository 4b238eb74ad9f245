// Lift: a dryer blows air over a wing that can slide up two rods. Over the wing the air has the
// longer way and runs faster, and the wing rises.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_kridlo/streamlines.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mech_kridlo {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double fps = 24, prirustek = 1 / fps;  // ticks a second; s
constexpr stage::SceneSize sceneSize{1280, 800, fps};
constexpr kit::Sizes sizes{sceneSize};
constexpr double benchY = 692;                     // px: y of the bench
constexpr int snimek1 = 55, snimek2 = 72;          // where the dryer's way there and back ends
constexpr double fen2Y = 2596, dryerWorkY = 2400;  // px: the blowing dryer at rest and at work
constexpr double dryerRise = fen2Y - 2397.7;       // px: its last step goes beyond that
constexpr double kridloY = 608;                    // px: the wing at rest
constexpr double odstupKridel = 28;   // px that the dryer rises before the wing follows
constexpr double odstupPrekryt = 15;  // px from the wing up to the rings on the rods
constexpr double spinUpTime = 3;      // s until the rotor turns as fast as it will,
constexpr double fullSpin = 2.5;      // degrees a tick

// Where the wing and the dryer stand among the streamlines once they have risen.
constexpr double linesY = 150;  // px: the lines' own 0
constexpr double wingWorkY = kridloY - (dryerRise - odstupKridel);
constexpr double leftRodX = 470, rightRodX = 800;  // px

// The wing lies between the streamlines next to it: both faces from the nose to the tail, px below
// the lines' own 0.
constexpr Point upperFace[] = {{338, 86},  {341, 75},  {351, 65},  {372, 50},  {400, 35},
                               {432, 26},  {480, 25},  {540, 37},  {600, 56},  {680, 92},
                               {760, 130}, {840, 167}, {920, 199}, {980, 219}, {1036, 238}};
constexpr Point lowerFace[] = {{338, 86},  {341, 92},  {351, 96},  {372, 98},  {410, 103},
                               {460, 118}, {520, 133}, {600, 154}, {680, 172}, {760, 188},
                               {840, 203}, {920, 219}, {980, 230}, {1036, 238}};

// A smooth line through some points.
std::vector<Point> smoothCurve(const Point* points, int count) {
    constexpr int steps = 6;  // from point to point
    std::vector<Point> curve;
    for (int i = 0; i + 1 < count; ++i) {
        const Point a = points[std::max(i - 1, 0)], b = points[i], c = points[i + 1],
                    d = points[std::min(i + 2, count - 1)];
        for (int k = 0; k < steps; ++k) {
            const double t = double(k) / steps, t2 = t * t, t3 = t2 * t;
            curve.push_back(b * (1 - 2.5 * t2 + 1.5 * t3) + c * (0.5 * t + 2 * t2 - 1.5 * t3) +
                            a * (-0.5 * t + t2 - 0.5 * t3) + d * (0.5 * t3 - 0.5 * t2));
        }
    }
    curve.push_back(points[count - 1]);
    return curve;
}

std::vector<Point> wingOutline(Point offset) {
    std::vector<Point> outline = smoothCurve(upperFace, int(std::size(upperFace)));
    const std::vector<Point> underside = smoothCurve(lowerFace, int(std::size(lowerFace)));
    outline.insert(outline.end(), underside.rbegin() + 1, underside.rend() - 1);
    for (Point& p : outline) p = p + offset + Point{0, linesY - wingWorkY};
    return outline;
}

// The y of a face at x, with the wing at 0.
double faceY(const std::vector<Point>& curve, double x) {
    const auto next = std::find_if(curve.begin(), curve.end(), [x](Point p) { return p.x >= x; });
    return next->y + linesY - wingWorkY;
}

// The nearer half, in front of the rods, and the farther one behind them.
void drawWing(Drawing& art, bool isNear) {
    const kit::Tone t = kit::tone(0x8FB4D6);
    constexpr Point toFarFace{9, -8};  // px to the wing's far face
    constexpr int layers = 9;
    if (!isNear) {
        art.line(sizes.outline, t.edge).polygon(wingOutline(toFarFace)).noLine();
        for (int i = layers; i >= 0; --i) {
            const stage::Colour colour = stage::mix(t.lit, 0xFFFFFF, 0.3);
            art.fill(colour).polygon(wingOutline(toFarFace * (double(i) / layers))).endFill();
        }
        const Point tail = *std::rbegin(upperFace) + Point{0, linesY - wingWorkY};
        art.line(sizes.outline, t.edge).moveTo(tail);
        art.lineTo(tail.x + toFarFace.x, tail.y + toFarFace.y).noLine();
        return;
    }
    art.line(sizes.outline, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
                             .box = {300, -280, 740, 230},
                             .turn = 75});
    art.polygon(wingOutline({})).endFill();
    art.line(sizes.curve, 0xFFFFFF, 0.7);  // the light along its back
    std::vector<Point> shine = smoothCurve(upperFace + 3, 8);
    for (Point& p : shine) p = p + Point{2, 12 + linesY - wingWorkY};
    art.polyline(shine).noLine();
}

// Two rods with collars on which the wing rests.
void drawRods(Drawing& art) {
    const std::vector<Point> underside = smoothCurve(lowerFace, int(std::size(lowerFace)));
    for (const double x : {leftRodX, rightRodX}) {
        kit::plate(art, {x - 5, 40, 10, benchY - 40}, 3, palette::steel);
        kit::plate(art, {x - 44, benchY - 12, 88, 14}, 4, palette::wood);
        kit::plate(art, {x - 15, kridloY + faceY(underside, x) - 3, 30, 14}, 4, palette::brass);
    }
}

// The air that will come: pale lines around the resting wing, that fade at both ends.
void drawWaitingAir(Drawing& art) {
    constexpr double from = 306, to = 1130, step = 8, fadeIn = 90, fadeOut = 260;  // px
    constexpr double down = kridloY - wingWorkY;
    constexpr stage::Colour air = 0x4F8FC8;
    for (int i = 0; i < lineCount; ++i) {
        const auto point = [i](double x) { return Point{x, linesY + down + streamlineY(i, x)}; };
        for (double x = from; x < to; x += step) {
            const double strength = std::min({1.0, (x - from) / fadeIn, (to - x) / fadeOut});
            art.line({.width = sizes.curve,
                      .colour = air,
                      .alpha = 0.45 * strength,
                      .cap = stage::Cap::flat});
            art.moveTo(point(x)).lineTo(point(x + step));
        }
        art.noLine();
        for (const double x : {400.0, 860.0}) {
            const Point direction = point(x) - point(x - step);
            Drawing tip;
            kit::arrowHead(tip, stage::mix(air, 0xFFFFFF, 0.35),
                           stage::degrees(std::atan2(direction.y, direction.x)), 20);
            art.add(tip, stage::at(point(x)));
        }
    }
}

// The dryer: its mouth at the right ends at x = 0, the middle of the mouth at y = 0. A wide nozzle
// spreads the air over the wing's height.
void drawDryer(Drawing& art) {
    const kit::Tone body = kit::tone(0xD2586B);
    art.line(sizes.outline, body.edge).fill(body.shaded);  // the handle
    art.path("M-210 45L-165 45L-176 186Q-178 198 -190 198H-206Q-218 198 -217 186Z").endFill();
    art.fill(stage::Gradient{.stops = {{0, body.shine}, {0.3, body.lit}, {1, body.shaded}},
                             .box = {-280, -65, 220, 130},
                             .turn = 90});
    art.path("M-75 -62H-215A63 62 0 0 0 -215 62H-75Z").endFill();
    art.line(sizes.outline, 0x222B33);  // the nozzle
    art.fill(stage::Gradient{.stops = {{0, 0x6B7885}, {0.35, 0x4A5561}, {1, 0x2B343D}},
                             .box = {-80, -124, 80, 248},
                             .turn = 90});
    art.path("M-80 -56Q-64 -112 -30 -120L-7 -124V124L-30 120Q-64 112 -80 56Z").endFill().noLine();
    art.fill(0x12181E).ellipse(-7, 0, 8, 122).endFill();
    art.line(sizes.outline, body.edge).fill(0x2B333B).circle(-215, 0, 42).endFill().noLine();
}

// Who holds it: the fist closes around the handle's middle, which lies at (0, 0).
void drawHand(Drawing& art) {
    constexpr double size = 95;  // px
    Drawing hand;
    kit::plate(hand, {0.8 * size, -0.25 * size, 2000, 0.5 * size}, 10, palette::accent);
    kit::hand(hand, size);
    art.add(hand, {-1, 0, 0, 1, 0, 0});
}

// The air that leaves the mouth, as dashes that run away from it and fade; `time` in s.
void drawBreeze(Drawing& pen, double time, double power) {
    constexpr double reach = 250, length = 44, spacing = 84, speed = 420;  // px, px/s
    constexpr int streams = 7;
    pen.clear();
    if (power <= 0) return;
    for (int i = 0; i < streams; ++i) {
        const double y = 33.0 * (i - streams / 2);
        const double offset = std::fmod(speed * time + 37 * i, spacing);
        for (double x = offset; x + length < reach; x += spacing) {
            const double strength = 0.8 * power * std::min(1.0, 1.2 - (x + length) / reach);
            pen.line(sizes.curve, 0x5F9BD0, strength).moveTo(x, y).lineTo(x + length, y);
        }
    }
    pen.noLine();
}

// Three blades around a hub.
void drawRotor(Drawing& art) {
    art.line(1, 0x6D7A86).fill(0xB9C4CE);
    for (int i = 0; i < 3; ++i) {
        const double a = stage::radians(120 * i);
        const auto point = [a](double x, double y) { return stage::turned({x, y}, a); };
        art.polygon({point(0, -9), point(44, -26), point(72, -14), point(74, 8), point(40, 10),
                     point(0, 9)});
    }
    art.endFill().noLine();
    kit::ball(art, 0, 0, 14, palette::steel);
}

// The dryer's switch. Its button is up and green when it is on: 1.
void drawSwitch(Drawing& art, double on) {
    art.line(2, 0x5A2430).fill(0x2B333B).roundRect(-17, -44, 34, 88, 14).endFill().noLine();
    art.fill(stage::mix(0x9AA5AF, 0x3ED07A, on)).circle(0, 24 - 48 * on, 15).endFill();
}

// Px from the mouth's middle; both are drawn half as large.
constexpr Point rotorPlace{-215, 0}, switchPlace{-189, 90};

// --- The dryer in its moving form: from where it lies to where only its mouth is in the picture

class MCfen_1 : public Film {
public:
    MCfen_1();
    void switchOn();  // they play its switch, if there is something to change
    void switchOff();

private:
    static constexpr int on = 10, off = 40;  // the switch's frames; it is off on the first one, too

    // The dryer itself, which moves, and the hand that holds it.
    Item &MCfenPohyb = add("MCfenPohyb"), &hand = MCfenPohyb.add("hand");

public:
    Item& MCrotor = MCfenPohyb.add("MCrotor");
    Film& MCprepinac = MCfenPohyb.add<Film>("MCprepinac", off, Film::Draw{}, false);  // the switch
    Item& breeze = MCfenPohyb.add("breeze");
};

constexpr Point mouth{62, linesY + 3 * odstupProudnic};  // the mouth's middle at work
constexpr Point handle{-193, 145};                       // the handle's middle, from there
constexpr double mouthRestY = mouth.y + dryerRise;       // its y at rest

MCfen_1::MCfen_1() : Film(snimek2, {}, false) {
    drawDryer(MCfenPohyb.art);
    drawHand(hand.art);
    MCrotor.moveTo(rotorPlace);
    MCrotor.setScale(0.5);
    drawRotor(MCrotor.art);
    MCprepinac.moveTo(switchPlace);
    MCprepinac.setScale(0.5);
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
        breeze.scaleX = 0.5 + 0.5 * s;  // it doesn't blow through the wing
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
    // There is sound to switch.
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
    bool HRAJE = false;            // and there is some

    Item& waitingAir = add("waitingAir");  // until the first touch
    Item& MCkridlo1 = add("MCkridlo1");    // the farther half of the wing,
    Item& rods = add("rods");
    Item& MCtyckyCary = add("MCtyckyCary");  // rings on the rods
    Item& MCkridlo2 = add("MCkridlo2");      // and the nearer one
    Streamlines streamlines{*this, linesY};
    Item& MCfen2 = add("MCfen2");  // the dryer that blows,
    Item& breeze = MCfen2.add("breeze");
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
    drawWaitingAir(waitingAir.art);
    drawWing(MCkridlo1.art, false);
    drawWing(MCkridlo2.art, true);
    drawRods(rods.art);
    // Rings on the rods, which show how far the wing has come.
    const std::vector<Point> topside = smoothCurve(upperFace, int(std::size(upperFace)));
    for (const double x : {leftRodX, rightRodX})
        kit::plate(MCtyckyCary.art, {x - 12, faceY(topside, x) + odstupPrekryt - 15, 24, 9}, 3,
                   palette::rubber);
    Drawing dryer;
    drawDryer(dryer);
    Drawing hand, blades, switchedOn;
    drawRotor(blades);
    dryer.add(blades, {0.5, 0, 0, 0.5, rotorPlace.x, rotorPlace.y});
    drawSwitch(switchedOn, 1);
    dryer.add(switchedOn, {0.5, 0, 0, 0.5, switchPlace.x, switchPlace.y});
    drawHand(hand);
    dryer.add(hand, stage::at(handle));
    MCfen2.art.add(dryer, stage::at(mouth.x, mouthRestY - fen2Y));
    breeze.moveTo(mouth.x, mouthRestY - fen2Y);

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
        myChannel = snd.play(1, 999);
    else
        myChannel.stop();
    HRAJE = on;
}

void Wing::tlacitkoKlikG() {
    waitingAir.visible = false;
    kreslit = true;
    if (FAZE != Phase::spinUp) return;
    showBlowing(false);
    prirustekRychlost = CAS = 0;
    streamlines.start();
    MCfen1.switchOn();
    if (ZVUK) playSound(true);
}

void Wing::tlacitkoKlikY() {
    waitingAir.visible = false;
    kreslit = false;
    kresleni();
    playSound(false);
}

// Everything runs back from where it stands.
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
    breezeTime += prirustek;
    showBreeze();
}

// Until the streamlines show where the air goes; nothing blows on the way back.
void Wing::showBreeze() {
    const double power = FAZE <= Phase::come ? std::min(prirustekRychlost / fullSpin, 1.0) : 0;
    drawBreeze(MCfen1.breeze.pen, breezeTime, power);
    drawBreeze(breeze.pen, breezeTime, FAZE == Phase::rise ? 1 : 0);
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
        prirustekRychlost += fullSpin / (spinUpTime * fps);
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
    MCfen2.y -= 2 * std::sin(CAS) + 1;  // it sinks back once on its way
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
