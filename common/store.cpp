#include "common/store.h"

#include "common/sizes.h"
#include "stage/device.h"
#include "stage/files.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace kit {

namespace palette = stage::palette;

std::string setting(const std::string& name) {
    const auto file = stage::readInstalled("settings.xml");
    return file ? stage::parseXml(*file).root.text(name) : "";
}

void openStore() { stage::Stage::now().device().openAddress(setting("store")); }

void tlacitkoLOGO(const stage::Touch&) { openStore(); }

// The handle hangs before the bag: above it, it would make a padlock.
void drawBag(stage::Drawing& art, double x, double y, double height) {
    const double s = height / 24;
    const stage::Colour dark = stage::mix(palette::step, palette::ink, 0.45);
    art.line(1.2 * s, dark).fill(palette::step).path("M-9 -12 H9 L11 12 H-11 Z", x, y, s).endFill();
    art.line(2.2 * s, palette::card).path("M-5 -7 V-4.5 A5 5 0 0 0 5 -4.5 V-7", x, y, s).noLine();
}

stage::Button& addLogoButton(stage::Item& scene, double x, double y, double wanted) {
    const double height = wanted > 0 ? wanted : Sizes::of(scene).runButton;
    auto& bLOGO = scene.add<stage::Button>("bLOGO", "", 1.2 * height, height);
    bLOGO.moveTo(x, y);
    bLOGO.setLook([height](stage::Drawing& art, stage::ButtonState state) {
        const double sunk = state == stage::ButtonState::pressed ? height / 30 : 0;
        art.fill(0, 0).rect(0, 0, 1.2 * height, height).endFill();  // takes the finger
        drawBag(art, 0.6 * height, height / 2 + sunk, 0.62 * height);
    });
    bLOGO.onTap = tlacitkoLOGO;
    bLOGO.visible = !setting("store").empty();
    return bLOGO;
}

}  // namespace kit
