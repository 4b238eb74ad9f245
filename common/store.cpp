#include "common/store.h"

#include "common/run_buttons.h"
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
void drawBag(stage::Drawing& art, double x, double y, double height, bool inTheDark) {
    const double s = height / 24;
    art.line(1.8 * s, inTheDark ? palette::card : palette::softInk, inTheDark ? 0.5 : 0.6)
        .path("M-9 -11 H9 L10.5 11 H-10.5 Z", x, y, s)
        .path("M-4.5 -6 V-4 A4.5 4.5 0 0 0 4.5 -4 V-6", x, y, s)
        .noLine();
}

stage::Button& addLogoButton(stage::Item& scene, const LogoCorner& corner) {
    const double height = Sizes::of(scene).runButton, width = scene.scene()->size.width;
    return addLogoButton(scene, 0.985 * width - 1.2 * height, lowerLeft(scene).y - corner.higher,
                         height, corner.inTheDark);
}

stage::Button& addLogoButton(stage::Item& scene, double x, double y, double wanted,
                             bool inTheDark) {
    const double height = wanted > 0 ? wanted : Sizes::of(scene).runButton;
    auto& bLOGO = scene.add<stage::Button>("bLOGO", "", 1.2 * height, height);
    bLOGO.moveTo(x, y);
    bLOGO.setLook([height, inTheDark](stage::Drawing& art, stage::ButtonState state) {
        const double sunk = state == stage::ButtonState::pressed ? height / 30 : 0;
        art.fill(0, 0).rect(0, 0, 1.2 * height, height).endFill();  // takes the finger
        drawBag(art, 0.6 * height, height / 2 + sunk, 0.55 * height, inTheDark);
    });
    bLOGO.onTap = tlacitkoLOGO;
    bLOGO.visible = !setting("store").empty();
    return bLOGO;
}

}  // namespace kit
