#include "common/store.h"

#include "stage/device.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace kit {

std::string setting(const std::string& name) {
    const auto file = stage::readInstalled("settings.xml");
    return file ? stage::parseXml(*file).root.text(name) : "";
}

void openStore() { stage::Stage::now().device().openAddress(setting("store")); }

void tlacitkoLOGO(const stage::Touch&) { openStore(); }

}  // namespace kit
