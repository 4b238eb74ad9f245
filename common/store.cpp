#include "common/store.h"

#include "stage/device.h"
#include "stage/files.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace kit {

std::string setting(const std::string& name) {
    const auto file = stage::readInstalled("settings.xml");
    return file ? stage::parseXml(*file).root.text(name) : "";
}

void openStore() { stage::Stage::now().device().openAddress(setting("store")); }

void tlacitkoLOGO(const stage::Touch&) { openStore(); }

stage::Button& addLogoButton(stage::Item& scene, double x, double y) {
    namespace palette = stage::palette;
    auto& bLOGO = scene.add<stage::Button>("bLOGO", "", 52, 44);
    bLOGO.moveTo(x, y);
    bLOGO.setLook([](stage::Drawing& art, stage::ButtonState state) {
        art.fill(state == stage::ButtonState::pressed ? palette::shade : palette::card, 0.95).roundRect(0, 0, 52, 44, 10).endFill();
        art.fill(palette::step).roundRect(16, 18, 20, 16, 3).endFill().line(2.5, palette::step).arc(26, 18, 6, 180, 360).noLine();
    });
    bLOGO.onTap = tlacitkoLOGO;
    return bLOGO;
}

}  // namespace kit
