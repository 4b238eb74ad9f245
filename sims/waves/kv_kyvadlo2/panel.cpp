#include "sims/waves/kv_kyvadlo2/panel.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/waves/common/doll.h"
#include "stage/numbers.h"

namespace kv_kyvadlo2 {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tihove = 10;                       // m/s^2: g
constexpr double metre = 100;                       // px
constexpr Point hook{240, 112};                     // where the rope begins
constexpr double flareBelow = 140, flareLeft = 37;  // px: the flare from the rope's end
constexpr double widest = 160;                      // px: of the amplitudes
constexpr double unit = 80;                         // px: what the readouts call 1
constexpr double longest = 4;                       // s: of the periods

void lengthSign(Drawing& white) {  // a rope that grows longer
    white.line(0.13, palette::card).moveTo(-0.35, -0.62).lineTo(0.35, -0.62);
    white.moveTo(0, -0.62).lineTo(0, 0.1).noLine();
    white.fill(palette::card).polygon({{0, 0.7}, {-0.36, 0.1}, {0.36, 0.1}}).endFill();
}

const kit::FlightPlan flight{
    .width = 450,
    .height = 1200,
    .sideways = false,
    .hook = hook,
    .window = {290, 424, 156, 284},
    .rectOkno = {0, 0, 450 - 156, 1200 - 284},
    .windowButtons = {11, 212},
    .windowHandle = {136, 22},
    .soundButton = {10, 588},
    .cloudButton = {82, 588},
    .buttonSize = 62,
    .helicopterScale = 1,
    .track1 = {.start = {32, 150}, .length = 150},
    // The track ends above the frame, whose axis of time stands so far left in a wide swing.
    .track2 = {.start = {32, 150}, .length = 200, .from = 0.25, .sign = lengthSign},
};

// A button that shows how the smoke lies; its dots move while it is chosen.
void drawSmokeSign(Drawing& art, int frame, bool onArc) {
    constexpr double w = 62, h = 48;
    const bool isChosen = frame < 13;
    art.line(1.5, isChosen ? palette::accent : palette::rule)
        .fill(isChosen ? palette::accentSoft : palette::card)
        .roundRect(0.5, 0.5, w - 1, h - 1, 10)
        .endFill();
    art.line(1.5, palette::softInk).moveTo(w / 2, 5).lineTo(w / 2, 13).noLine();
    art.fill(0xE8452E);
    for (int i = -2; i <= 2; ++i) {
        const double shift = isChosen ? (frame - 1) / 12.0 : 0.5;
        const double x = (i + shift - 0.5) * 8;
        art.circle(w / 2 + x, onArc ? 37 - x * x / 26 : 32, 3);
    }
    art.endFill();
}

}  // namespace

stage::Film& Cpanel::addSmokeButton(const char* name, double x, bool onArc) {
    const auto look = [onArc](Drawing& art, int frame) { drawSmokeSign(art, frame, onArc); };
    auto& b = add<stage::Film>(name, 13, look, false);
    b.label(1, "start1");
    b.label(13, "stop");
    b.rule(12, [&b] { b.goPlay("start1"); });
    b.moveTo(x, 650);
    b.handCursor = true;
    b.onTap = [this, onArc](auto&) { chooseSmoke(!onArc); };
    return b;
}

Cpanel::Cpanel()
    : HelicopterScene(flight),
      MCcheat1(addSmokeButton("MCcheat1", 10, true)),
      MCcheat2(addSmokeButton("MCcheat2", 82, false)) {
    MCLano.moveTo(hook);
    MCLano.art.fill(0x5B4630).rect(-1.25, 0, 2.5, 100).endFill();
    constexpr double scale = 1.65;  // of the doll
    Drawing doll;
    kit::doll(doll, {.head = {1, 30},
                     .neck = {0, 42},
                     .hips = {0, 84},
                     .farArm = {{15, 60}, {25, 46}},
                     .farLeg = {{11, 104}, {17, 125}},
                     .nearLeg = {{0, 106}, {-4, 129}},
                     .nearArm = {{-14, 60}, {-20, 75}},
                     .flare = Point{-flareLeft, flareBelow} * (1 / scale),
                     .inHand = true});
    MCKyv.art.add(doll, {scale, 0, 0, scale, 0, 0});
    fillWindow();

    chooseSmoke(Gcheat);
    showDetails(false);
    MC1.setPart(Gamplituda / widest);
    MC2.setPart(Gperioda / longest);
    showSettings();
    swingTo(0);
    raise(MCokno);
}

void Cpanel::fillWindow() {
    const auto addReadout = [](stage::Item& parent, const char* name, const char* symbol,
                               const char* unit, double y) {
        return &kit::addValue(parent, name, symbol, unit, 14, y, {.size = 22, .symbolWidth = 44});
    };
    textAmplitude = addReadout(MCvychylka, "ym", "y_m", "", 8);
    textPeriod = addReadout(MCvychylka, "Tp", "T", "[s]", 38);
    textT = addReadout(MCvychylka, "t", "t", "[s]", 68);
    textY = addReadout(MCvychylka, "yy", "y", "", 98);
    MCperioda.art.line(1, palette::rule).moveTo(10, 132).lineTo(146, 132).noLine();
    textExactPeriod = addReadout(MCperioda, "Tp", "T", "[s]", 140);
    textL = addReadout(MCperioda, "l", "l", "[m]", 170);
}

// --- The flight

void Cpanel::step() {
    const double length = flareBelow + GLanoH();  // px: from hook to flare
    const double sine =
        Gamplituda / length * std::sin(2 * stage::pi * Gcas / (kit::flightFrames * Gperioda));
    const double angle = -std::asin(std::clamp(sine, -1.0, 1.0));
    swingTo(angle);
    lay({hook.x - (length * std::sin(angle) + flareLeft * std::cos(angle)),
         hook.y + length * (Gcheat ? 1 : std::cos(angle))});
}

double Cpanel::displacement(double t) const {
    return stage::rounded(ym() * std::sin(2 * stage::pi * t / Gperioda), 2);
}

void Cpanel::swingTo(double angle) {
    MCLano.rotation = MCKyv.rotation = stage::degrees(angle);
    MCKyv.moveTo(hook.x - GLanoH() * std::sin(angle), hook.y - 2 + GLanoH() * std::cos(angle));
}

// --- What is set

// l = g (T / 2 pi)^2
double Cpanel::GLanoH() const {
    return stage::rounded(metre * tihove * std::pow(Gperioda / (2 * stage::pi), 2));
}

double Cpanel::ym() const { return stage::rounded(Gamplituda / unit, 1); }

void Cpanel::showSettings() {
    MCLano.setHeight(GLanoH());
    MCosaxy.moveTo(hook.x - flareLeft, hook.y + GLanoH() + flareBelow);
    // The frame holds one period.
    MCosaxy.setFrame(40 + 2 * Gamplituda, kit::flightStep * kit::flightFrames * Gperioda);
    textAmplitude->setText(kit::fixed(1, ym()));
    textPeriod->setText(kit::fixed(1, Gperioda));
    textExactPeriod->setText(kit::fixed(2, Gperioda));
    textL->setText(kit::fixed(2, GLanoH() / metre));
}

void Cpanel::mouseUP_MC1() {
    Gcas = 0;
    Gamplituda = widest * MC1.part();
    showSettings();
    runOn();
}

void Cpanel::mouseUP_MC2() {
    Gcas = 0;
    Gperioda = stage::rounded(longest * MC2.part(), 2);
    showSettings();
    swingTo(0);
    hideSmoke();
    runOn();
}

void Cpanel::chooseSmoke(bool isFlat) {
    Gcheat = isFlat;
    (isFlat ? MCcheat2 : MCcheat1).goPlay("start1");
    (isFlat ? MCcheat1 : MCcheat2).goTo("stop");
}

void Cpanel::runChanged(bool isRunning) { MCcheat1.visible = MCcheat2.visible = isRunning; }

}  // namespace kv_kyvadlo2
