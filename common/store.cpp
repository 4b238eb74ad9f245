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
        art.fill(state == stage::ButtonState::pressed ? palette::shade : palette::card, 0.95)
            .roundRect(0, 0, 52, 44, 10)
            .endFill();
        art.fill(palette::step)
            .path("M15 13 H37 L39 36 H13 Z")
            .endFill()
            .line(2, palette::card)
            .path("M21 17 V19 A5 5 0 0 0 31 19 V17")
            .noLine();
    });
    bLOGO.onTap = tlacitkoLOGO;
    return bLOGO;
}

}  // namespace kit
