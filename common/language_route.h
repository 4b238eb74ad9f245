// How a simulation with translated labels learns its language: it waits on its first state until
// the string table has been read, then goes to its first working screen.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "stage/film.h"

namespace kit {

using Texts = std::map<std::string, std::string>;  // by key

// All texts of a language; nothing where its table is missing or broken.
std::optional<Texts> readTexts(const std::string& code);

class LanguageRoute {
public:
    // `keys`: the texts that the simulation uses.
    LanguageRoute(stage::Film& module, std::vector<std::string> keys, std::string firstScreen);

    // The host's call. Without a host the start-up parameter `language` does the same.
    void vyberJazyk(const std::string& code);

    const std::string& code() const { return language; }

    // "" for a key that the table lacks.
    std::string operator[](const std::string& key) const;

private:
    stage::Film& module;
    const std::vector<std::string> keys;
    const std::string firstScreen;
    std::string language;
    Texts texts;  // those of `keys`
};

}  // namespace kit
