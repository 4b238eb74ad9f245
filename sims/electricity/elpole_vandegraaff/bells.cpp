// Electrostatic bells: a ball is drawn to a bell, takes its charge, is driven off to the other one,
// and so carries the charge across, with a ring at every touch.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr int MaxUhelZvonky = 10;      // degrees from the upright, where a ball touches a bell
constexpr double maxPrirustek = 6;     // degrees a frame
constexpr double minPrirustek0 = 0.1;  // degrees a frame: each step of the pull adds half of it

// Places, px of the experiment.
constexpr Base base{332, 250};
constexpr Point middleSocket{394, -22};
constexpr double railY = -606, hookY = -600;
constexpr double threadLength = 330, ballRadius = 14;
constexpr double middleRadius = 62, outerRadius = 50;  // of the bells
const double swingX = threadLength * std::sin(stage::radians(MaxUhelZvonky));
const double threadX = middleRadius + ballRadius + swingX;  // from the middle bell to a thread
const double outerX = threadX + swingX + ballRadius + outerRadius;  // and on to an outer one
const double touchY = hookY + threadLength * std::cos(stage::radians(MaxUhelZvonky));

// A bell's outline, its widest place at the height where the ball touches it.
void traceBell(Drawing& art, double x, double r) {
    const double rimY = touchY + 12, topY = touchY - 1.75 * r;
    art.moveTo(x - r, touchY)
        .cubicTo(x - 0.72 * r, touchY - 0.4 * r, x - 0.8 * r, topY, x, topY)
        .cubicTo(x + 0.8 * r, topY, x + 0.72 * r, touchY - 0.4 * r, x + r, touchY)
        .lineTo(x + r - 4, rimY)
        .curveTo(x, rimY + 9, x - r + 4, rimY)
        .lineTo(x - r, touchY);
}
void drawBell(Drawing& art, double x, double r, stage::Colour material, double opacity = 1) {
    const kit::Tone t = kit::tone(material);
    art.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded, opacity},
                                        {0.28, t.shine, opacity},
                                        {0.55, t.lit, opacity},
                                        {1, t.shaded, opacity}},
                              .box = {x - r, touchY - 2 * r, 2 * r, 2 * r}});
    traceBell(art, x, r);
    art.endFill();
    art.line(kit::edge, t.edge, 0.6)
        .moveTo(x - r + 3, touchY - 7)
        .curveTo(x, touchY + 3, x + r - 3, touchY - 7);
    art.noLine();
}
// Its charge, laid over it.
void drawChargedBell(Drawing& art, double x, double r, bool isPositive) {
    drawBell(art, x, r, isPositive ? positiveColour : negativeColour, 0.85);
    for (const double u : {-0.5, 0.0, 0.5}) {
        drawCharge(art, {x + u * 1.1 * r, touchY - (u == 0 ? 0.85 : 0.35) * r}, 0.17 * r,
                   isPositive);
    }
}

// A ball on its thread, and how its charge looks: Cervena is red, Modra is blue, and ModroCervena
// has one half of each.
struct Ball {
    stage::Item &pendulum, &MCkulickaCervena, &MCkulickaModra, &MCkulickaModroCervena;
    void hide() const {
        MCkulickaCervena.visible = MCkulickaModra.visible = MCkulickaModroCervena.visible = false;
    }
    void show(stage::Item& look, double alpha) const {
        hide();
        look.visible = true;
        look.alpha = alpha;
    }
};

class CeleVanDeGraafZvonek : public Experiment {
public:
    explicit CeleVanDeGraafZvonek(Generator&);
    void connect(Wiring) override;
    void onGreen() override { letSwing(); }
    void onYellow() override;
    void onRed() override { letSwing(); }
    void onCharges() override;
    void konec() override;

private:
    void onFrame() override {
        if (kreslitZvonek) nakresli(generator.kreslit);
    }
    void nakresli(bool runs);  // a step
    void pritahovat();         // the bells attract the neutral balls
    void swing();
    void dieAway();
    void fallBack();   // the machine has stopped before the balls reached a bell
    void letSwing();   // green and red: the balls move by themselves, counted from here on
    double advance();  // one frame on; returns the degrees moved
    void touch(double step, double limit);
    void takeCharges();
    void obarvi(bool leftIsBlue, bool rightIsBlue);  // the balls
    void colourBells();
    void showBellCharges(bool on);
    void turn();
    // Rings.
    void zvonit() { myChannelZvonek = generator.bell().play(0.5); }
    Ball hangBall(int number, double atX);
    stage::Item& addBellCharge(const char* name, double middle, double r, bool isPositive);

    int cas = 0;                            // steps since the last start or stop
    int touches = 0;                        // since green or red was last tapped
    bool kreslitZvonek = true;              // they move by themselves
    bool pritahlo = false;                  // the balls have reached a bell, and swing
    double prirustekZvonky = 0.5;           // degrees a frame, back and forth
    double barvaAlpha = 0;                  // of the charges' colours
    double angle = 0;                       // degrees: of the right ball, to the middle bell
    int zpusob = int(4 * stage::random());  // 0, 1: the balls swing as in a mirror; 2, 3: together
    bool POLARITA7 = false;                 // the middle bell is negative, the outer ones positive
    stage::Playback myChannelZvonek;

    // Degrees: how far the swing still goes as it dies away.
    int uhelZvonky() const { return MaxUhelZvonky - std::max(touches - 10, 0); }
    // The right ball's first way: 1 to the middle bell, -1 to the outer one.
    int firstWay() const { return zpusob % 2 ? -1 : 1; }
    double leftAngle() const { return zpusob < 2 ? -angle : angle; }

    Supply leftSupply{*this, site, "L", base.socket()};
    stage::Item& stand = add("");
    Supply rightSupply{*this, site, "R", middleSocket};
    // The middle bell, the outer ones, and the charge on each: blue or red.
    stage::Item &MCzvonek = add("MCzvonek"), &MCzvonecekL = add("MCzvonecekL"),
                &MCzvonecekR = add("MCzvonecekR");
    stage::Item& MCzvonekModry = addBellCharge("MCzvonekModry", base.x, middleRadius, false);
    stage::Item& MCzvonekCerveny = addBellCharge("MCzvonekCerveny", base.x, middleRadius, true);
    stage::Item& MCzvonecekModryL =
        addBellCharge("MCzvonecekModryL", base.x - outerX, outerRadius, false);
    stage::Item& MCzvonecekModryR =
        addBellCharge("MCzvonecekModryR", base.x + outerX, outerRadius, false);
    stage::Item& MCzvonecekCervenyL =
        addBellCharge("MCzvonecekCervenyL", base.x - outerX, outerRadius, true);
    stage::Item& MCzvonecekCervenyR =
        addBellCharge("MCzvonecekCervenyR", base.x + outerX, outerRadius, true);
    // The looks while the middle bell is negative, and while it is positive.
    const std::array<stage::Item*, 3> whileNegative{&MCzvonekModry, &MCzvonecekCervenyL,
                                                    &MCzvonecekCervenyR};
    const std::array<stage::Item*, 3> whilePositive{&MCzvonekCerveny, &MCzvonecekModryL,
                                                    &MCzvonecekModryR};
    const Ball leftBall = hangBall(1, base.x - threadX), rightBall = hangBall(2, base.x + threadX);
};

// --- What it is made of

stage::Item& CeleVanDeGraafZvonek::addBellCharge(const char* name, double middle, double r,
                                                 bool isPositive) {
    stage::Item& charge = add(name);
    drawChargedBell(charge.art, middle, r, isPositive);
    charge.visible = false;
    charge.alpha = 0;
    return charge;
}

Ball CeleVanDeGraafZvonek::hangBall(int number, double atX) {
    stage::Item& item = add("MCzvonkyKulicka" + std::to_string(number));
    item.moveTo(atX, hookY);
    item.art.line(1.6, 0xE9E4D8).moveTo(0, 0).lineTo(0, threadLength).noLine();
    kit::ball(item.art, 0, threadLength, ballRadius, 0xC6D0D9);
    const auto addLook = [&](const char* name, stage::Colour left, stage::Colour right) -> auto& {
        stage::Item& charge = item.add(name);
        charge.moveTo(0, threadLength);
        charge.art.fill(left).arc(0, 0, ballRadius, 90, 270).endFill();
        charge.art.fill(right).arc(0, 0, ballRadius, -90, 90).endFill();
        charge.art.fill(0xFFFFFF, 0.35).circle(-4, -5, 4).endFill();
        charge.visible = false;
        return charge;
    };
    return {item, addLook("MCkulickaCervena", positiveColour, positiveColour),
            addLook("MCkulickaModra", negativeColour, negativeColour),
            addLook("MCkulickaModroCervena", positiveColour, negativeColour)};
}

// The outer bells hang from the brass rail; the middle one on silk, with a chain to its own socket.
void drawStand(Drawing& art) {
    const double x = base.x;
    drawRod(art, {x, -40}, railY - 14, 26, 0x8C5A36);
    drawRod(art, {x - 26, -40}, railY, 6, palette::brass);
    drawBase(art, base);
    drawSocket(art, middleSocket, palette::brass);
    for (const double outer : {x - outerX, x + outerX}) {
        drawRod(art, {outer, touchY - 1.7 * outerRadius}, railY, 5, palette::brass);
    }
    kit::plate(art, {x - outerX - 16, railY - 8, 2 * outerX + 32, 15}, 7, palette::brass);
    art.line(2.5, 0xE9E4D8).moveTo(x, railY + 7).lineTo(x, touchY - 1.7 * middleRadius).noLine();
    art.line(2, 0xF2D48A);
    for (double y = touchY + 6; y < -48; y += 9) art.ellipse(x, y + 4, 2.4, 5.5);
    art.line(4, palette::brass).moveTo(x, -44).lineTo(x, -22).lineTo(middleSocket.x, -22).noLine();
}

CeleVanDeGraafZvonek::CeleVanDeGraafZvonek(Generator& g)
    : Experiment(g, "CeleVanDeGraafZvonek", {{618, 711}}) {
    drawStand(stand.art);
    drawBell(MCzvonek.art, base.x, middleRadius, palette::brass);
    drawBell(MCzvonecekL.art, base.x - outerX, outerRadius, palette::brass);
    drawBell(MCzvonecekR.art, base.x + outerX, outerRadius, palette::brass);
    leftSupply.addPlug(*this, &g);
    rightSupply.addPlug(*this, &g);
}

void CeleVanDeGraafZvonek::connect(Wiring wiring) {
    leftSupply.connect(wiring.leftIsRed);
    rightSupply.connect(wiring.rightIsRed);
    POLARITA7 = wiring.leftIsRed;
    leftBall.MCkulickaModroCervena.rotation = POLARITA7 ? 180 : 0;
    rightBall.MCkulickaModroCervena.rotation = POLARITA7 ? 0 : 180;
    showBellCharges(generator.showsCharges());
}

void CeleVanDeGraafZvonek::showBellCharges(bool on) {
    for (stage::Item* charge : whileNegative) charge->visible = on && POLARITA7;
    for (stage::Item* charge : whilePositive) charge->visible = on && !POLARITA7;
}

// --- What the buttons do

void CeleVanDeGraafZvonek::letSwing() {
    kreslitZvonek = true;
    cas = touches = 0;
}

void CeleVanDeGraafZvonek::onYellow() {
    kreslitZvonek = false;
    nakresli(true);
}

void CeleVanDeGraafZvonek::onCharges() {
    barvaAlpha = 0;
    colourBells();
    showBellCharges(generator.showsCharges());
    if (generator.showsCharges()) return;
    leftBall.hide();
    rightBall.hide();
}

void CeleVanDeGraafZvonek::konec() {
    Experiment::konec();
    myChannelZvonek.stop();
}

// --- How the balls move

void CeleVanDeGraafZvonek::nakresli(bool runs) {
    if (runs)
        pritahlo ? swing() : pritahovat();
    else if (pritahlo)
        dieAway();
    else if (angle != 0)
        fallBack();
    else
        return;
    turn();
}

// The bells part the charge of a neutral ball, and one of them, by chance, attracts it.
void CeleVanDeGraafZvonek::pritahovat() {
    ++cas;
    if (generator.showsCharges()) {
        barvaAlpha = stage::share(cas, 1, 20);
        leftBall.show(leftBall.MCkulickaModroCervena, barvaAlpha);
        rightBall.show(rightBall.MCkulickaModroCervena, barvaAlpha);
        colourBells();
    }
    showBellCharges(generator.showsCharges());
    angle += firstWay() * cas * minPrirustek0 / 2;
    if (std::abs(angle) <= MaxUhelZvonky) return;
    angle -= std::copysign(0.1, angle);
    prirustekZvonky = cas * minPrirustek0 / 2;
    cas = 0;
    pritahlo = true;
}

void CeleVanDeGraafZvonek::swing() {
    ++cas;
    if (generator.showsCharges() && barvaAlpha < 1) {  // started anew before all charge was gone
        barvaAlpha = std::min(barvaAlpha + 1.0 / 19, 1.0);
        colourBells();
    }
    prirustekZvonky = std::clamp(cas * prirustekZvonky / 2, -maxPrirustek, maxPrirustek);
    const double step = advance();
    if (std::abs(angle) <= MaxUhelZvonky) return;
    zvonit();
    touch(step, MaxUhelZvonky);
}

// Every touch takes some of the charge that is left; after ten of them the swing gets smaller.
// The balls keep the speed that they had when the machine stopped.
void CeleVanDeGraafZvonek::dieAway() {
    const double step = advance();
    if (std::abs(angle) > uhelZvonky()) {
        if (uhelZvonky() == MaxUhelZvonky) zvonit();
        ++touches;
        touch(step, uhelZvonky());
    }
    if (generator.showsCharges() && touches < 21) {
        barvaAlpha = stage::share(touches, 20, 1);
        colourBells();
    }
    if (uhelZvonky() > 0) return;
    pritahlo = false;
    leftBall.hide();
    rightBall.hide();
    showBellCharges(false);
    const int another = int(4 * stage::random());
    zpusob = another == zpusob ? (another + 1) % 4 : another;
}

// The parted charges run together again.
void CeleVanDeGraafZvonek::fallBack() {
    angle -= std::clamp(angle, -1.0, 1.0);
    barvaAlpha = std::min(barvaAlpha, std::abs(angle) / MaxUhelZvonky);
    leftBall.MCkulickaModroCervena.alpha = rightBall.MCkulickaModroCervena.alpha = barvaAlpha;
    colourBells();
}

double CeleVanDeGraafZvonek::advance() {
    const double step = firstWay() * prirustekZvonky;
    angle += step;
    return step;
}

// The ball stays at the bell, takes its charge and turns back.
void CeleVanDeGraafZvonek::touch(double step, double limit) {
    angle = step > 0 ? limit : -limit;
    prirustekZvonky = -prirustekZvonky;
    takeCharges();
}

void CeleVanDeGraafZvonek::turn() {
    rightBall.pendulum.rotation = angle;
    leftBall.pendulum.rotation = leftAngle();
}

// --- Their colours

// Each ball takes the charge of the bell that it touches.
void CeleVanDeGraafZvonek::takeCharges() {
    const bool leftAtMiddle = leftAngle() < 0;
    const bool rightAtMiddle = angle > 0;
    obarvi(leftAtMiddle == POLARITA7, rightAtMiddle == POLARITA7);
}

void CeleVanDeGraafZvonek::obarvi(bool leftIsBlue, bool rightIsBlue) {
    leftBall.hide();
    rightBall.hide();
    if (!generator.showsCharges()) return;
    leftBall.show(leftIsBlue ? leftBall.MCkulickaModra : leftBall.MCkulickaCervena, barvaAlpha);
    rightBall.show(rightIsBlue ? rightBall.MCkulickaModra : rightBall.MCkulickaCervena, barvaAlpha);
}

void CeleVanDeGraafZvonek::colourBells() {
    for (const auto& looks : {whileNegative, whilePositive}) {
        for (stage::Item* charge : looks) charge->alpha = barvaAlpha;
    }
}

}  // namespace

std::unique_ptr<Experiment> makeBells(Generator& g) {
    return std::make_unique<CeleVanDeGraafZvonek>(g);
}

}  // namespace elpole_vandegraaff
