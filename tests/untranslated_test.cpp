// Words written into a simulation itself stay as they are in every language. In Russian they stand
// out: what is written there in Latin letters is a name, a symbol or a unit, or was forgotten.
#include <gtest/gtest.h>

#include <cctype>
#include <set>

#include "stage/loader.h"
#include "stage/text.h"
#include "tests/drive/driver.h"
#include "tests/drive/finger.h"

namespace {

constexpr std::size_t shortest = 4;  // letters; symbols and units have fewer
constexpr int frames = 240, lookEvery = 24;

// Written alike everywhere.
const std::set<std::string> international{"const", "NaCl"};
const std::set<std::string> ownNames{"gp_sourad_geol",        // cities
                                     "jadro_rady",            // the elements' Latin names
                                     "opt_polarizacefiltr"};  // what the device says of itself

void collect(const stage::Item& item, std::set<std::string>& words) {
    if (const auto* text = dynamic_cast<const stage::Text*>(&item)) {
        std::string word;
        for (const char c : text->text() + " ") {
            if (std::isalpha(static_cast<unsigned char>(c))) {
                word += c;
                continue;
            }
            if (word.size() >= shortest && !international.contains(word)) words.insert(word);
            word.clear();
        }
    }
    for (int i = 0; i < item.count(); ++i) collect(item.child(i), words);
}

TEST(Untranslated, NoWordStaysInLatinLetters) {
    std::vector<std::string> keys;
    {
        drive::World empty({.key = "host"});
        keys = stage::installedSimulations();
    }
    for (const std::string& key : keys) {
        if (ownNames.contains(key)) continue;
        drive::World world({.key = key, .language = "ru"});
        drive::Finger finger(world.stage);
        std::set<std::string> words;
        for (int i = 0; i < frames; ++i) {  // a finger finds other screens too
            finger.act();
            world.frame();
            if (i % lookEvery == 0) collect(world.scene(), words);
        }
        EXPECT_TRUE(words.empty()) << key << ": " << testing::PrintToString(words);
    }
}

}  // namespace
