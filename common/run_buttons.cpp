#include "common/run_buttons.h"

#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr double gap = 12;  // px between the buttons

stage::Colour colourOf(Run run) {
    switch (run) {
        case Run::go:
            return palette::go;
        case Run::pause:
            return palette::step;
        case Run::reset:
            return palette::halt;
        default:
            return palette::blueButton;
    }
}

// The sign on the button, around (0, 0) in a circle of radius 1.
void sign(stage::Drawing& art, Run run) {
    art.fill(palette::card);
    switch (run) {
        case Run::go:
            art.polygon({{-0.28, -0.45}, {0.5, 0}, {-0.28, 0.45}});
            break;
        case Run::pause:  // a bar and an arrow: stop here, then step on
            art.rect(-0.42, -0.4, 0.2, 0.8).polygon({{-0.08, -0.4}, {0.48, 0}, {-0.08, 0.4}});
            break;
        case Run::reset:
            art.roundRect(-0.36, -0.36, 0.72, 0.72, 0.1);
            break;
        default:
            art.circle(0, 0, 0.34);
    }
}

}  // namespace

stage::Button& addRoundButton(stage::Item& scene, const std::string& name, stage::Colour itsColour,
                              std::function<void(stage::Drawing&)> sign, double x, double y,
                              double size) {
    auto& button = scene.add<stage::Button>(name, "", size, size);
    button.moveTo(x, y);
    button.setLook([itsColour, sign, size](stage::Drawing& art, stage::ButtonState state) {
        const stage::Colour colour =
            state == stage::ButtonState::disabled ? palette::rule : itsColour;
        const double r = size / 2, sunk = state == stage::ButtonState::pressed ? 1.5 : 0;
        // A rim below gives the button its height; pressed, it sinks into it.
        art.fill(stage::mix(colour, palette::ink, 0.35)).circle(r, r + 1, r - 1).endFill();
        art.fill(colour).circle(r, r - 1.5 + sunk, r - 1.5).endFill();
        stage::Drawing white;
        sign(white);
        art.add(white, {r, 0, 0, r, r, r - 1.5 + sunk});
    });
    return button;
}

stage::Button& addRunButton(stage::Item& scene, const std::string& name, Run run, double x,
                            double y, double size) {
    return addRoundButton(
        scene, name, colourOf(run), [run](stage::Drawing& white) { sign(white, run); }, x, y, size);
}

stage::Button& addArrowButton(stage::Item& scene, const std::string& name, bool forward, double x,
                              double y, double width, double height) {
    auto& button = scene.add<stage::Button>(name, "", width, height);
    button.moveTo(x, y);
    button.setLook([forward, width, height](stage::Drawing& art, stage::ButtonState state) {
        const double tip = forward ? 5 : -5, middle = width / 2, half = height / 2;
        art.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, width, height, 9)
            .endFill();
        art.line(3, palette::card)
            .moveTo(middle - tip, half - 9)
            .lineTo(middle + tip, half)
            .lineTo(middle - tip, half + 9)
            .noLine();
    });
    return button;
}

RunButtons::RunButtons(stage::Item& scene, stage::Point at, double size)
    : tlacitkoG(addRunButton(scene, "tlacitkoG", Run::go, at.x, at.y, size)),
      tlacitkoY(addRunButton(scene, "tlacitkoY", Run::pause, at.x + size + gap, at.y, size)),
      tlacitkoR(addRunButton(scene, "tlacitkoR", Run::reset, at.x + 2 * (size + gap), at.y, size)) {
}

ModelRun::ModelRun(stage::Item& scene, stage::Point at, std::function<void()> nastaveni,
                   std::function<void()> kresleni, double size, bool pokracuje)
    : nastaveni(std::move(nastaveni)),
      kresleni(std::move(kresleni)),
      buttons(scene, at, size),
      akceKresleni(scene, [this] {
          if (kreslit) this->kresleni();
      }) {
    buttons.tlacitkoG.onTap = [this, pokracuje](auto&) {
        if (!PAUZA && !pokracuje) nastav();
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        this->kresleni();
        PAUZA = true;
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastav();
    };
    akceKresleni.start();
}

void ModelRun::nastav() {
    PAUZA = false;
    nastaveni();
}

}  // namespace kit
