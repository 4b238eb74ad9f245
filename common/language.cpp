#include "common/language.h"

#include <algorithm>

#include "stage/files.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace kit {

LanguageRoute::LanguageRoute(stage::Film& module, std::vector<std::string> keys,
                             std::string firstScreen)
    : module(module), keys(std::move(keys)), firstScreen(std::move(firstScreen)) {
    module.rule(1, [this] {
        const auto& parameters = stage::Stage::now().parameters;
        const auto given = parameters.find("language");
        if (given != parameters.end() && !given->second.empty()) vyberJazyk(given->second);
    });
}

void LanguageRoute::vyberJazyk(const std::string& code) {
    language = code;
    nacistJazyky();
}

void LanguageRoute::nacistJazyky() {
    if (const auto table = stage::readInstalled("lang/" + language + ".xml")) populateLang(*table);
}

void LanguageRoute::populateLang(const std::string& table) {
    const stage::XmlDocument document = stage::parseXml(table);
    if (!document) return;
    for (const stage::Xml* entry : document.root.children("string")) {
        const std::string name = entry->attribute("name");
        if (std::find(keys.begin(), keys.end(), name) != keys.end()) poleLang[name] = entry->text();
    }
    module.goTo(firstScreen);
}

std::string LanguageRoute::operator[](const std::string& key) const {
    const auto found = poleLang.find(key);
    return found == poleLang.end() ? "" : found->second;
}

}  // namespace kit
