#include "sims/waves/common/pendulum_machine.h"

#include <cmath>

#include "common/room.h"
#include "common/run_buttons.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- A ball on its strings

HangingBall hang(double x, double s, Point3 direction, double height, double length, bool level) {
    const double h = height - (level ? length : std::sqrt(length * length - s * s));
    const double tilt = std::atan(s / (height - h));  // rad: of the strings' plane
    const Point3 up{0, 0, -1}, centre = Point3{x, 0, 0} + direction * s + up * h;
    return {centre,
            centre - direction * (rKoule * std::sin(tilt)) + up * (rKoule * std::cos(tilt))};
}

void drawPendulumBall(Drawing& art, stage::Colour pale, stage::Colour full) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, pale}, {1, full}},
                             .box = {-6, -6, 2 * rKoule, 2 * rKoule}});
    art.circle(0, 0, rKoule).endFill();
}

// --- The scenery

namespace {

constexpr Point ballsOrigin{298, 305};  // px of the scene: the balls' layer
constexpr double posunStenaY = 80;      // px: from the board's back edge to the wall
constexpr double stringWidth = 0.5;     // px
// The strings' opacity while the camera flies: all of them sweep past, and would flicker.
constexpr double paleInFlight = 0.3;

constexpr stage::Colour barvaStojanStena = 0x888888,  // the sides of the stand's bars
    barvaStojan = 0x555555;                           // their edges
constexpr stage::Colour barvaSpojky = 0x333333;       // the hangers
const BoxTones standTones{stage::mix(barvaStojanStena, 0xFFFFFF, 0.25), barvaStojanStena,
                          stage::mix(barvaStojanStena, palette::ink, 0.2), barvaStojan};

void drawRivet(Drawing& art) {
    art.fill(0x5F5F5F).circle(0, 0, 1.8).endFill();
    art.fill(0xDDDDDD).circle(-0.4, -0.4, 0.9).endFill();
}

}  // namespace

PendulumMachine::PendulumMachine(const stage::SceneSize& size, int states,
                                 const PendulumStand& stand, const CameraFlight::Presets& views,
                                 Point origin)
    : Module(size, states),
      stand(stand),
      prirustek(1 / size.framesPerSecond),
      view{-66, -30, origin},
      camera(view, views) {
    layFloor(*this, 0);
    MCkyvadla.moveTo(ballsOrigin);
    for (Item* rivet : {&MCnytek1, &MCnytek2}) drawRivet(rivet->art);
}

Item& PendulumMachine::addLayer(const std::string& name) {
    Item& layer = add(name);
    layers.push_back(&layer);
    return layer;
}

void PendulumMachine::moveLayers() {
    for (Item* layer : layers) {
        layer->moveTo(view.origin);
        layer->setScale(camera.ZOOM);
    }
}

Point PendulumMachine::onScene(Point3 point) const {
    return view.origin + view.image(point) * camera.ZOOM;
}

void PendulumMachine::layFlat(Item& picture, Point where, double scale) const {
    const double k = scale * camera.ZOOM;
    const Point u = view.image({k, 0, 0}), v = view.image({0, k, 0});
    picture.setMatrix({u.x, u.y, v.x, v.y, where.x, where.y});
}

void PendulumMachine::straighten(Item& letters) const {
    const Point u = view.image({1, 0, 0}), v = view.image({0, 1, 0});
    const double alongX = u.x * u.x + u.y * u.y, shear = u.x * v.x + u.y * v.y;
    letters.setMatrix({1, 0, alongX > 1e-6 ? -shear / alongX : 0, 1, 0, 0});
    letters.visible = isLegible();
}

bool PendulumMachine::isLegible() const { return distance({}, view.image({1, 0, 0})) > 0.3; }

void PendulumMachine::drawScenery(double foot) {
    const double L = stand.delkaDeska / 2, W = sirkaDeska / 2, t = stand.tloustkaDeska;
    MCsteny.pen.clear();
    drawMachineRoom(MCsteny.pen, view, {L + stand.posunStenaX, -W - posunStenaY, t});
    if (shown.viditelnost1() > 0) {
        shadeFloor(MCsteny.pen, view, stand.delkaDeska, sirkaDeska, t);
    }

    MCdesky.pen.clear();
    drawBox(MCdesky.pen, view, {{-L, -W, 0}, {L, W, t}}, boardTones, shown);

    for (Item* layer : {&MCstojany, &MCkonzole, &MCuchyty}) layer->pen.clear();
    const double top = stand.topZ();
    drawBars(MCstojany, -W + t, top, foot);
    for (const double x : {stand.barX(), -stand.barX()}) {
        drawBox(MCkonzole.pen, view, {{x - t / 2, -W + t, top}, {x + t / 2, t, top + t}},
                standTones, shown);
        const Point lower = view.image({x, 0, -stand.vyska - stand.posunSpojky}),
                    upper = view.image({x, 0, top + t});
        MCuchyty.pen.line(1, barvaSpojky, shown.viditelnost2());
        MCuchyty.pen.moveTo(lower).lineTo(upper).noLine();
    }
    layFlat(MCnytek1, onScene({-stand.barX(), 0, top}));
    layFlat(MCnytek2, onScene({stand.barX(), 0, top}));
}

void PendulumMachine::drawGrain(Item& layer, double z) const {
    if (shown.viditelnost1() > 0) lightBoard(layer.pen, view, stand.delkaDeska, sirkaDeska, z);
}

void PendulumMachine::drawBars(Item& layer, double y, double top, double foot) const {
    const double t = stand.tloustkaDeska;
    for (const double x : {stand.barX(), -stand.barX()}) {
        const Box bar{{x - t / 2, y, top}, {x + t / 2, y + t, foot}};
        drawBox(layer.pen, view, bar, standTones, shown);
        if (shown.viditelnost1() > 0) lightPost(layer.pen, view, bar);
    }
}

void PendulumMachine::drawCrosses(Item& layer, double z, const std::vector<double>& x) const {
    layer.pen.line(1, 0x995335);
    for (const double middle : x) {
        for (const int slant : {1, -1}) {
            const Point from = view.image({middle - 1, -1.0 * slant, z}),
                        to = view.image({middle + 1, 1.0 * slant, z});
            layer.pen.moveTo(from).lineTo(to);
        }
    }
    layer.pen.noLine();
}

// --- The balls

void PendulumMachine::startStrings(double floorZ) {
    const double strength = kreslit && !isHeld() && camera.PRELET >= 0 ? paleInFlight : 1;
    for (Item* strings : {&MCprovaz1, &MCprovaz2}) {
        strings->pen.clear();
        strings->pen.line(stringWidth, 0x999999, strength * shown.viditelnost2());
    }
    // Circles on the board itself.
    ballShadows.pen.clear();
    ballShadows.visible = shown.viditelnost1() > 0;
    const Point u = view.image({1, 0, 0}) * camera.ZOOM, v = view.image({0, 1, 0}) * camera.ZOOM,
                place = onScene({0, 0, floorZ});
    ballShadows.setMatrix({u.x, u.y, v.x, v.y, place.x, place.y});
}

void PendulumMachine::hangBall(Item& ball, const HangingBall& hanging, Point3 hook1, Point3 hook2) {
    ball.moveTo(onScene(hanging.centre) - ballsOrigin);
    ball.setScale(camera.ZOOM);
    ballShadows.pen.fill(0x5A2D10, 0.35)
        .circle(hanging.centre.x, hanging.centre.y, rKoule)
        .endFill();
    const Point lower = view.image(hanging.knot);
    const auto stretch = [&](Item& layer, Point3 hook) {
        const Point upper = view.image(hook);
        layer.pen.moveTo(lower).lineTo(upper);
    };
    stretch(MCprovaz1, hook1);
    stretch(MCprovaz2, hook2);
}

// --- Its run

void PendulumMachine::kresleni() {
    if (!kreslit) return;
    cas += prirustek;
    kresleni2();
}

void PendulumMachine::kresleni2() {
    prelet();
    drawMotion();
}

void PendulumMachine::prelet() {
    if (!camera.prelet()) return;
    moveLayers();
    zmenaPohledu();
}

void PendulumMachine::tlacitkoKlikY() {
    kreslit = false;
    cas += prirustek;
    kresleni2();
}

// The camera flies only while the machine runs, so a new view lets a halted machine run on.
void PendulumMachine::tlacitkoKlikPrelet(int button) {
    if (isHeld()) return;
    camera.choose(button);
    kreslit = true;
}

void PendulumMachine::fadeButtons() {
    for (int i = 0; i <= 3; ++i) child("bPrelet" + std::to_string(i))->alpha = isHeld() ? 0.4 : 1;
    child("bPodvod")->alpha = MCpodvod->alpha = levelWaits() ? 0.4 : 1;
}

void PendulumMachine::tlacitkoKlikViditelnost() {
    shown.VIDITELNOST = (shown.VIDITELNOST + 1) % 3;
    MCnytek1.visible = MCnytek2.visible = shown.viditelnost2() > 0;
    zmenaPohledu();
    kresleni2();
}

void PendulumMachine::tlacitkoKlikPodvod() {
    if (levelWaits()) return;
    PODVOD = !PODVOD;
    MCpodvod->goTo(PODVOD ? 2 : 1);
    kresleni2();
}

// --- Its buttons

namespace {

// A ball that swings on its arc, and one that is kept level.
void drawLevelSign(Drawing& art, int frame, double size) {
    const double k = size / 36;
    const bool level = frame == 2;
    if (level) {
        art.line(1.5 * k, palette::accent).fill(palette::accentSoft);
        art.roundRect(0.75, 0.75, size - 1.5, size - 1.5, size / 5).endFill();
    }
    Drawing picture;
    picture.line(1, palette::softInk).moveTo(18, 6).lineTo(8, level ? 26 : 23);
    picture.moveTo(18, 6).lineTo(28, level ? 26 : 23).noLine();
    picture.line(1.75, palette::accent).moveTo(8, level ? 26 : 23);
    if (level) {
        picture.lineTo(28, 26);
    } else {
        picture.curveTo(18, 31, 28, 23);
    }
    picture.noLine().fill(palette::halt);
    picture.circle(8, level ? 26 : 23, 3.4).endFill();
    picture.fill(palette::halt).circle(28, level ? 26 : 23, 3.4).endFill();
    art.add(picture, {k, 0, 0, k, 0, 0});
}

}  // namespace

void PendulumMachine::addControls(Point run, Point views) {
    constexpr double runSize = 40, size = 34, pitch = 39;  // px
    RunButtons buttons{*this, run, runSize};
    ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    addCameraButtons(
        *this, views, size, pitch, camera, [this](int i) { tlacitkoKlikPrelet(i); },
        [this] { tlacitkoKlikViditelnost(); }, drawSmallPendulums);
    const Point place = views + Point{5 * pitch, 0};
    addMachineButton(*this, "bPodvod", place, size, [](Drawing&) {}).onTap = [this](auto&) {
        tlacitkoKlikPodvod();
    };
    MCpodvod = &add<stage::Film>(
        "MCpodvod", 2, [](Drawing& art, int frame) { drawLevelSign(art, frame, size); }, false);
    MCpodvod->moveTo(place);
    MCpodvod->finger = stage::Finger::through;
    fadeButtons();
}

}  // namespace kit
