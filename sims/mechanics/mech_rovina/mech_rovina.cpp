// Friction and drag: a skier goes down a slope that the user tilts. Wax sets the friction, his
// posture the drag; arrows on him and a bar below the slope show how the forces add up along it.
#include <algorithm>
#include <cmath>

#include "common/app_strip.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/info_panel.h"
#include "common/noise.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_rovina/forces.h"
#include "sims/mechanics/mech_rovina/scenery.h"
#include "sims/mechanics/mech_rovina/skier.h"
#include "sims/mechanics/mech_rovina/windows.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/stage.h"

namespace mech_rovina {
namespace {

using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr Point lowerLeft{30, 580};                        // px: the slope's lower end
constexpr Point corner{lowerLeft.x + SIRKA, lowerLeft.y};  // px: below its upper end

enum class Run { stands, slides, falls, comesBack };  // the last two after a crash

class Slope : public stage::Module {
public:
    Slope();

private:
    void setUpSlope();
    void setUpWindows();
    void setUpButtons();
    void makeDraggable(Item& item, std::function<stage::Rect()> range,
                       std::function<void()> whenReleased);

    // Back to the start, with the settings as they are now.
    void restart(Run, CloudsCome = fromLeft);
    void vynulovat();        // sets back all that a run changes
    void zmena(CloudsCome);  // brings all in line with the settings
    // The strength of gravity.
    void tihove() { model.ZRYCH = weight.text_g.value(); }
    void fcetiha();            // mass and weight
    void soucinitel_odporu();  // the drag of his posture
    void otoc();               // the posture
    void vypocet_v();          // his speed now, and what follows from it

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

    Model model;
    Run run = Run::stands;
    bool KOULE = false;    // the snowball is on its way: all else waits
    double lasted = 0;     // ms: how long he has slid, without the pauses
    double lastFrame = 0;  // ms: when the last frame was, or his start
    double PADANI = 0;     // ms: when he crashed
    Point skierStart;
    unsigned KDY = 0;       // frames since he last juddered
    bool NAHORU = true;     // the next judder goes up
    bool ZVUK = false;      // sound is wanted
    bool ZVUKPLAY = false;  // the skis have been heard since the last setting
    bool ZVUKSTOP = true;   // they are silent, until he next judders up

    Item& background = add("background");
    Item& MCsvah = add("MCsvah");  // the slope's line
    Item& onSlope = add("onSlope");
    Skier& MClyzar = add<Skier>("MClyzar");
    Item& foreground = add("popredi");
    Scenery scenery{background, onSlope, foreground, model};

    Item &MCvodorovne = add("MCvodorovne"), &MCsvisle = add("MCsvisle");  // the handles' ways
    Item &MC_X = add("MC_X"), &MC_Y = add("MC_Y");  // the handles of the slope's two ends
    Forces forces{*this, model};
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

    wax.MCcervene1.visible = wax.MCcervene2.visible = wax.MCtg.visible = false;
    wax.choice.set(stage::share(firstFriction, leastFriction, mostFriction));
    drag.tuck.set(0.5);
    restart(Run::slides);
    everyFrame.start();
}

// --- What stands in the scene

void Slope::setUpSlope() {
    MCsvah.art.line(2, 0x8FA9C4).moveTo(-275, 275).lineTo(275, -275).noLine();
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
        [this] {
            wax.MCtg.visible = false;
            MC_Y.y = MCsvisle.y;
            restart(Run::stands, fromBelow);
        });
    makeDraggable(
        MC_Y,
        [this] {
            return stage::Rect{MCsvisle.x, MCsvisle.y, 0, VYSKA};
        },
        [this] {
            wax.MCtg.visible = false;
            MC_X.x = MCvodorovne.x;
            restart(Run::stands);
        });
    forces.placeBar(MC_X.y + MC_X.height());
}

// What a drag sets is applied when the finger lifts, not before.
void Slope::makeDraggable(Item& item, std::function<stage::Rect()> range,
                          std::function<void()> whenReleased) {
    item.handCursor = true;
    item.onPress = [&item, range](auto&) { item.startDrag(range()); };
    item.onRelease = [&item, whenReleased](auto&) {
        if (!item.isDragged()) return;
        item.stopDrag();
        whenReleased();
    };
}

void Slope::setUpWindows() {
    constexpr double top = 6, gap = 6;  // px
    constexpr double strip = kit::AppStrip::across / kit::AppStrip::screenWidth * sceneSize.width;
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
        window->MCpohyb.onRelease = [window](auto&) {
            window->stopDrag();
            kit::freeFromStrip(*window, window->MCpohyb);
        };
    }
    makeDraggable(
        weight.mass.handle, [this] { return weight.mass.range(); },
        [this] { restart(Run::stands); });
    makeDraggable(
        wax.choice.handle, [this] { return wax.choice.range(); },
        [this] {
            wax.MCtg.visible = false;
            restart(Run::stands);
        });
    makeDraggable(
        drag.tuck.handle, [this] { return drag.tuck.range(); }, [this] { restart(Run::stands); });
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
        fallSilent();
        if (ZVUK) myChannel = zvuklyze.play(1, 9);
    };
    kit::ringWhile(values.Bplay, [this] { return run == Run::slides; });
    values.Bplay.onTap = [this](auto&) { restart(Run::slides); };
    values.Bstop.onTap = [this](auto&) { restart(Run::stands); };
    kit::paleWhile({&values.Bpause}, [this] { return run == Run::falls || run == Run::comesBack; });
    values.Bpause.onTap = [this](auto&) {
        if (run == Run::slides) {
            run = Run::stands;
            stage::stopSounds();
        } else if (run == Run::stands) {
            run = Run::slides;
            if (ZVUK) myChannel = zvuklyze.play(1, 9);
        }
    };
}

// --- Settings

void Slope::restart(Run next, CloudsCome from) {
    vynulovat();
    zmena(from);
    run = next;
}

void Slope::fcetiha() {
    const double p = weight.mass.share();
    model.HMOTNOST = int(rounded(50 + 100 * p));
    model.FG = model.HMOTNOST * model.ZRYCH;
    kit::setReadout(weight.text_m, "= " + std::to_string(model.HMOTNOST) + " kg");
    kit::setReadout(weight.text_FG, model.newtons(model.FG));
    forces.setWeight(model.ZRYCH * (200 + 200 * p) / 10);
    MClyzar.setBreadth(p);
}

void Slope::soucinitel_odporu() {
    model.setDrag(drag.tuck.share());
    kit::setReadout(drag.text_s, model.formatuj(model.S));
    kit::setReadout(drag.text_k, model.formatuj(model.K));
}

void Slope::otoc() {
    MClyzar.otoc(drag.tuck.share());
    kit::setReadout(drag.text_c, model.formatuj(model.C));
}

void Slope::vynulovat() {
    KOULE = false;
    lasted = 0;
    lastFrame = stage::milliseconds();
    model.reset();
    scenery.MCmulda.visible = scenery.MCkoule.visible = false;
    values.showTime(0, "0.00");
    kit::setReadout(values.text_draha, "= 0.00 m");
    for (const auto* number : {&values.v1, &values.v2, &values.a}) number->write("0.00");
    drag.showSpeed("0.00");
    kit::setReadout(drag.text_f, "0.00 N");
    forces.reset();
    fallSilent();
}

void Slope::zmena(CloudsCome from) {
    model.VKONST = false;
    tihove();
    fcetiha();
    model.F =
        model.VOSK ? rounded(std::lerp(leastFriction, mostFriction, wax.choice.share()), 2) : 0;
    soucinitel_odporu();
    otoc();

    model.setAngle(corner.x - MC_X.x, corner.y - MC_Y.y);
    kit::setReadout(weight.text_uhel, "= " + model.formatuj(-model.UHELS) + "°");
    skierStart = {(MC_X.x + MC_Y.x) / 2, (MC_X.y + MC_Y.y) / 2};
    MCsvah.moveTo(skierStart);
    MCsvah.rotation = model.UHELS + 45;
    MClyzar.moveTo(skierStart);
    MClyzar.rotation = model.UHELS;
    scenery.arrange(skierStart, from);

    model.setForces();
    KOULE = model.VKONST;
    if (KOULE) {
        model.RYCHLOST = rounded(1 + 20 * stage::random());
        scenery.throwBall({corner.x + 20, MC_Y.y - 10});
    }
    kit::setReadout(weight.text_FN, model.newtons(model.FN));
    kit::setReadout(weight.text_F1, model.newtons(model.F1));
    kit::setReadout(wax.text_f, model.formatFriction());
    // While friction holds him, f F_N is only the most that it could be.
    kit::setReadout(wax.text_Ft, (model.isHeld() ? "≤ " : "= ") + model.formatuj(model.FT) + " N");
    const double vmax = model.terminalSpeed();
    values.vmax1.field->visible = values.vmax2.field->visible = model.AERO;
    values.vmax1.write(model.formatuj(vmax));
    values.vmax2.write(model.formatuj(3.6 * vmax));

    forces.placeAt(skierStart);
    forces.draw();
    forces.drawNetForce(model.formatuj(model.F1 - model.FT) + " N");
}

void Slope::switchFriction() {
    model.VOSK = !model.VOSK;
    wax.open(model.VOSK);
    restart(Run::stands);
}

void Slope::switchDrag() {
    model.AERO = !model.AERO;
    drag.open(model.AERO);
    wax.MCtg.visible = false;
    wax.MCcervene1.visible = wax.MCcervene2.visible = !model.AERO;
    restart(Run::stands);
}

void Slope::matchSlope() {
    const double angle = std::atan(model.F);
    MC_X.x = MCvodorovne.x;
    MC_Y.y = corner.y - VYSKA * std::tan(angle);
    restart(Run::slides);
    wax.text_tg.setText("tg(" + model.formatuj(stage::degrees(angle)) +
                        "°) = " + model.formatFriction());
    wax.MCtg.visible = true;
}

void Slope::matchFriction() {
    const double f = std::clamp(std::tan(-model.UHEL), leastFriction, mostFriction);
    wax.choice.set(stage::share(f, leastFriction, mostFriction));
    restart(Run::slides);
    matchSlope();
}

void Slope::vypocet_v() {
    model.vypocet_v();
    if (model.AERO) {
        drag.showSpeed(model.formatuj(model.RYCHLOST));
        kit::setReadout(drag.text_f, model.formatuj(model.FA) + " N");
        forces.drawDrag(MClyzar.ownHeight());
    }
    const double netForce = model.netForce();
    forces.drawNetForce(model.newtons(netForce));

    kit::setReadout(values.text_draha, "= " + model.formatuj(model.DRAHA) + " m");
    values.v1.write(model.formatuj(model.RYCHLOST));
    values.v2.write(model.formatuj(3.6 * model.written(model.RYCHLOST)));
    values.a.write(model.isHeld() || model.VKONST ? "0.00"
                                                  : model.formatuj(netForce / model.HMOTNOST));
}

// --- Frame by frame

void Slope::akceKresleni() {
    const double passed = stage::milliseconds() - lastFrame;  // ms
    lastFrame += passed;
    // A new g, too, is applied when the finger lifts, not with each step of a held button.
    if (model.ZRYCH != weight.text_g.value() && !weight.text_g.isPressed()) restart(Run::stands);
    if (KOULE && run == Run::slides) {
        if (!scenery.ballArrives(pxPerFrame * model.RYCHLOST, MClyzar.x)) return;
        KOULE = false;
        lasted = 0;  // his time and his way begin with the push
        skierStart = skierStart - scenery.upSlope(scenery.MCkoule.ownWidth() / 2);
        MClyzar.moveTo(skierStart);
        forces.placeAt(skierStart);
    } else if (run == Run::slides) {
        constexpr double longest = 1000;  // ms: in a longer frame the app was away, and he waited
        if (passed < longest) lasted += passed;
        model.CAS = rounded(lasted / 10) / 100;
        values.showTime(model.CAS, model.formatuj(model.CAS));
        vypocet_v();
        ride();
    } else if (run == Run::falls) {
        fall();
    } else if (run == Run::comesBack) {
        comeBack();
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
        if (mogul.x >= MClyzar.x - 90 * std::cos(model.UHEL) || mogul.y < MClyzar.y) {
            run = Run::falls;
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
    constexpr double topStep = 300;  // px a frame: there he judders in each frame, 6.5 px high
    const double interval = rounded(3 * (topStep - step) / topStep) + 1;
    if (++KDY < std::max(1.0, interval)) return;
    KDY = 0;
    if (NAHORU) {
        MClyzar.y -= 0.5 + step * 6 / topStep;
        // The first time after a setting both calls start the skis' sound, one over the other.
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

// Thrown forward over the mogul, he falls ever faster, until he has left the screen. He comes back
// from beyond its upper or right edge.
void Slope::fall() {
    const double time = (stage::milliseconds() - PADANI) / 1000;
    MClyzar.moveTo(MClyzar.place() - stage::polar(20, -model.UHEL));
    MClyzar.y += model.ZRYCH * time;
    MClyzar.rotation -= 10;
    MClyzar.straighten();
    MClyzar.flail();
    scenery.flattenMogul();
    const stage::Stage& screen = stage::Stage::now();
    const Point upperLeft = fromScreen({}), lowerRight = fromScreen({screen.width, screen.height});
    const double width = MClyzar.width(), height = MClyzar.height();
    const bool isInSight =
        MClyzar.y <= std::max(lowerRight.y, CELAVYSKA) + height && MClyzar.x >= upperLeft.x - width;
    if (isInSight) return;
    run = Run::comesBack;
    MClyzar.rotation = model.UHELS;
    otoc();
    const Point up = scenery.upSlope(1);
    const double way = std::min((lowerRight.x + width - skierStart.x) / up.x,
                                (upperLeft.y - height - skierStart.y) / up.y);
    MClyzar.moveTo(skierStart + scenery.upSlope(std::max(way, CELASIRKA - skierStart.x)));
}

void Slope::comeBack() {
    MClyzar.moveTo(MClyzar.place() - scenery.upSlope(pxPerFrame * model.RYCHLOST));
    if (MClyzar.x > skierStart.x && MClyzar.y < skierStart.y) return;
    restart(Run::stands);
}

const stage::Registration here = stage::simulation<Slope>("mech_rovina");

}  // namespace
}  // namespace mech_rovina
