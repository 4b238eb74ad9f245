#include "sims/waves/common/turning_machine.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double ODSTUP = 12;      // px: from a pendulum's middle to where each string hangs
constexpr double tloustkaTyc = 3;  // px
constexpr double rodShift = 10;    // px: how far each rod is shifted while all swing across the row
constexpr double turnPerStep = 0.1;  // rad

const CameraFlight::Presets views{
    {0, {298, 305, -66, -30}},  // from the front left and above
    {1, {320, 140, 0, 0}},      // straight down
    {2, {80, 305, -80, -90}},   // along the row, from above
    {22, {80, 305, -90, -90}},  // and level
    {3, {294, 260, -70, 0}},    // from the front, from above
    {33, {294, 260, -90, 0}},   // and level
};

// px of the scene: in all these views the machine leaves room at the lower right.
constexpr double lowerY = 357, upperY = 312, buttonSize = 34;

// From across the row to along it.
void drawTurnSign(Drawing& art) {
    doubleArrow(art, {9, 5}, {9, 25}, palette::softInk, 1.25);
    doubleArrow(art, {9, 28}, {30, 28}, palette::accent, 1.25);
    art.line(1.25, palette::ink).moveTo(15, 9).curveTo(24, 10, 25, 18).noLine();
    Drawing tip;
    arrowHead(tip, palette::ink, 80, 6);
    art.add(tip, stage::at(25.5, 22.5));
}

}  // namespace

void drawPeriodPlate(Drawing& art, Point leftTop) {
    const Rect sheet{leftTop.x, leftTop.y, 84, 25};
    plate(art, sheet, 3, palette::brass);
    const Point middle{sheet.x + sheet.width / 2, sheet.y + sheet.height / 2};
    for (const double x : {sheet.x + 6, sheet.right() - 6}) {
        art.fill(0x8A6418).circle(x, middle.y, 2).endFill();
    }
    const std::string text = "T = " + stage::text(pendulumPeriod) + " [s]";
    const double size = 19;  // px
    art.add(stage::formula(text, size, palette::ink),
            {1, 0, 0, 1.2, middle.x - stage::formulaWidth(text, size) / 2, sheet.y - 1.5});
}

TurningMachine::TurningMachine(const PendulumStand& stand, int along,
                               std::vector<std::string> texts)
    : PendulumMachine(sceneSize, 2, stand, views, {298, 305}),
      language(*this, std::move(texts), "s0"),
      along(along) {
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

// --- The rods

void TurningMachine::zmenaVlneni() {
    const double half = stand.delkaDeska / 2, z = -stand.vyska;
    const double c = stage::cut(ODSTUP * std::cos(otoceniVln)),
                 s = stage::cut(rodShift * std::sin(otoceniVln));
    const auto drawRod = [&](stage::Item& layer, double x, double y) {
        layer.pen.clear();
        drawBox(layer.pen, view, {{x - half, y, z}, {x + half, y + tloustkaTyc, z + tloustkaTyc}},
                rodTones, shown);
    };
    drawRod(MCtyc1, -s, -c - tloustkaTyc);
    drawRod(MCtyc2, s, c);

    // At each end a link joins them. It turns along, but for the last 3 degrees.
    const double aside = ODSTUP + stand.tloustkaDeska / 4, top = z - stand.posunSpojky;
    MCspojky.pen.clear();
    MCspojky.pen.line(1, 0x333333, shown.viditelnost2());
    for (const double x : {-stand.barX(), stand.barX()}) {
        std::vector<Point> link;
        for (const Point3 point : {Point3{x, -aside, z}, Point3{x, -aside, top},
                                   Point3{x, aside, top}, Point3{x, aside, z}}) {
            link.push_back(view.image(dejOtoceniXY(-(87.0 / 90) * otoceniVln, point, {x, 0, 0})));
        }
        MCspojky.pen.polyline(link);
    }
    MCspojky.pen.noLine();
}

void TurningMachine::stepTurn() {
    if (PRECHOD == 0) return;
    otoceniVln -= PRECHOD * turnPerStep;
    if (otoceniVln < 0) {
        otoceniVln = 0;
        PRECHOD = 0;
        nameWave("longitudinal_wave");
    } else if (otoceniVln > stage::pi / 2) {
        turnAcross();
        nameWave("transverse_wave");
    }
    zmenaVlneni();
}

void TurningMachine::turnAcross() {
    otoceniVln = stage::pi / 2;
    PRECHOD = 0;
}

// --- The balls

void TurningMachine::hangPendulum(stage::Item& ball, double x, double s, double restHeight) {
    const double sine = std::sin(otoceniVln), cosine = std::cos(otoceniVln);
    const Point3 hook{ODSTUP * sine, ODSTUP * cosine, 0}, above{x, 0, -stand.vyska};
    hangBall(ball,
             hang(x, s, {along * cosine, sine, 0}, stand.vyska, stand.vyska - restHeight, PODVOD),
             above - hook, above + hook);
}

void TurningMachine::ballsReleased() {
    nameWave("transverse_wave");
    bZmena->visible = true;
}

void TurningMachine::ballsHeld() {
    vlneniText->setText("");
    bZmena->visible = false;
}

void TurningMachine::nameWave(const std::string& key) { vlneniText->setText(language[key]); }

void TurningMachine::tlacitkoKlikB() {
    vlneniText->setText("");
    PRECHOD = otoceniVln == 0 ? -1 : 1;
}

// --- The controls

void TurningMachine::addControls() {
    PendulumMachine::addControls({244, lowerY - 4}, {399, lowerY});
    bZmena = &addMachineButton(*this, "bZmena", {594, upperY}, buttonSize, drawTurnSign);
    bZmena->onTap = [this](auto&) { tlacitkoKlikB(); };
    paleWhile({bZmena}, [this] { return PRECHOD != 0; });  // it turns already
    addLogoButton(*this, 592, 268, 32, true);
    vlneniText = &add<stage::Text>(
        "vlneniText", "",
        stage::TextFormat{
            .size = 17, .colour = palette::ink, .bold = true, .align = stage::TextFormat::right});
    vlneniText->moveTo(584, 330);
    ballsHeld();
}

}  // namespace kit
