// Friction and drag: a skier goes down a slope that the user tilts. Wax sets the friction, his
// posture the drag; arrows on him and a bar below the slope show how the forces add up along it.
#include <algorithm>
#include <cmath>

#include "common/app_strip.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/noise.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_rovina/arrows.h"
#include "sims/mechanics/mech_rovina/scenery.h"
#include "sims/mechanics/mech_rovina/skier.h"
#include "sims/mechanics/mech_rovina/windows.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"

namespace mech_rovina {
namespace {

using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{1200, 750};
constexpr Point lowerLeft{30, 580};             // px: the slope's lower end; its right angle lies
constexpr Point corner{30 + SIRKA, 580};        // at the same height
constexpr double OKRAJ = 22, barLength = 1174;  // px: the bar's left end, its length
constexpr double behindBack = 26;               // px: the drag arrow is drawn behind his back
constexpr double offScreenX = -200;             // px: x of what is not drawn yet

// px of an arrow on the skier: long enough to be seen, unless the force is 0 N.
double lengthOnSkier(double length) {
    return stage::withoutDust(length) > 0 ? std::max(length, 20.0) : 0;
}

class Slope : public stage::Module {
public:
    Slope();

private:
    void setUpSlope();
    void setUpWindows();
    void setUpButtons();
    void makeDraggable(Item& item, std::function<stage::Rect()> range,
                       std::function<void()> whenReleased);

    void vynulovat();  // all that a run changes
    // After a setting. `slopeHandle`: 1 or 2 if the lower or the upper one has turned the slope.
    void zmena(int slopeHandle);
    void halt(int slopeHandle);  // back to the start, with what has been set
    void tihove() { model.ZRYCH = weight.text_g.value(); }
    void fcetiha();            // mass and weight
    void soucinitel_odporu();  // the drag of his posture
    void otoc(bool takesPosture);
    void ftvetsif1();  // whether friction holds him
    void vypocet_v();  // his speed, and what it changes
    void placeArrows();
    void drawArrows();
    void drawBar();
    void drawDrag();
    void drawNetForce(const std::string& prefix, double netForce);
    void showDrag(bool);

    void akceKresleni();
    void ride();
    void judder(double step);
    void fall();
    void comeBack();
    double loudness() const;  // 0 to 1: the faster, the louder
    void playSkis(int times);
    void fallSilent();

    void switchFriction();
    void switchDrag();
    void matchSlope();     // the slope to where friction just holds
    void matchFriction();  // friction to what the slope needs
    void writeTangent(double angle);

    Model model;
    bool AKCE = true;         // it runs
    bool KOULE = false;       // the snowball is on its way
    bool SRAZKA = false;      // he has crashed,
    bool POSRAZCE = false;    // and comes back
    double ZNOVU_CAS = 0;     // ms: when it last began to run
    double ZASTAVIT_CAS = 0;  // ms that it had run before
    double PADANI = 0;        // ms: when he crashed
    Point skierStart;
    unsigned KDY = 0;       // frames since he last juddered
    bool NAHORU = true;     // the next time up
    bool ZVUK = false;      // sound is wanted
    bool ZVUKPLAY = false;  // the skis have been heard in this run
    bool ZVUKSTOP = true;   // they are silent for a moment

    Item& background = add("background");
    Item& MCsvah = add("MCsvah");  // the slope's line
    Item& onSlope = add("onSlope");
    Skier& MClyzar = add<Skier>("MClyzar");
    Item& foreground = add("popredi");
    Scenery scenery{background, onSlope, foreground, model};

    // The ways of the slope's two handles, and these.
    Item &MCvodorovne = add("MCvodorovne"), &MCsvisle = add("MCsvisle");
    Item &MC_X = add("MC_X"), &MC_Y = add("MC_Y");
    Item& MCpodkladrovny = add("MCpodkladrovny");  // under the drag in the bar
    Arrow &MCf1rovny = add<Arrow>("MCf1rovny", colours::F1, 12.0),
          &MCfrovny = add<Arrow>("MCfrovny", colours::F, 12.0),
          &MCfarovny = add<Arrow>("MCfarovny", colours::FA, 12.0),
          &MCftrovny = add<Arrow>("MCftrovny", colours::FT, 12.0);

    // On a gentle slope they reach down over the bar.
    Item& MCvektory = add("MCvektory");
    Arrow &MCfg = MCvektory.add<Arrow>("MCfg", colours::G, 10.0),
          &MCf1 = MCvektory.add<Arrow>("MCf1", colours::F1, 10.0),
          &MCf2 = MCvektory.add<Arrow>("MCf2", colours::FN, 10.0),
          &MCft = MCvektory.add<Arrow>("MCft", colours::FT, 10.0);
    Item &MCpopisG = MCvektory.add("MCpopisG"), &MCpopisF1 = MCvektory.add("MCpopisF1"),
         &MCpopisFN = MCvektory.add("MCpopisFN"), &MCpopisFT = MCvektory.add("MCpopisFT");
    Item& MCvektor = MCvektory.add("MCvektor");  // moves them all
    Arrow& MCfa = add<Arrow>("MCfa", colours::FA, 8.0, behindBack);
    Item& MCpopisFA = add("MCpopisFA");
    // What stands at the bar stays readable.
    BarLabel &MCpopisF1rovny = add<BarLabel>("MCpopisF1rovny", colours::F1, "1"),
             &MCpopisFrovny = add<BarLabel>("MCpopisFrovny", colours::F, ""),
             &MCpopisFArovny = add<BarLabel>("MCpopisFArovny", colours::FA, "a"),
             &MCpopisFTrovny = add<BarLabel>("MCpopisFTrovny", colours::FT, "t");

    WeightWindow& weight = add<WeightWindow>("MCokno_tiha");
    WaxWindow& wax = add<WaxWindow>("MCokno_vosk");
    DragWindow& drag = add<DragWindow>("MCokno_aero");
    ValuesWindow& values = add<ValuesWindow>("MCokno_jednotky");

    stage::Sound zvuklyze{"zvuklyze", kit::noiseSound(kit::skis)};
    stage::Playback myChannel;
    stage::EveryFrame everyFrame{*this, [this] { akceKresleni(); }};
};

Slope::Slope() : Module(sceneSize) {
    kit::outdoors(*this, kit::beyond);
    setUpSlope();
    setUpWindows();
    setUpButtons();

    ZNOVU_CAS = stage::milliseconds();
    MCfg.rotation = 90;
    MCfg.setLength(200);
    wax.MCcervene1.visible = wax.MCcervene2.visible = wax.MCtg.visible = false;
    wax.choice.handle.x = 143.75;
    drag.tuck.handle.y = 141.5;
    wax.barva(12);
    vynulovat();
    zmena(0);
    soucinitel_odporu();
    everyFrame.start();
}

// --- What stands in the scene

void Slope::setUpSlope() {
    MCsvah.art.line(2, 0x8FA9C4).moveTo(-275, 275).lineTo(275, -275).noLine();
    for (Item* label : {&MCpopisG, &MCpopisF1, &MCpopisFN, &MCpopisFT})
        kit::softGround(*label, 0xF6F9FC);
    kit::softGround(MCpopisFA, 0xCFE6F7);
    MCvektor.art.fill(palette::card, 0.9).line(2, palette::accent).circle(0, 0, 11).endFill();
    MCvektor.art.moveTo(-6, 0).lineTo(6, 0).moveTo(0, -6).lineTo(0, 6).noLine();
    MCvektor.art.fill(0, 0).circle(0, 0, 26).endFill();  // as wide as a finger

    MCvodorovne.moveTo(lowerLeft);
    MCvodorovne.art.line(3, palette::ink, 0.65).moveTo(0, 0).lineTo(SIRKA, 0).noLine();
    MCsvisle.moveTo(corner.x, corner.y - VYSKA);
    MCsvisle.art.line(3, palette::ink, 0.65).moveTo(0, 0).lineTo(0, VYSKA).noLine();
    MC_X.moveTo(lowerLeft);
    MC_Y.moveTo(MCsvisle.place());
    const double thumb = kit::Sizes{sceneSize}.thumb;
    kit::handle(MC_X.art, kit::Ways::aside, {.size = thumb});
    kit::handle(MC_Y.art, kit::Ways::upright, {.size = thumb});
    makeDraggable(
        MC_X,
        [this] {
            return stage::Rect{MCvodorovne.x, MCvodorovne.y, SIRKA, 0};
        },
        [this] { halt(1); });
    makeDraggable(
        MC_Y,
        [this] {
            return stage::Rect{MCsvisle.x, MCsvisle.y, 0, VYSKA};
        },
        [this] { halt(2); });
    makeDraggable(MCvektor, {}, {});
    MCvektor.onPress = [this](auto&) {
        const double half = MCvektor.width() / 2;
        MCvektory.startDrag(stage::Rect{half, half, CELASIRKA - 2 * half, CELAVYSKA - 2 * half});
    };
    MCvektor.onRelease = [this](auto&) { MCvektory.stopDrag(); };
}

// Applied when the finger lifts, not before.
void Slope::makeDraggable(Item& item, std::function<stage::Rect()> range,
                          std::function<void()> whenReleased) {
    item.handCursor = true;
    if (!range) return;
    item.onPress = [&item, range](auto&) { item.startDrag(range()); };
    item.onRelease = item.onLeave = [&item, whenReleased](auto&) {
        if (!item.isDragged()) return;
        item.stopDrag();
        whenReleased();
    };
}

void Slope::setUpWindows() {
    constexpr double top = 6, gap = 6;  // px
    constexpr double strip = kit::AppStrip::across / 400 * sceneSize.width;
    const double rightX = sceneSize.width - strip - gap - wax.windowWidth,
                 leftX = rightX - gap - weight.windowWidth;
    weight.moveTo(leftX, top);
    wax.moveTo(rightX, top);
    drag.moveTo(leftX, top + weight.windowHeight + gap);
    values.moveTo(rightX, top + wax.windowHeight + gap);
    for (Window* window : std::initializer_list<Window*>{&weight, &wax, &drag, &values}) {
        window->MCpohyb.onPress = [window](auto&) {
            window->startDrag(stage::Rect{0, 0, sceneSize.width - window->windowWidth,
                                          sceneSize.height - window->windowHeight});
        };
        window->MCpohyb.onRelease = [window](auto&) { window->stopDrag(); };
    }
    makeDraggable(
        weight.mass.handle, [this] { return weight.mass.range(); },
        [this] {
            MClyzar.setBreadth(weight.mass.share());
            otoc(true);
            halt(0);
        });
    makeDraggable(
        wax.choice.handle, [this] { return wax.choice.range(); },
        [this] {
            wax.MCtg.visible = false;
            halt(0);
        });
    makeDraggable(
        drag.tuck.handle, [this] { return drag.tuck.range(); },
        [this] {
            soucinitel_odporu();
            otoc(true);
            halt(0);
        });
}

void Slope::setUpButtons() {
    wax.BstopVosk.onTap = [this](auto&) { switchFriction(); };
    drag.BstopAero.onTap = [this](auto&) { switchDrag(); };
    wax.MCcervene1.onTap = [this](auto&) { matchSlope(); };
    wax.MCcervene2.onTap = [this](auto&) { matchFriction(); };
    values.Bmraky.onTap = [this](auto&) { scenery.show(!scenery.MRAKY); };
    values.Bzvuk.setLook(
        [this](stage::Drawing& art, stage::ButtonState) { kit::drawSound(art, ZVUK); });
    values.Bzvuk.onTap = [this](auto&) {
        ZVUK = !ZVUK;
        values.Bzvuk.redraw();
        ZVUKPLAY = false;
        ZVUKSTOP = true;
        if (ZVUK)
            myChannel = zvuklyze.play(1, 9);
        else
            stage::stopSounds();
    };
    kit::ringWhile(values.Bplay, [this] { return AKCE; });
    values.Bplay.onTap = [this](auto&) {
        vynulovat();
        AKCE = true;
        zmena(0);
    };
    values.Bstop.onTap = [this](auto&) { halt(0); };
    values.Bpause.onTap = [this](auto&) {
        if (SRAZKA) return;  // he falls or comes back
        const double now = stage::milliseconds();
        if (AKCE) {
            ZASTAVIT_CAS += now - ZNOVU_CAS;
            if (ZVUK) stage::stopSounds();
        } else {
            ZNOVU_CAS = now;
            if (ZVUK) myChannel = zvuklyze.play(1, 9);
        }
        AKCE = !AKCE;
    };
}

// --- Settings

void Slope::halt(int slopeHandle) {
    if (slopeHandle != 0) wax.MCtg.visible = false;
    vynulovat();
    AKCE = false;
    zmena(slopeHandle);
}

void Slope::fcetiha() {
    const double p = weight.mass.share();
    model.HMOTNOST = int(rounded(50 + 100 * p));
    model.FG = model.HMOTNOST * model.ZRYCH;
    kit::setReadout(weight.text_m, "= " + std::to_string(model.HMOTNOST) + " kg");
    kit::setReadout(weight.text_FG, "= " + model.formatuj(model.FG) + " N");
    MCfg.setLength(model.ZRYCH * (200 + 200 * p) / 10);
}

void Slope::soucinitel_odporu() {
    model.setDrag(drag.tuck.share());
    kit::setReadout(drag.text_s, model.formatuj(model.S));
    kit::setReadout(drag.text_k, model.formatuj(model.K));
    if (!model.AERO) model.K = 0;
}

void Slope::otoc(bool takesPosture) {
    MClyzar.otoc(takesPosture ? drag.tuck.share() : 0);
    kit::setReadout(drag.text_c, takesPosture ? model.formatuj(model.C) : "1.00");
}

void Slope::vynulovat() {
    SRAZKA = POSRAZCE = KOULE = false;
    PADANI = ZNOVU_CAS = stage::milliseconds();
    ZASTAVIT_CAS = 0;
    model.reset();
    scenery.MCmulda.visible = scenery.MCkoule.visible = false;
    values.showTime(0, "0.00");
    kit::setReadout(values.text_draha, "= 0.00 m");
    for (const auto* number : {&values.v1, &values.v2, &values.a}) number->write("0.00");
    drag.showSpeed("0.00");
    kit::setReadout(drag.text_f, "0.00 N");
    MCfa.x = MCpopisFA.x = MCfarovny.x = offScreenX;
    MCfarovny.setLength(0);
    MCfa.setLength(0);
    MCpopisFA.alpha = 0;  // wide screens show what lies there
    MCpodkladrovny.pen.clear();
    kit::setReadout(MCpopisFArovny.text_rovny, " = 0.00 N");
    stage::stopSounds();
}

void Slope::zmena(int slopeHandle) {
    model.VKONST = false;
    tihove();
    fcetiha();
    model.F =
        model.VOSK ? rounded(std::lerp(leastFriction, mostFriction, wax.choice.share()), 2) : 0;
    soucinitel_odporu();
    otoc(true);
    ZVUKPLAY = false;
    ZVUKSTOP = true;
    if (slopeHandle == 1) MC_Y.y = MCsvisle.y;
    if (slopeHandle == 2) MC_X.x = MCvodorovne.x;

    const double width = SIRKA - (MC_X.x - MCvodorovne.x), height = VYSKA - (MC_Y.y - MCsvisle.y);
    model.setAngle(width, height);
    kit::setReadout(weight.text_uhel, "= " + model.formatuj(-model.UHELS) + "°");
    const Point middle{(MC_X.x + MC_Y.x) / 2, (MC_X.y + MC_Y.y) / 2};
    MCsvah.moveTo(middle);
    MCsvah.rotation = model.UHELS + 45;
    scenery.arrange(middle, slopeHandle == 1 ? 1 : 2);

    model.setForces();
    if (model.VKONST) {
        model.RYCHLOST = rounded(1 + 20 * stage::random());
        KOULE = true;
        Item& ball = scenery.MCkoule;
        ball.visible = true;
        ball.rotation = model.UHELS;
        ball.setScale(0.5 + 0.5 * model.RYCHLOST / 20);
        ball.moveTo(MC_X.x + width + 20, MC_Y.y - MCsvisle.y + 20);
    }
    kit::setReadout(weight.text_FN, "= " + model.formatuj(model.FN) + " N");
    kit::setReadout(weight.text_F1, "= " + model.formatuj(model.F1) + " N");
    skierStart = middle;
    MClyzar.moveTo(middle);
    kit::setReadout(wax.text_f, model.formatFriction());
    // While it holds him, f F_N is only the most that it could be.
    kit::setReadout(wax.text_Ft, (model.isHeld() ? "≤ " : "= ") + model.formatuj(model.FT) + " N");

    drawArrows();
    MClyzar.rotation = model.UHELS;
    const double vmax = model.terminalSpeed();
    values.vmax1.field->visible = values.vmax2.field->visible = model.AERO;
    values.vmax1.write(model.formatuj(vmax));
    values.vmax2.write(model.formatuj(3.6 * vmax));
    ftvetsif1();
    drawNetForce("", model.F1 - model.FT);
}

void Slope::switchFriction() {
    model.VOSK = !model.VOSK;
    wax.open(model.VOSK);
    for (Item* item : std::initializer_list<Item*>{&MCft, &MCftrovny, &MCpopisFTrovny})
        item->visible = model.VOSK;
    halt(0);
}

void Slope::showDrag(bool on) {
    for (Item* item : std::initializer_list<Item*>{&MCfa, &MCpopisFA, &MCfarovny, &MCpodkladrovny,
                                                   &MCpopisFArovny})
        item->visible = on;
}

void Slope::switchDrag() {
    wax.MCtg.visible = false;
    model.AERO = !model.AERO;
    drag.open(model.AERO);
    showDrag(model.AERO);
    wax.MCcervene1.visible = wax.MCcervene2.visible = !model.AERO;
    halt(0);
}

void Slope::writeTangent(double angle) {
    wax.text_tg.setText("tg(" + model.formatuj(stage::degrees(angle)) +
                        "°) = " + model.formatFriction());
    wax.MCtg.visible = true;
    AKCE = true;
}

void Slope::matchSlope() {
    const double angle = std::atan(model.F);
    MC_Y.y = MCsvisle.y + VYSKA - VYSKA * std::tan(angle);
    vynulovat();
    zmena(2);
    writeTangent(angle);
}

void Slope::matchFriction() {
    const double f = std::clamp(std::tan(-model.UHEL), leastFriction, mostFriction);
    wax.choice.set(stage::share(f, leastFriction, mostFriction));
    vynulovat();
    zmena(0);
    matchSlope();
}

// --- Forces

void Slope::placeArrows() {
    MCvektory.moveTo(MClyzar.x - 3 * std::sin(model.UHEL), MClyzar.y + 3 * std::cos(model.UHEL));
}

void Slope::drawArrows() {
    const double alpha = -model.UHEL, c = std::cos(alpha), s = std::sin(alpha);
    const double scale = (100.0 + (model.HMOTNOST - 50)) / 100;
    // px of the arrows: weight, the parts of it down the slope and into it, friction.
    const double G = MCfg.length(), D = G * s, N = G * c, T = N * model.F;
    placeArrows();
    MCf1.setLength(D);
    MCf2.setLength(N);
    MCft.setLength(model.isHeld() ? D : lengthOnSkier(T));
    MCft.moveTo(-3 * std::sin(model.UHEL), 3 * std::cos(model.UHEL));
    MCf1.rotation = 180 + model.UHELS;
    MCf2.rotation = 90 + model.UHELS;
    MCft.rotation = model.UHELS;

    // On a steep slope there is no room between the arrows and the windows at their right.
    const bool isSteep = alpha > stage::radians(75);
    // On a gentle one F_G stands between the arrows, F_N beyond its own.
    const bool isGentle = alpha < stage::radians(30);
    const double t = MCft.length() / 3;
    // A heavy skier's arrows run off the screen, their letters stay on it: px at scale 1.
    const double toBottom = sceneSize.height - MCvektory.y;
    const double backG = std::max(0.0, (0.75 * G - toBottom) / scale + 10),
                 backN = std::max(0.0, (N / 2 - toBottom / c) / scale + 42);
    // On a slope still gentler F_G has no room between the arrows, a heavy skier's sooner.
    const double besideG = isGentle && alpha < stage::radians(backG > 0 ? 21 : 16) ? -46 : 12;
    const struct {
        Item& label;
        const char* symbol;
        stage::Colour colour;
        Point usual, steep;  // px from its place, at scale 1
        Point place;
        double angle;  // degrees
    } labels[] = {
        {MCpopisG, "F_G", colours::G, {besideG, -30 - backG}, {-62, -56 - backG}, {0, 0.75 * G}, 0},
        {MCpopisFN,
         "F_N",
         colours::FN,
         {6 - backN, isGentle ? -42.0 : 7.0},
         {6 - backN, 4},
         {N / 2 * s, N / 2 * c},
         90 + model.UHELS},
        {MCpopisF1,
         "F_1",
         colours::F1,
         {isGentle ? -26.0 : -16.0, 7},
         {6, -36},
         {-D / 2 * c, D / 2 * s},
         model.UHELS},
        {MCpopisFT, "F_t", colours::FT, {6, 7}, {18, -16}, {t * c, -t * s}, model.UHELS},
        {MCpopisFA,
         "F_a",
         colours::FA,
         {behindBack, 6},
         {behindBack, 6},
         MCpopisFA.place(),
         model.UHELS}};
    for (const auto& l : labels) {
        const Point offset = isSteep ? l.steep : l.usual;
        l.label.art.clear();
        l.label.art.add(stage::formula(l.symbol, 26, l.colour), stage::at(offset));
        l.label.setScale(scale);
        l.label.moveTo(l.place);
        l.label.rotation = l.angle;
    }
    MCpopisF1.visible = D > 1;
    MCpopisFN.visible = N > 1;
    MCpopisFT.visible = model.VOSK && MCft.length() > 1;
    MCf1.drawDashes(-N - 2);
    MCf2.drawDashes(D + 2);
    drawBar();
}

// The bar's scale lays the downhill force over its whole length.
void Slope::drawBar() {
    constexpr double barHeight = 24;
    MCf1rovny.setLength(model.F1 > 0 ? barLength : 0);
    MCf1rovny.rotation = 180;
    MCf1rovny.moveTo(OKRAJ + barLength, MC_X.y + MC_X.height() + barHeight / 2);
    MCpopisF1rovny.moveTo(545, MCf1rovny.y - 6);
    kit::setReadout(MCpopisF1rovny.text_rovny, weight.text_F1.text());

    MCftrovny.y = MCf1rovny.y + barHeight + 4;
    if (!model.VOSK) return;
    // What holds him is as large as what pulls him.
    const double share = model.F1 > 0 ? stage::withoutDust(model.FT / model.F1) : 0;
    const double length = barLength * std::min(1.0, share);
    MCftrovny.setLength(length);
    MCftrovny.x = barLength - length + OKRAJ;
    kit::setReadout(MCpopisFTrovny.text_rovny,
                    (model.isHeld() ? weight.text_F1 : wax.text_Ft).text());
    MCpopisFTrovny.moveTo(1210 - 18 - MCpopisFTrovny.width(), MCftrovny.y + labelHeight + 16);
}

void Slope::ftvetsif1() {
    if (model.isHeld()) {
        showDrag(false);
        model.RYCHLOST = 0;
    } else if (model.AERO) {
        showDrag(true);
        if (model.FA == 0) MCfarovny.x = offScreenX / 2;
    }
    MCfrovny.visible = MCpopisFrovny.visible = !model.isHeld();
}

// Beside his upper body, up the slope; and in the bar's second row, before the friction.
void Slope::drawDrag() {
    const double alpha = -model.UHEL, c = std::cos(alpha), s = std::sin(alpha);
    const double A = model.FA * MCfg.length() / model.FG;
    const double half = MClyzar.ownHeight() / 2;
    MCfa.moveTo(skierStart.x - half * s + 20, skierStart.y - half * c - 20);
    MCfa.setLength(lengthOnSkier(A));
    MCfa.rotation = model.UHELS;
    MCpopisFA.alpha = MCfa.length() > 0;
    MCpopisFA.moveTo(MCfa.x + MCfa.length() / 3 * c, MCfa.y - MCfa.length() / 3 * s);

    const double length = model.F1 > 0 ? barLength * model.FA / model.F1 : 0;
    const double friction = MCftrovny.visible ? MCftrovny.length() : 0;
    MCfarovny.setLength(length);
    MCfarovny.moveTo(barLength - friction - length + OKRAJ, MCftrovny.y);
    MCpodkladrovny.pen.clear();
    MCpodkladrovny.pen.fill(colours::FA, 0.15);
    MCpodkladrovny.pen.rect(MCfarovny.x, MCfarovny.y - 14, length, 28).endFill();
    kit::setReadout(MCpopisFArovny.text_rovny, "= " + drag.text_f.text());
    MCpopisFArovny.moveTo((MCpopisFrovny.x + MCpopisFTrovny.x) / 2, MCpopisFrovny.y);
}

// What is left of the bar's second row, pointing down the slope.
void Slope::drawNetForce(const std::string& prefix, double netForce) {
    const bool isZero = model.isHeld() || model.VKONST;
    double length = barLength;
    if (model.VOSK) length -= MCftrovny.length();
    if (MCfarovny.visible && model.AERO) length -= MCfarovny.length();
    if (isZero || model.F1 <= 0) length = 0;
    length = std::max(0.0, length);
    MCfrovny.rotation = 180;
    MCfrovny.setLength(length);
    MCfrovny.moveTo(length + OKRAJ, MCftrovny.y);
    MCpopisFrovny.moveTo(OKRAJ, MCftrovny.y + labelHeight + 16);
    MCpopisFrovny.write(isZero ? "= 0.00 N" : prefix + model.formatuj(netForce) + " N");
}

void Slope::vypocet_v() {
    model.vypocet_v();
    if (model.AERO) {
        ftvetsif1();
        drag.showSpeed(model.formatuj(model.RYCHLOST));
        kit::setReadout(drag.text_f, model.formatuj(model.FA) + " N");
        if (!model.isHeld()) drawDrag();
    }
    const double netForce = model.netForce();
    drawNetForce("= ", netForce);

    const std::string speed = model.formatuj(model.RYCHLOST);
    kit::setReadout(values.text_draha, model.isHeld() && !model.AERO
                                           ? "= 0.00 m"
                                           : "= " + model.formatuj(model.DRAHA) + " m");
    values.v1.write(speed);
    values.v2.write(model.formatuj(3.6 * stage::number(speed)));
    values.a.write(model.isHeld() || model.VKONST ? "0.00"
                                                  : model.formatuj(netForce / model.HMOTNOST));
}

// --- Frame by frame

void Slope::akceKresleni() {
    if (KOULE) {
        if (!scenery.ballArrives(pxPerFrame * model.RYCHLOST, MClyzar.x)) return;
        KOULE = false;
        skierStart = skierStart - scenery.upSlope(scenery.MCkoule.ownWidth() / 2);
        MClyzar.moveTo(skierStart);
        placeArrows();
    } else if (AKCE) {
        const double now = stage::milliseconds();
        model.CAS = rounded((now - ZNOVU_CAS + ZASTAVIT_CAS) / 10) / 100;
        values.showTime(model.CAS, model.formatuj(model.CAS));
        vypocet_v();
        ride();
    } else if (SRAZKA) {
        POSRAZCE ? comeBack() : fall();
    }
}

void Slope::ride() {
    const double v = model.RYCHLOST, step = pxPerFrame * v;
    myChannel.setVolume(loudness());
    if (scenery.MCkoule.visible) scenery.scatterBall();
    judder(step);
    scenery.move(step, MC_X.place());

    Item& mogul = scenery.MCmulda;
    const bool isLast = scenery.SNEHULAK > 98;
    if (v > MAXV || isLast) {
        mogul.visible = isLast || rounded(10 * stage::random()) == 2;
        if (mogul.visible) mogul.moveTo(skierStart);
    }
    if (mogul.visible) {
        if (mogul.x > MClyzar.x - 90 * std::cos(model.UHEL) || mogul.y < MClyzar.y) {
            SRAZKA = true;
            AKCE = false;
            PADANI = stage::milliseconds();
            fallSilent();
        }
        mogul.moveTo(mogul.place() + scenery.upSlope(20));
    }
    scenery.moveClouds(step);
}

void Slope::fallSilent() {
    stage::stopSounds();
    ZVUKPLAY = false;
    ZVUKSTOP = true;
}

double Slope::loudness() const {
    return std::min(1.0, rounded(model.RYCHLOST / (MAXV - 5), 2) + 0.05);
}

void Slope::playSkis(int times) {
    myChannel = zvuklyze.play(loudness(), times);
    ZVUKPLAY = true;
}

// He judders, faster and higher with his speed; now and then the skis are silent for a moment.
void Slope::judder(double step) {
    const double interval = rounded(3 * (300 - step) / 300) + 1;
    if (++KDY < std::max(1.0, interval)) return;
    KDY = 0;
    if (NAHORU) {
        MClyzar.y -= 0.5 + step * 6 / 300;
        if (ZVUK && !ZVUKPLAY) playSkis(9);
        if (ZVUK && ZVUKSTOP) playSkis(99);
    } else {
        MClyzar.y = skierStart.y;
        if (ZVUK && ZVUKPLAY) {
            ZVUKSTOP = std::floor(5 * stage::random()) == 2;
            if (ZVUKSTOP) stage::stopSounds();
        }
    }
    NAHORU = !NAHORU;
}

// Thrown forward over the mogul, he falls ever faster.
void Slope::fall() {
    const double time = (stage::milliseconds() - PADANI) / 1000;
    MClyzar.moveTo(MClyzar.place() - stage::polar(20, -model.UHEL));
    MClyzar.y += model.ZRYCH * time;
    MClyzar.rotation -= 10;
    MClyzar.straighten();
    MClyzar.flail();
    scenery.changeMogul(-5, 5);
    if (MClyzar.y > CELAVYSKA + MClyzar.height() || MClyzar.x < -MClyzar.width()) {
        POSRAZCE = true;
        MClyzar.rotation = model.UHELS;
        otoc(true);
        MClyzar.moveTo(skierStart + scenery.upSlope(CELASIRKA - skierStart.x));
    }
}

void Slope::comeBack() {
    MClyzar.moveTo(MClyzar.place() - scenery.upSlope(pxPerFrame * model.RYCHLOST));
    if (MClyzar.x > skierStart.x && MClyzar.y < skierStart.y) return;
    vynulovat();
    zmena(0);
    scenery.MCmulda.visible = false;
}

const stage::Registration here = stage::simulation<Slope>("mech_rovina");

}  // namespace
}  // namespace mech_rovina
