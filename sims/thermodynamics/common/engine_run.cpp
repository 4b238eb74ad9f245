#include "sims/thermodynamics/common/engine_run.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit::engine {

using stage::Point;
namespace palette = stage::palette;

namespace {

// One arrowhead for slow, three for fast.
void drawArrows(stage::Drawing& art, double x, double y, int count, double k) {
    art.line(2 * k, palette::softInk);
    for (double tip = x; count > 0; --count, tip += 6 * k)
        art.moveTo(tip, y - 5 * k).lineTo(tip + 5 * k, y).lineTo(tip, y + 5 * k);
    art.noLine();
}

constexpr double runButton = 56;   // px: the button that starts and stops
constexpr double stepButton = 44;  // px: the buttons of one step back and forward

// An arrowhead larger than a letter; `k` below 0 points left.
void drawStep(stage::Button& button, double k, stage::Colour colour) {
    stage::Item& sign = button.add("sign");
    sign.finger = stage::Finger::through;
    const double middle = stepButton * std::abs(k) / 2;
    sign.moveTo(middle, middle);
    sign.art.fill(colour).polygon({{-9 * k, -12 * k}, {12 * k, 0}, {-9 * k, 12 * k}}).endFill();
}

constexpr stage::Colour sand = 0xD6B37E;  // about as light as the metal

// Brings all colours closer to one; 1: nothing else is left.
stage::ColourChange closerTo(stage::Colour colour, double share) {
    const double rest = 1 - share;
    return {.factor = {rest, rest, rest},
            .offset = {share * stage::red(colour), share * stage::green(colour),
                       share * stage::blue(colour)}};
}

}  // namespace

void buildWorkshop(stage::Module& scene, const Layout& layout, double shadow) {
    room(scene, std::min(layout.controls.buttons.y - 14, layout.centre.y + shadow - 16));
}

Controls::Controls(stage::Item& scene, const ControlPlaces& places, std::vector<int> increments,
                   Work work)
    : increments(std::move(increments)),
      work(std::move(work)),
      cards(scene.add("cards")),
      bZpet(scene.add<stage::Button>("bZpet", "", stepButton * places.scale,
                                     stepButton * places.scale)),
      tlacitkoO(scene.add<stage::Button>("tlacitkoO", "", runButton * places.scale,
                                         runButton * places.scale)),
      bVpred(scene.add<stage::Button>("bVpred", "", stepButton * places.scale,
                                      stepButton * places.scale)),
      MCscrollRychlost(
          scene.add<stage::Slider>("MCscrollRychlost", places.slider.width / places.scale - 60)),
      akceKresleni(scene, [this] {
          soften();
          if (kreslit) kresleni();
      }) {
    const stage::Rect &buttons = places.buttons, &slider = places.slider;
    const double k = places.scale;
    card(cards.art, buttons);
    card(cards.art, slider);
    addLogoButton(scene, places.logo.x, places.logo.y);

    const Point middle{buttons.x + buttons.width / 2, buttons.y + buttons.height / 2};
    tlacitkoO.setLook([this, k](stage::Drawing& art, stage::ButtonState) {
        stage::Drawing sign;  // 44 px wide
        drawPause(sign, kreslit);
        art.add(sign, {runButton * k / 44, 0, 0, runButton * k / 44, 0, 0});
    });
    tlacitkoO.moveTo(middle + Point{-runButton / 2, -runButton / 2} * k);
    bZpet.moveTo(middle + Point{-40 - stepButton, -stepButton / 2} * k);
    bVpred.moveTo(middle + Point{40, -stepButton / 2} * k);
    drawStep(bZpet, -k, 0xFF0000);
    drawStep(bVpred, k, 0x009900);
    tlacitkoO.onTap = [this](auto&) { tlacitkoKlikO(); };
    bVpred.onTap = [this](auto&) { tlacitkoKlikVpred(); };
    bZpet.onTap = [this](auto&) { tlacitkoKlikZpet(); };

    const double sliderY = slider.y + slider.height / 2;
    MCscrollRychlost.moveTo(slider.x + 30 * k, sliderY - 10 * k);
    MCscrollRychlost.setScale(k);
    MCscrollRychlost.setRange(1, 10.0 * double(this->increments.size() - 1), 40);
    MCscrollRychlost.onChange = [this](double) {
        // Only once: drawn anew with each move of a finger, its gas would shake.
        const int strokeStart = angle / 90 * 90;
        if (this->work.restarts && angle != strokeStart) turnTo(strokeStart);
    };
    drawArrows(cards.art, slider.x + 28 * k, sliderY + 20 * k, 1, k);
    drawArrows(cards.art, slider.right() - 45 * k, sliderY + 20 * k, 3, k);
    akceKresleni.start();
}

int Controls::step() const { return increments[stage::rounded(MCscrollRychlost.value() / 10)]; }

void Controls::begin(int from) {
    angle = from;
    kresleni();
}

void Controls::turnTo(int to) {
    lastTurn = to - angle;
    angle = (to + work.cycle - 1) % work.cycle + 1;
    work.show(angle);
}

// Both ways it goes to whole steps, also after a new speed: so the spark is never missed.
void Controls::kresleni() { turnTo((angle / step() + 1) * step()); }

void Controls::setRunning(bool runs) {
    kreslit = runs;
    tlacitkoO.redraw();  // it shows what a tap does
}

void Controls::soften() {
    const double speed = MCscrollRychlost.value(),
                 needed = kreslit ? stage::share(speed, work.sharpTo, work.sharpTo + 5) : 0;
    // Contrast comes back within a second: a finger that trembles on the slider makes no flashes.
    softness = std::max(needed, softness - 1.0 / 24);
    for (stage::Item* item : work.behind) item->colour = closerTo(sand, 0.93 * softness);
    for (stage::Item* item : work.wheels) item->colour = closerTo(sand, 0.15 * softness);
    for (stage::Item* item : work.parts) item->colour = closerTo(castIron, 0.6 * softness);
}

void Controls::tlacitkoKlikO() { setRunning(!kreslit); }

void Controls::tlacitkoKlikVpred() {
    setRunning(false);
    kresleni();
}

void Controls::tlacitkoKlikZpet() {
    setRunning(false);
    turnTo((angle - 1) / step() * step());
}

}  // namespace kit::engine
