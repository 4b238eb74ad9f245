#include "common/language_route.h"

#include "stage/files.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace kit {

std::optional<Texts> readTexts(const std::string& code) {
    const auto table = stage::readInstalled("lang/" + code + ".xml");
    const stage::XmlDocument document = stage::parseXml(table.value_or(""));
    if (!document) return {};
    Texts texts;
    for (const stage::Xml* entry : document.root.children("string"))
        texts[entry->attribute("name")] = entry->text();
    return texts;
}

LanguageRoute::LanguageRoute(stage::Film& module, std::vector<std::string> keys,
                             std::string firstScreen)
    : module(module), keys(std::move(keys)), firstScreen(std::move(firstScreen)) {
    module.finger = stage::Finger::through;  // until its controls have their handlers
    module.rule(1, [this] {
        const auto& parameters = stage::Stage::now().parameters;
        const auto given = parameters.find("language");
        if (given != parameters.end() && !given->second.empty()) vyberJazyk(given->second);
    });
}

void LanguageRoute::vyberJazyk(const std::string& code) {
    language = code;
    const auto table = readTexts(code);
    if (!table) return;
    for (const std::string& key : keys) {
        const auto found = table->find(key);
        if (found != table->end()) texts[key] = found->second;
    }
    module.finger = stage::Finger::whenHeard;
    module.goTo(firstScreen);
}

std::string LanguageRoute::operator[](const std::string& key) const {
    const auto found = texts.find(key);
    return found == texts.end() ? "" : found->second;
}

}  // namespace kit
