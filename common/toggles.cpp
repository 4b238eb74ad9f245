#include "common/toggles.h"

#include <utility>

#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr stage::Colour switchedOff = 0x7A8794;

void drawPause(stage::Drawing& art, double size, bool runs, stage::ButtonState state) {
    const auto sign = [runs](auto& white) { runSign(white, runs ? Run::pause : Run::go); };
    const stage::Colour colour = state == stage::ButtonState::disabled ? palette::rule
                                 : runs                                ? palette::step
                                                                       : palette::go;
    drawRoundButton(art, size, colour, sign, state == stage::ButtonState::pressed);
}

stage::Film& addToggle(stage::Item& scene, const std::string& name, double x, double y,
                       double scale, stage::Film::Draw look) {
    auto& film = scene.add<stage::Film>(name, 2, std::move(look), false);
    film.moveTo(x, y);
    film.setScale(scale);
    film.handCursor = true;
    return film;
}

// Shows a state that the simulation keeps, whoever changes it.
class Switch : public stage::Button {
public:
    using Look = std::function<void(stage::Drawing&, bool isOn, stage::ButtonState)>;
    Switch(double size, std::function<bool()> isOn, const Look& look)
        : Button("", size, size), isOn(std::move(isOn)) {
        setLook([this, look](stage::Drawing& art, stage::ButtonState state) {
            look(art, shown, state);
        });
        everyFrame.start();
    }

private:
    const std::function<bool()> isOn;
    bool shown = true;
    stage::EveryFrame everyFrame{*this, [this] {
                                     if (std::exchange(shown, isOn()) != shown) redraw();
                                 }};
};

stage::Button& addSwitch(stage::Item& scene, const std::string& name, std::function<bool()> isOn,
                         double x, double y, double size, const Switch::Look& look) {
    auto& button = scene.add<Switch>(name, size, std::move(isOn), look);
    button.moveTo(x, y);
    return button;
}

}  // namespace

void drawPause(stage::Drawing& art, bool runs) {
    drawPause(art, runButtonSize, runs, stage::ButtonState::up);
}

stage::Film& addPauseToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double size) {
    return addToggle(scene, name, x, y, size / runButtonSize,
                     [](stage::Drawing& art, int state) { drawPause(art, state == 1); });
}

stage::Button& addPauseButton(stage::Item& scene, const std::string& name,
                              std::function<bool()> runs, double x, double y, double wanted) {
    const double size = wanted > 0 ? wanted : Sizes::of(scene).runButton;
    return addSwitch(scene, name, std::move(runs), x, y, size,
                     [size](stage::Drawing& art, bool itRuns, stage::ButtonState state) {
                         drawPause(art, size, itRuns, state);
                     });
}

stage::Button& addRoundSwitch(stage::Item& scene, const std::string& name, stage::Colour colour,
                              std::function<void(stage::Drawing&)> sign, std::function<bool()> isOn,
                              double x, double y, double wanted) {
    const double size = wanted > 0 ? wanted : Sizes::of(scene).runButton;
    return addSwitch(scene, name, std::move(isOn), x, y, size,
                     [=](stage::Drawing& art, bool on, stage::ButtonState state) {
                         drawRoundButton(art, size, on ? colour : switchedOff, sign,
                                         state == stage::ButtonState::pressed);
                     });
}

void drawSound(stage::Drawing& art, bool on) {
    art.fill(on ? palette::accent : switchedOff)
        .roundRect(0, 0, 52, 40, 9)
        .endFill()
        .fill(palette::card)
        .path("M11 15H18L26 8V32L18 25H11Z")
        .endFill()
        .line(2.5, palette::card);
    if (on)
        art.arc(25, 20, 8, -45, 45).arc(25, 20, 15, -45, 45);
    else
        art.moveTo(33, 15).lineTo(43, 25).moveTo(43, 15).lineTo(33, 25);
    art.noLine();
}

stage::Film& addSoundToggle(stage::Item& scene, const std::string& name, double x, double y,
                            double scale) {
    return addToggle(scene, name, x, y, scale,
                     [](stage::Drawing& art, int state) { drawSound(art, state == 1); });
}

}  // namespace kit
