#include "common/run_buttons.h"

#include <algorithm>

#include "common/sizes.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

namespace palette = stage::palette;

namespace {

double orByScene(double size, const stage::Item& scene) {
    return size > 0 ? size : Sizes::of(scene).runButton;
}

stage::Colour colourOf(Run run) {
    switch (run) {
        case Run::go:
            return palette::go;
        case Run::step:
        case Run::pause:
            return palette::step;
        case Run::reset:
            return palette::halt;
        default:
            return palette::blueButton;
    }
}

}  // namespace

void runSign(stage::Drawing& art, Run run) {
    art.fill(palette::card);
    switch (run) {
        case Run::go:
            art.polygon({{-0.28, -0.45}, {0.5, 0}, {-0.28, 0.45}});
            break;
        case Run::step:
        case Run::oneStep:  // a bar and an arrow: stop here, then step on
            art.rect(-0.42, -0.4, 0.2, 0.8).polygon({{-0.08, -0.4}, {0.48, 0}, {-0.08, 0.4}});
            break;
        case Run::pause:
            art.rect(-0.36, -0.42, 0.24, 0.84).rect(0.12, -0.42, 0.24, 0.84);
            break;
        case Run::reset:
            art.roundRect(-0.36, -0.36, 0.72, 0.72, 0.1);
            break;
        case Run::again:  // an arrow that comes round
            art.endFill().line(0.17, palette::card).arc(0, 0.02, 0.4, -40, 230).noLine();
            art.fill(palette::card).polygon({{0.02, -0.62}, {0.6, -0.56}, {0.36, -0.04}});
    }
    art.endFill();
}

void drawRoundButton(stage::Drawing& art, double size, stage::Colour colour,
                     const std::function<void(stage::Drawing&)>& sign, bool pressed) {
    const double r = size / 2, rim = size / 30, sunk = pressed ? rim : 0;
    // A rim below gives the button its height; pressed, it sinks into it.
    art.fill(stage::mix(colour, palette::ink, 0.35)).circle(r, r + rim / 2, r - rim / 2).endFill();
    art.fill(colour).circle(r, r - rim + sunk, r - rim).endFill();
    stage::Drawing white;
    sign(white);
    art.add(white, {r, 0, 0, r, r, r - rim + sunk});
}

stage::Button& addRoundButton(stage::Item& scene, const std::string& name, stage::Colour itsColour,
                              std::function<void(stage::Drawing&)> sign, double x, double y,
                              double wanted) {
    const double size = orByScene(wanted, scene);
    auto& button = scene.add<stage::Button>(name, "", size, size);
    button.moveTo(x, y);
    button.setLook([itsColour, sign, size](stage::Drawing& art, stage::ButtonState state) {
        drawRoundButton(art, size,
                        state == stage::ButtonState::disabled ? palette::rule : itsColour, sign,
                        state == stage::ButtonState::pressed);
    });
    return button;
}

stage::Button& addRunButton(stage::Item& scene, const std::string& name, Run run, double x,
                            double y, double size) {
    const auto itsSign = [run](stage::Drawing& white) { runSign(white, run); };
    return addRoundButton(scene, name, colourOf(run), itsSign, x, y, size);
}

stage::Button& addTheoryButton(stage::Item& scene, const std::string& name, double x, double y,
                               double size) {
    auto& button = addRoundButton(scene, name, palette::accent, theorySign, x, y, size);
    // The second click of a double one would hide the theory again.
    button.onRelease = [&button](auto&) {
        if (button.isPressed()) stage::Stage::now().skipSecondClick();
    };
    return button;
}

stage::Button& addTourButton(stage::Item& scene, const std::string& name, double x, double y,
                             double size) {
    return addRoundButton(scene, name, palette::accent, tourSign, x, y, size);
}

void theorySign(stage::Drawing& art) {
    art.fill(palette::card).circle(0, -0.42, 0.13).roundRect(-0.12, -0.16, 0.24, 0.7, 0.08);
    art.endFill();
}

void tourSign(stage::Drawing& art) {
    art.line(0.19, palette::card).path("M-0.27 -0.24 A0.27 0.27 0 1 1 0.1 0.01 Q0 0.07 0 0.2");
    art.noLine().fill(palette::card).circle(0, 0.47, 0.12).endFill();
}

void binSign(stage::Drawing& art) {
    art.fill(palette::card)
        .path("M-.3-.26H.3L.24.5H-.24Z")
        .rect(-0.38, -0.42, 0.76, 0.1)
        .rect(-0.12, -0.52, 0.24, 0.1)
        .endFill();
}

void closeSign(stage::Drawing& art) {
    art.line(0.17, palette::card).moveTo(-0.3, -0.3).lineTo(0.3, 0.3);
    art.moveTo(0.3, -0.3).lineTo(-0.3, 0.3).noLine();
}

stage::Button& addArrowButton(stage::Item& scene, const std::string& name, bool forward, double x,
                              double y, double wantedWidth, double wantedHeight) {
    const double width = orByScene(wantedWidth, scene);
    const double height = wantedHeight > 0 ? wantedHeight : 0.86 * width;
    auto& button = scene.add<stage::Button>(name, "", width, height);
    button.moveTo(x, y);
    button.setLook([forward, width, height](stage::Drawing& art, stage::ButtonState state) {
        const double arm = 0.24 * std::min(width, height), tip = forward ? 0.55 * arm : -0.55 * arm;
        const double middle = width / 2, half = height / 2;
        art.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, width, height, arm)
            .endFill();
        art.line(arm / 3, palette::card)
            .moveTo(middle - tip, half - arm)
            .lineTo(middle + tip, half)
            .lineTo(middle - tip, half + arm)
            .noLine();
    });
    return button;
}

void likeArrow(stage::Button& button) {
    const double width = button.width(), height = button.height();
    button.setFormat({.size = 0.46 * height, .colour = palette::card, .bold = true});
    button.setLook([width, height](stage::Drawing& art, stage::ButtonState state) {
        art.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, width, height, 0.24 * height)
            .endFill();
    });
}

stage::Point lowerLeft(const stage::Item& item) {
    const stage::SceneSize& scene = item.scene()->size;
    const Sizes sizes(scene);
    return {0.02 * scene.width, scene.height - 0.075 * sizes.scene - sizes.runButton / 2};
}

RunButtons::RunButtons(stage::Item& scene, stage::Point at, double size, Run yellow)
    : tlacitkoG(addRunButton(scene, "tlacitkoG", Run::go, at.x, at.y, size)),
      tlacitkoY(addRunButton(scene, "tlacitkoY", yellow, at.x + runButtonPitch * tlacitkoG.width(),
                             at.y, size)),
      tlacitkoR(addRunButton(scene, "tlacitkoR", Run::reset,
                             at.x + 2 * runButtonPitch * tlacitkoG.width(), at.y, size)) {}

namespace {

// On a button: shows a state that the simulation keeps, whoever changes it. As a film it has a rule
// for the first picture.
class Watch : public stage::Film {
public:
    explicit Watch(std::function<void(Watch&)> show) : Film(1, {}, false), show(std::move(show)) {
        finger = stage::Finger::through;
        everyFrame.start();
    }

private:
    const std::function<void(Watch&)> show;
    stage::EveryFrame everyFrame{*this, [this] { show(*this); }};
};

}  // namespace

void ringWhile(stage::Button& green, std::function<bool()> runs) {
    const double size = green.width(), r = size / 2;
    auto& ring = green.add<Watch>("ring", [runs](Watch& its) { its.visible = runs(); });
    ring.art.line(size / 15, palette::card).circle(r, 0.93 * r, 0.76 * r).noLine();
    ring.visible = false;
}

void paleWhile(std::initializer_list<stage::Button*> buttons, const std::function<bool()>& isOver) {
    for (stage::Button* button : buttons) {
        const auto look = [button, isOver] {
            const bool works = !isOver();
            if (works == button->enabled) return;
            button->setEnabled(works);
            button->enabled = works;
            button->finger = stage::Finger::whenHeard;  // a pale one hears the lift, too
        };
        button->add<Watch>("pale", [look](auto&) { look(); }).rule(1, look);  // at first, too
        button->onRelease = [look](auto&) { look(); };  // before a tap: red may have come since
    }
}

ModelRun::ModelRun(stage::Item& scene, stage::Point at, std::function<void()> nastaveni,
                   std::function<void()> kresleni)
    : buttons(scene, at), akceKresleni(scene, [this, kresleni] {
          if (kreslit) kresleni();
      }) {
    buttons.tlacitkoG.onTap = [this, nastaveni](auto&) {
        if (!PAUZA) nastaveni();
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this, kresleni](auto&) {
        kreslit = false;
        PAUZA = true;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this, nastaveni](auto&) {
        kreslit = false;
        nastaveni();
    };
    akceKresleni.start();
    ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
}

}  // namespace kit
