#include "sims/waves/common/helicopter.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace kit {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double longestTime = 998;  // s: that the readout has room for; then it begins anew
constexpr std::size_t puffs = 121;
constexpr int puffLife = 60;  // frames for which a puff grows paler
// px that a cloud goes past the scene's edge: a long screen shows more beside a lying scene.
constexpr double margin = 150, sideMargin = 330;
constexpr double cloudWidth = 130, cloudHeight = 78;

// --- Pictures, px

// From the side, its nose to the left. (0, 0) is the hook below it.
void drawFuselage(Drawing& art) {
    const Tone body = tone(0xE9573F);
    const stage::Gradient paint{.stops = {{0, body.shine}, {0.35, 0xE9573F}, {1, body.shaded}},
                                .box = {-100, -70, 250, 66},
                                .turn = 90};
    art.line(edge, 0x37424E).moveTo(-58, -8).lineTo(-64, 4).moveTo(18, -8).lineTo(24, 4);
    art.line(3.5, 0x37424E).path("M-88 -2 Q-84 4 -76 4 H44").noLine();  // the skids
    art.line(edge, body.edge).fill(paint);
    art.path("M128 -44 L150 -86 L164 -86 L158 -34 Z").endFill();
    art.fill(paint).path(
        "M-98 -26 C-96 -52 -66 -66 -34 -66 L22 -66 C40 -66 46 -52 60 -50 L150 -46 L152 -36"
        " L62 -26 C48 -12 38 -6 20 -6 L-66 -6 C-88 -6 -99 -14 -98 -26 Z");
    art.endFill().noLine();
    art.fill(0xFFFFFF, 0.9).path("M-97 -22 L62 -29 L150 -39 V-42 L60 -36 L-98 -29 Z").endFill();
    const stage::Gradient glass{
        .stops = {{0, 0xEAF7FF}, {1, 0x8FC3E0}}, .box = {-90, -60, 80, 30}, .turn = 60};
    art.line(edge, 0x37424E).fill(glass);
    art.path("M-90 -33 C-84 -50 -66 -59 -46 -60 V-33 Z").endFill();
    art.fill(glass).roundRect(-38, -59, 26, 24, 4).endFill();
    art.fill(glass).roundRect(-4, -59, 22, 22, 4).endFill().noLine();
    plate(art, {-20, -78, 18, 13}, 3, 0x6B7785);
    art.line(2, 0x37424E).moveTo(0, -6).lineTo(0, 1).noLine();
}

// The blades turn under the eye: long, short, long.
void drawMainRotor(Drawing& art, int frame) {
    const double reach = frame % 2 == 1 ? 132 : 78;
    art.fill(0x37424E, 0.12).ellipse(0, 0, 132, 6).endFill();
    art.fill(0x37424E, 0.85).roundRect(-reach, -1.75, 2 * reach, 3.5, 1.75).endFill();
    art.fill(0x37424E).circle(0, 0, 4).endFill();
}

void drawTailRotor(Drawing& art, int frame) {
    art.fill(0x37424E, 0.12).circle(0, 0, 21).endFill();
    const double a = stage::radians(frame * 40);
    const Point tip = stage::polar(20, a);
    art.line(3.5, 0x37424E).moveTo(-tip.x, -tip.y).lineTo(tip).noLine();
}

// Its light flashes once a second.
void drawBeacon(Drawing& art, int frame) {
    if (frame > 3) return;
    art.fill(0xFF4030, 0.3).circle(4, -8, 9).endFill();
    art.fill(0xFF4030).circle(4, -8, 3.5).endFill();
}

void drawCloudButton(Drawing& art, int frame) {
    art.fill(frame == 1 ? palette::accent : 0x7A8794).roundRect(0, 0, 52, 40, 9).endFill();
    art.fill(palette::card);
    art.path("M14 29 A7 7 0 0 1 15 15 A10 10 0 0 1 34 14 A7.5 7.5 0 0 1 38 29 Z").endFill();
    if (frame == 2) art.line(3, palette::halt).moveTo(10, 32).lineTo(42, 8).noLine();
}

void detailsSign(Drawing& white) {
    white.fill(palette::card);
    for (const double y : {-0.4, -0.08, 0.24}) {
        white.roundRect(-0.45, y, 0.16, 0.16, 0.06).roundRect(-0.18, y, 0.64, 0.16, 0.06);
    }
    white.endFill();
}

}  // namespace

// --- The frame

void TraceFrame::setFrame(double width, double height) {
    w = width;
    h = height;
    constexpr stage::Colour ink = 0x24425F;
    constexpr double letters = 22;
    pen.clear();
    const stage::LineStyle thinLine{.width = 1.5, .colour = ink, .alpha = 0.7};
    if (sideways) {
        arrow(pen, {w, h / 2}, {0, h / 2}, ink, 2);
        arrow(pen, {w, h / 2}, {w, -h / 2}, ink, 2);
        dashed(pen, {0, 0}, {w, 0}, thinLine);
        dashed(pen, {0, -h / 2}, {0, h / 2}, thinLine);
        pen.add(stage::formula("t", letters, ink), stage::at(2, h / 2 + 2));
        pen.add(stage::formula("y", letters, ink), stage::at(w + 7, -h / 2 - 10));
    } else {
        arrow(pen, {-w / 2, h}, {-w / 2, 0}, ink, 2);
        arrow(pen, {-w / 2, h}, {w / 2, h}, ink, 2);
        dashed(pen, {0, 0}, {0, h}, thinLine);
        dashed(pen, {-w / 2, 0}, {w / 2, 0}, thinLine);
        pen.add(stage::formula("t", letters, ink), stage::at(-w / 2 - 14, -6));
        pen.add(stage::formula("y", letters, ink), stage::at(w / 2 - 12, h - 34));
    }
}

std::optional<stage::Rect> TraceFrame::box() const {
    return sideways ? stage::Rect{0, -h / 2, w, h} : stage::Rect{-w / 2, 0, w, h};
}

// --- The scene

HelicopterScene::HelicopterScene(const FlightPlan& plan)
    : Film(2, {}, false),
      plan(plan),
      MCosaxy(add<TraceFrame>("MCosaxy", plan.sideways)),
      MChelikoptera(add<Film>("MChelikoptera", int(flightFrames), drawBeacon)),
      MC1(*this, "MC1", "MC11", false, plan.track1, [this] { mouseUP_MC1(); }),
      MC2(*this, "MC2", "MC22", true, plan.track2, [this] { mouseUP_MC2(); }),
      Bzvuk(addSoundToggle(*this, "Bzvuk", plan.soundButton.x, plan.soundButton.y,
                           plan.buttonSize / 52)),
      Bmrak(add<Film>("Bmrak", 2, drawCloudButton, false)),
      MCokno(add("MCokno")),
      snd("rotor", noiseSound(rotor)),
      akceKresleni(*this, [this] {
          if (Gakce) {
              ++Gcas;
              if (hasDetails()) showReadouts();
              const double seconds = Gcas / flightFrames;
              if (seconds > longestTime) Gcas = std::fmod(seconds, Gperioda) * flightFrames;
              step();
          }
          if (Gmraky) driftClouds();
      }) {
    drawSky();
    add("MCtecka").visible = false;

    MChelikoptera.moveTo(plan.hook);
    MChelikoptera.setScale(plan.helicopterScale);
    MChelikoptera.finger = stage::Finger::blocked;
    Item& body = MChelikoptera.add("MChelikoptera");
    auto& MCvrtule1 = body.add<Film>("MCvrtule1", 4, drawMainRotor);
    MCvrtule1.moveTo(-11, -81);
    drawFuselage(body.add("fuselage").art);
    auto& MCvrtule2 = body.add<Film>("MCvrtule2", 9, drawTailRotor);
    MCvrtule2.moveTo(156, -62);
    moving = {&MChelikoptera, &MCvrtule1, &MCvrtule2};

    Bzvuk.goTo(2);
    Bzvuk.onTap = [this](auto&) { tlacitkoKlikBzvuk(); };
    Bmrak.moveTo(plan.cloudButton);
    Bmrak.setScale(plan.buttonSize / 52);
    Bmrak.handCursor = true;
    Bmrak.onTap = [this](auto&) { tlacitkoKlikBmrak(); };
    addWindow();
    scatterClouds();
    akceKresleni.start();
}

// Far below lies the sea, so that nothing stands still that should move.
void HelicopterScene::drawSky() {
    const double horizon = plan.height - (plan.sideways ? 60 : 90);
    const stage::Gradient sky{.stops = {{0, 0x5FA8DC}, {0.6, 0xA9D4F1}, {1, 0xEAF5FC}},
                              .box = {0, 0, plan.width, horizon},
                              .turn = 90};
    MCpozadi.art.fill(sky)
        .rect(-beyond, -beyond, plan.width + 2 * beyond, beyond + horizon)
        .endFill();
    const stage::Gradient sea{
        .stops = {{0, 0x9CC9DE}, {1, 0x3F86AE}}, .box = {0, horizon, plan.width, 160}, .turn = 90};
    MCpozadi.art.fill(sea).rect(-beyond, horizon, plan.width + 2 * beyond, beyond).endFill();
}

void HelicopterScene::addWindow() {
    MCokno.moveTo(plan.window.x, plan.window.y);
    card(MCtelo2.art, {0, 0, plan.window.width, plan.window.height});
    MCpohyb.moveTo(plan.windowHandle);
    handle(MCpohyb.art, Ways::everywhere, {.size = 34});
    MCpohyb.handCursor = true;
    MCpohyb.onPress = [this](auto&) { MCokno.startDrag(plan.rectOkno); };
    MCpohyb.onRelease = [this](auto&) { MCokno.stopDrag(); };

    const auto [x, y] = plan.windowButtons;
    addRoundButton(MCokno, "Bstop", palette::accent, detailsSign, x, y, plan.buttonSize).onTap =
        [this](auto&) { tlacitkoKlikBstop(); };
    Bstop2 = &addPauseToggle(MCokno, "Bstop2", x + 1.15 * plan.buttonSize, y, plan.buttonSize);
    Bstop2->onTap = [this](auto&) { tlacitkoKlikBstop2(); };
}

Item& HelicopterScene::putLoad(stage::Owned load, const std::string& name) {
    return putAt(indexOf(MChelikoptera), std::move(load), name);
}

void HelicopterScene::showDetails(bool wanted) {
    for (Item* part : {&MCpohyb, &MCtelo2, &MCvychylka, &MCperioda, static_cast<Item*>(&MCosaxy)})
        part->visible = wanted;
    MC1.show(wanted);
    MC2.show(wanted);
}

// --- Clouds

std::vector<Item*> HelicopterScene::addClouds() {
    std::vector<Item*> clouds;
    for (int k = 1; k <= 10; ++k) {
        clouds.push_back(&add(k < 10 ? "MCMrak" + std::to_string(k) : "MCMrakB"));
        tiltedCloud(clouds.back()->art, cloudWidth);
        clouds.back()->finger = stage::Finger::blocked;
    }
    return clouds;
}

// A screen held across shows the sky on both sides of a scene that is higher than wide.
std::vector<Item*> HelicopterScene::addSideClouds() {
    std::vector<Item*> clouds;
    if (plan.sideways) return clouds;
    constexpr int number = 14;
    const double pitch = (plan.height + 2 * margin) / number;
    for (int k = 0; k < number; ++k) {
        const double part = std::fmod(0.382 * k, 1), away = 70 + 480 * part;  // px
        Item& cloud = add("");
        tiltedCloud(cloud.art, cloudWidth);
        cloud.moveTo(k % 2 ? -away : plan.width + away, k * pitch - margin);
        cloud.setScale(1.2 - 0.4 * part);
        cloud.alpha = 0.9 - 0.4 * part;
        cloud.finger = stage::Finger::through;
        clouds.push_back(&cloud);
    }
    return clouds;
}

// Two groups, each spread over the whole height, tilted one way and the other.
void HelicopterScene::scatterClouds() {
    const double top = plan.sideways ? cloudHeight / 2 : 0;
    for (int k = 0; k < 9; ++k) {
        Item& cloud = *sceneClouds[k];
        const bool first = k < 5;
        cloud.x = cloudWidth / 2 + (plan.width - cloudWidth) * stage::random();
        cloud.y = top + (first ? k * plan.height / 5 : (k - 5) * plan.height / 4);
        cloud.rotation = (first ? 10 : -10) * stage::random();
        cloud.setScale(0.75 + 0.25 * stage::random());
        cloud.alpha = 0.4 + 0.6 * stage::random();
    }
    sceneClouds.back()->moveTo(plan.width * 0.2, plan.height * 0.55);
}

void HelicopterScene::driftClouds() {
    const double end = plan.sideways ? plan.width : plan.height,
                 past = plan.sideways ? sideMargin : margin;
    for (Item* cloud : sceneClouds) {
        double &along = plan.sideways ? cloud->x : cloud->y,
               &across = plan.sideways ? cloud->y : cloud->x;
        along += flightStep;
        if (along - past <= end) continue;
        along = -past;
        if (cloud == sceneClouds.back()) continue;
        const double size = plan.sideways ? cloudHeight : cloudWidth,
                     room = plan.sideways ? plan.height : plan.width;
        across = size / 2 + (room - size) * stage::random();
        cloud->alpha = 0.4 + 0.6 * stage::random();
    }
    for (Item* cloud : sideClouds) {
        cloud->y += flightStep;
        if (cloud->y > end + margin) cloud->y = -margin;
    }
}

// --- Smoke

// As the flight goes on, smoke spreads and grows paler, but the oldest puff still belongs to the
// curve. It lies below the window and all buttons.
Film& HelicopterScene::addPuff() {
    auto made = std::make_unique<Film>(puffLife, Film::Draw{}, false);
    Film& puff = *made;
    putAt(indexOf(MCosaxy) + 1, std::move(made), "ctecka");  // behind the load that leaves it
    puff.finger = stage::Finger::blocked;
    Item& smoke = puff.add("");
    smoke.art.fill(0xE8452E, 0.35).circle(0, 0, 5.5).endFill();
    smoke.art.fill(0xE8452E).circle(0, 0, 3.8).endFill();
    puff.pose([&smoke](int frame) {
        const double age = double(frame - 1) / (puffLife - 1);
        smoke.alpha = 1 - 0.5 * age;
        smoke.setScale(1 + 0.25 * age);
    });
    return puff;
}

void HelicopterScene::lay(Point place) {
    for (Film* puff : poleTecky) {
        (plan.sideways ? puff->x : puff->y) += flightStep;
        puff->goTo(puff->frame() + 1);
    }
    if (poleTecky.size() < puffs) poleTecky.push_back(&addPuff());
    Film& puff = *poleTecky[Gtecky];  // a new one, or the oldest
    puff.moveTo(place);
    puff.visible = true;
    puff.goTo(1);
    Gtecky = (Gtecky + 1) % puffs;
}

void HelicopterScene::hideSmoke() {
    for (Film* puff : poleTecky) puff->visible = false;
}

// --- Buttons

void HelicopterScene::fly(bool wanted) {
    for (Film* film : moving) wanted ? film->play() : film->stop();
}

void HelicopterScene::tlacitkoKlikBstop() {
    const bool wanted = !hasDetails();
    showDetails(wanted);
    if (wanted) showReadouts();  // a halted flight doesn't refresh them
    goTo(wanted ? 1 : 2);
    stage::Stage::now().skipSecondClick();  // it would hide them again
}

void HelicopterScene::showReadouts() {
    const double t = stage::rounded(Gcas / flightFrames, 1);
    textT->setText(stage::text(t));
    textY->setText(stage::text(displacement(t)));
}

void HelicopterScene::runOn() {
    if (!Gakce) tlacitkoKlikBstop2();
}

void HelicopterScene::tlacitkoKlikBstop2() {
    Gakce = !Gakce;
    fly(Gakce);
    Bstop2->goTo(Gakce ? 1 : 2);
    runChanged(Gakce);
}

void HelicopterScene::tlacitkoKlikBzvuk() {
    GZvuk = !GZvuk;
    if (GZvuk)
        myChannel = snd.play(1, stage::endlessly);
    else
        myChannel.stop();
    Bzvuk.goTo(GZvuk ? 1 : 2);
}

void HelicopterScene::tlacitkoKlikBmrak() {
    Gmraky = !Gmraky;
    for (const auto& clouds : {sceneClouds, sideClouds})
        for (Item* cloud : clouds) cloud->visible = Gmraky;
    Bmrak.goTo(Gmraky ? 1 : 2);
}

// --- The root

PannedRoot::PannedRoot(stage::SceneSize size, const Pan& pan, stage::Owned panel)
    : Module(size), Panel(put(std::move(panel), "Panel")), pan(pan) {
    Item& MCpozadi = Panel.get<Item>("MCpozadi");
    MCpozadi.handCursor = true;
    MCpozadi.onPress = [this](auto&) { startDragging(); };
    grip.onMove = [this](auto&) { drag_klip(); };
    grip.onRelease = [this](auto&) { stopDragging(); };
}

double PannedRoot::pointer() const {
    const Point finger = fromScreen(stage::Stage::now().finger());
    return pan.alongX ? finger.x : finger.y;
}

bool PannedRoot::hold() {
    const double wanted = position();
    position() = std::clamp(wanted, pan.least, pan.most);
    return position() != wanted;
}

void PannedRoot::startDragging() {
    offset = pressedAt = pointer();
    Gcas = stage::Stage::now().device().milliseconds();
    Grychlost = std::max(Grychlost, 0.0);  // a touch ends a glide back, but not one ahead
    grip.startDrag();
}

void PannedRoot::drag_klip() {
    position() += pointer() - offset;
    if (!hold()) offset = pointer();  // beyond an end the finger has to come back first
}

void PannedRoot::stopDragging() {
    grip.stopDrag();
    const double duration = stage::Stage::now().device().milliseconds() - Gcas;  // ms
    Grychlost = duration > 0 ? (pointer() - pressedAt) / duration : 0;
    glide.start();
}

void PannedRoot::rolovaniSeznamu() {
    constexpr double step = 100;       // ms that a frame counts as
    constexpr double friction = 0.04;  // px/ms of speed lost in a frame
    if (Grychlost == 0) glide.stop();
    position() += Grychlost * step;
    Grychlost = std::copysign(std::max(std::abs(Grychlost) - friction, 0.0), Grychlost);
    if (hold()) Grychlost = 0;
}

}  // namespace kit
