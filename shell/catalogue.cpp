#include "shell/catalogue.h"

namespace shell {

namespace {
constexpr int closingRows = 3;  // the last rows are about the app and have no number
}

bool Row::isPortraitCopy() const {
    constexpr std::size_t shortestName = 8;  // characters before the mark
    const std::size_t mark = key.find("_vert");
    return mark != key.npos && mark >= shortestName;
}

std::string romanize(int number) {
    constexpr std::pair<const char*, int> numerals[] = {
        {"M", 1000}, {"CM", 900}, {"D", 500}, {"CD", 400}, {"C", 100}, {"XC", 90}, {"L", 50},
        {"XL", 40},  {"X", 10},   {"IX", 9},  {"V", 5},    {"IV", 4},  {"I", 1}};
    std::string roman;
    for (const auto& [letters, value] : numerals) {
        for (; number >= value; number -= value) roman += letters;
    }
    return roman;
}

// A `flash` is a row, its `swf` what it opens: a simulation's key, a web address, or nothing.
Catalogue::Catalogue(const stage::Xml& document) {
    const auto entries = document.children("flash");
    const int closing = int(entries.size()) - closingRows;
    int simulations = 0;
    for (int i = 0; i < int(entries.size()); ++i) {
        const std::string title = entries[i]->text("title"), swf = entries[i]->text("swf");
        if (i == int(entries.size()) - 1) {
            rows.push_back({Row::languageSwitch, title, "", ""});
        } else if (swf.empty()) {
            simulations = 0;
            if (i < closing) chapters.push_back({title, i});
            rows.push_back(
                {Row::chapter, title, i < closing ? romanize(int(chapters.size())) + "." : "", ""});
        } else if (i < closing) {
            rows.push_back({Row::simulation, title, std::to_string(++simulations) + ".", swf});
        } else {
            rows.push_back({Row::link, title, "", ""});
            adresaOdkazu = swf;
        }
        polePolozek.push_back(int(chapters.size()) - 1);
    }
}

}  // namespace shell
