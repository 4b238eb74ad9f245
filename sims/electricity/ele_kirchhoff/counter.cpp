#include "sims/electricity/ele_kirchhoff/counter.h"

#include "common/run_buttons.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

namespace {

// px, along the row
constexpr double buttonSize = 39;
constexpr double signX = 18, backX = 44, textX = 83, textWidth = 40, forwardX = 123;
constexpr double toggleX = 192, directionX = 240;

// A sigma, for the sum that each law is about.
void drawToggle(stage::Drawing& art, int frame) {
    const bool isOn = frame == 2;
    art.line(1, palette::accent)
        .fill(isOn ? palette::accent : palette::card)
        .roundRect(0.5, 0.5, buttonSize - 1, buttonSize - 1, 9)
        .endFill();
    art.line(3.5, isOn ? palette::card : palette::accent)
        .polyline({{28, 14}, {28, 10.5}, {12, 10.5}, {20, 19.5}, {12, 28.5}, {28, 28.5}, {28, 25}})
        .noLine();
}

}  // namespace

Counter::Counter(stage::Item& scene, const std::string& name, stage::Point at, const Look& look)
    : panel(scene.add(name)),
      hodnotaText(panel.add<stage::Text>(
          "hodnotaText", "",
          stage::TextFormat{.size = 24, .bold = true, .align = stage::TextFormat::centre},
          textWidth, 30.0)) {
    panel.moveTo(at);
    stage::Drawing sign;
    look.sign(sign);
    panel.art.add(sign, stage::at(signX, buttonSize / 2));
    for (const bool forward : {false, true}) {
        auto& button = kit::addArrowButton(panel, forward ? "bVyberVpred" : "bVyberZpet", forward,
                                           forward ? forwardX : backX, 0, buttonSize, buttonSize);
        button.onTap = [this, forward](auto&) { onStep(forward); };
    }
    hodnotaText.moveTo(textX, 6);
    if (look.hasEquation) {
        MCvyberVetve = &panel.add<stage::Film>("MCvyberVetve", 2, drawToggle, false);
        MCvyberVetve->moveTo(toggleX, 0);
        MCvyberVetve->goTo(2);
        MCvyberVetve->handCursor = true;
        MCvyberVetve->onTap = [this](auto&) { onToggle(); };
    }
    if (look.arrow) {
        addDirection("bVyberSmer1", true, look);
        addDirection("bVyberSmer2", false, look);
    }
}

void Counter::addDirection(const char* name, bool direction, const Look& look) {
    auto& button = panel.add<stage::Button>(name, "", buttonSize, buttonSize);
    button.moveTo(directionX, 0);
    button.setLook([direction, arrow = look.arrow](stage::Drawing& art, stage::ButtonState state) {
        stage::drawPlainButton(art, buttonSize, buttonSize, state);
        stage::Drawing sign;
        arrow(sign, direction);
        art.add(sign, stage::at(buttonSize / 2, buttonSize / 2));
    });
    button.onTap = [this](auto&) { onTurn(); };
    (direction ? bVyberSmer1 : bVyberSmer2) = &button;
}

// None, all, the first one, ..., the last one, none.
void Counter::step(bool forward, int count) {
    int next = choice + (forward ? 1 : -1);
    if (next >= count) next = none;
    if (next < none) next = count - 1;
    choose(next);
}

void Counter::choose(int newChoice) {
    choice = newChoice;
    hodnotaText.setText(choice == none ? "0" : choice == all ? "☺" : std::to_string(choice + 1));
    showToggle(false);
    hideDirection();
}

void Counter::showToggle(bool show) {
    if (MCvyberVetve) MCvyberVetve->visible = show;
}

void Counter::showDirection(bool direction) {
    bVyberSmer1->visible = direction;
    bVyberSmer2->visible = !direction;
}

void Counter::hideDirection() {
    if (bVyberSmer1) bVyberSmer1->visible = bVyberSmer2->visible = false;
}

}  // namespace ele_kirchhoff
