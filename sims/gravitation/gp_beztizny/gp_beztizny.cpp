// Weightlessness: a spring balance that falls together with its load shows nothing.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/gravitation/common/go_reset.h"
#include "stage/film.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace gp_beztizny {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double hookX = 242, hookY = 44;  // px: there the balance hangs
constexpr double benchY = 352;             // px
constexpr int fallFrames = 28, tippingFrames = 10;
constexpr double weight = 5;                           // N: of the load
constexpr double perNewton = 7;                        // px that the spring grows by
constexpr double rodLength = 98;                       // px from the pointer down to the load
constexpr double reduction = 0.62;                     // of the balance on its stand
constexpr double magnification = 2.7;                  // of its scale under the lens
constexpr stage::Point lens{470, 150};                 // px
constexpr double lensRadius = 130;                     // px
constexpr double housingY = 8;                         // px from the hook down to the housing
constexpr double zeroY = 40;                           // and to the scale's 0
constexpr double scaleMiddle = zeroY + 5 * perNewton;  // px

// A spring balance; its load hangs at (0, 0), from the pointer's rod.
class SpringBalance : public Item {
public:
    explicit SpringBalance(bool hasNumbers);
    void showForce(double newtons);
    // px from its hook to the load
    static double lengthAt(double newtons) { return rodLength + zeroY + perNewton * newtons; }

private:
    Item& housing = add("MCobal1");  // with its hook
    kit::Spring& spring =
        housing.add<kit::Spring>("spring", kit::Spring::Shape{.width = 18, .turns = 7});
    Item& pointer = add("pointer");  // with its rod
};

class Weightlessness : public stage::Module {
public:
    Weightlessness();

private:
    void drawRoom();
    void addLens();
    void fall(int frame);  // the picture of this frame of SILOMER

    Item& MCkrouzek1 = add("MCkrouzek1");  // the hook
    Item& MCkrouzek2 = add("MCkrouzek2");  // the cushion
    Item& cone = add("cone");
    // The balance and its load, in their fall.
    stage::Film& SILOMER =
        add<stage::Film>("SILOMER", 1 + fallFrames + tippingFrames, stage::Film::Draw{}, false);
    Item& MCzavazi1 = SILOMER.add("MCzavazi1");  // the load
    SpringBalance& MCsilomet1 = SILOMER.add<SpringBalance>("MCsilomet1", false);
    Item &magnifier = add("magnifier"), &ring = add("ring");
    SpringBalance& closeUp = magnifier.add<SpringBalance>("closeUp", true);
    // What the balance reads; the load's weight stays 5 N.
    stage::Text& textG =
        kit::addValue(*this, "textG", "F", "[N]", 410, 294, {.size = 36, .colour = palette::force});
    kit::GoReset buttons{*this};
};

SpringBalance::SpringBalance(bool hasNumbers) {
    // The housing is clear, with a scale from 0 to 10 N beside the spring.
    housing.art.line(2.5, 0x5F6B77).circle(0, 2, 5).noLine();
    housing.art.line(1.25, 0x6E97AF)
        .fill(palette::glass, 0.35)
        .roundRect(-17, housingY, 34, 126, 8)
        .endFill();
    for (int n = 0; n <= 10; ++n) {
        const double y = zeroY + n * perNewton;
        housing.art.line(1, palette::ink).moveTo(17, y).lineTo(n % 5 ? 11 : 7, y).noLine();
        if (hasNumbers && n % 5 == 0)
            housing.art.add(
                stage::outlines(std::to_string(n), {.size = 12, .colour = palette::ink}),
                stage::at(21, y - 8));
    }
    spring.y = housingY;
    pointer.art.line(2, 0x5F6B77).moveTo(0, -rodLength).lineTo(0, 4).noLine();
    pointer.art.line(2.5, palette::force).moveTo(-9, -rodLength).lineTo(13, -rodLength).noLine();
}

void SpringBalance::showForce(double newtons) {
    housing.y = -lengthAt(newtons);
    spring.setHeight(zeroY - housingY + perNewton * newtons);
}

Weightlessness::Weightlessness() : Module(sceneSize) {
    drawRoom();
    addLens();
    kit::card(art, {392, 290, 156, 54});
    textG.setText(stage::text(weight));
    SILOMER.x = hookX;
    SILOMER.setScale(reduction);
    kit::weight(MCzavazi1.art, 0, 0, 46, palette::brass);
    SILOMER.label(1, "s0");
    SILOMER.label(2, "s1");
    SILOMER.rule(SILOMER.frames(), [this] { SILOMER.stop(); });
    SILOMER.pose([this](int frame) { fall(frame); });
    kit::ringWhile(buttons.tlacitkoG, [this] { return SILOMER.isPlaying(); });
    buttons.tlacitkoG.onTap = [this](auto&) {
        SILOMER.goPlay("s1");
        textG.setText("0");
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        SILOMER.goTo("s0");
        textG.setText(stage::text(weight));
    };
}

void Weightlessness::drawRoom() {
    kit::room(*this, benchY);
    // The stand; on its foot lies a cushion to fall on.
    kit::shadow(*this, {211, benchY + 4}, 190);
    kit::plate(art, {116, benchY - 4, 190, 8}, 3, palette::rubber);
    kit::plate(art, {140, 20, 11, benchY - 23}, 4, palette::steel);
    kit::plate(art, {136, 22, 122, 10}, 4, palette::steel);
    MCkrouzek1.moveTo(hookX, 32);
    MCkrouzek1.art.line(3, 0x5F6B77).arc(0, 6, 6, -90, 150).noLine();
    MCkrouzek2.moveTo(hookX, benchY - 4);
    const stage::Gradient cushion{
        .stops = {{0, 0x6FA8E8}, {1, 0x2F62B0}}, .box = {-56, -24, 112, 30}, .turn = 90};
    MCkrouzek2.art.line(1.25, 0x234A86)
        .fill(cushion)
        .path("M-54 4C-60-10-52-22-40-20C-14-24 14-24 40-20C52-22 60-10 54 4C40 8-40 8-54 4Z")
        .endFill()
        .line(1, 0x234A86, 0.5)
        .moveTo(-44, -8)
        .curveTo(0, -2, 44, -8)
        .noLine();
}

// The balance's scale under a lens, so large that a whole classroom can read it.
void Weightlessness::addLens() {
    magnifier.art.fill(palette::card).circle(lens, lensRadius).endFill();
    closeUp.setScale(magnification);
    closeUp.x = lens.x - 22;
    Item& cutOut = add("cutOut");
    cutOut.art.fill(palette::card).circle(lens, lensRadius).endFill();
    magnifier.setMask(&cutOut);
    ring.art.line(7, kit::tone(palette::steel).edge).circle(lens, lensRadius);
    ring.art.line(4.5, kit::tone(palette::steel).lit).circle(lens, lensRadius);
    ring.art.noLine();
}

// Let go, the load falls, y = g t^2 / 2, and the spring draws the light balance down to it at once.
// On the cushion the balance tips over.
void Weightlessness::fall(int frame) {
    constexpr double cushion = benchY - 19;  // its top, pressed in
    const double from = hookY + reduction * SpringBalance::lengthAt(weight),
                 to = cushion - reduction * MCzavazi1.ownBounds().bottom();
    const double t = std::min((frame - 1.0) / fallFrames, 1.0),
                 tilt = std::max(frame - 1.0 - fallFrames, 0.0) / tippingFrames;
    const double force = frame == 1 ? weight : 0;
    SILOMER.y = from + (to - from) * t * t;
    MCkrouzek2.scaleY = t < 1 ? 1 : 0.75;
    MCsilomet1.showForce(force);
    MCsilomet1.rotation = 118 * tilt * tilt;  // degrees: in the end it lies on the stand's foot
    closeUp.showForce(force);
    closeUp.y = lens.y + magnification * (SpringBalance::lengthAt(force) - scaleMiddle);

    // From the scale to the lens that shows it, along the lens's tangents.
    const double a = stage::radians(MCsilomet1.rotation - 90),
                 r = reduction * (SpringBalance::lengthAt(force) - scaleMiddle);
    const stage::Point onScale = SILOMER.place() + stage::polar(r, a);
    const stage::Point toLens = lens - onScale;
    const double direction = std::atan2(toLens.y, toLens.x),
                 half = std::acos(lensRadius / std::hypot(toLens.x, toLens.y));
    cone.pen.clear();
    cone.pen.fill(palette::accent, 0.1).moveTo(onScale);
    for (const double side : {1.0, -1.0}) {
        const double u = direction + stage::pi + side * half;
        cone.pen.lineTo(lens + stage::polar(lensRadius, u));
    }
    cone.pen.endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Weightlessness>("gp_beztizny");

}  // namespace gp_beztizny
