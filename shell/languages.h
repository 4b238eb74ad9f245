// The interface languages, in the order of the language screen and of the language switch.
#pragma once

#include <array>
#include <string_view>

namespace shell {

struct Language {
    std::string_view code, name;
};

constexpr std::array<Language, 25> languages{{
    {"en", "english"},    {"de", "deutsch"},    {"es", "español"},   {"pt", "português"},
    {"it", "italiano"},   {"fr", "français"},   {"cz", "česky"},     {"bg", "български"},
    {"bs", "bosanski"},   {"dk", "dansk"},      {"gr", "ελληνικά"},  {"hr", "hrvatski"},
    {"hu", "magyar"},     {"nl", "nederlands"}, {"no", "norsk"},     {"pl", "polski"},
    {"ro", "română"},     {"ru", "pусский"},    {"sk", "slovensky"}, {"si", "slovenščina"},
    {"sr", "српски"},     {"fi", "suomi"},      {"se", "svenska"},   {"tr", "türkçe"},
    {"ua", "українська"},
}};

// -1 for an unknown code.
constexpr int indexOfLanguage(std::string_view code) {
    for (int i = 0; i < int(languages.size()); ++i) {
        if (languages[i].code == code) return i;
    }
    return -1;
}

}  // namespace shell
