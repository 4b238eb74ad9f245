// The languages' documents held against each other and against the English ones: a row or a key
// means the same in all of them.
#include <gtest/gtest.h>

#include <algorithm>
#include <iterator>
#include <set>
#include <string>
#include <vector>

#include "shell/row.h"
#include "stage/files.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"
#include "stage/xml.h"

namespace {

struct Language {
    std::string code, name;
    std::string lat, lon;  // default place, whole degrees
};

// In the order of the language switch; the last one leads back to the first.
const std::vector<Language> languages{
    {"en", "english", "37", "-122"},
    {"de", "deutsch", "52", "13"},
    {"es", "español", "40", "-4"},
    {"pt", "português", "-15", "-47"},
    {"it", "italiano", "42", "12"},
    {"fr", "français", "49", "2"},
    {"cz", "česky", "50", "14"},
    {"bg", "български", "42", "23"},
    {"bs", "bosanski", "44", "18"},
    {"dk", "dansk", "55", "12"},
    {"gr", "ελληνικά", "38", "24"},
    {"hr", "hrvatski", "45", "16"},
    {"hu", "magyar", "47", "19"},
    {"nl", "nederlands", "52", "5"},
    {"no", "norsk", "60", "10"},
    {"pl", "polski", "52", "21"},
    {"ro", "română", "44", "26"},
    {"ru", "pусский", "56", "37"},  // its first letter is a Latin one
    {"sk", "slovensky", "48", "17"},
    {"si", "slovenščina", "46", "14"},
    {"sr", "српски", "44", "20"},
    {"fi", "suomi", "60", "25"},
    {"se", "svenska", "59", "19"},
    {"tr", "türkçe", "40", "33"},
    {"ua", "українська", "50", "30"},
};

struct Entry {
    std::string key, text;
};

stage::Xml document(const std::string& name) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    const auto text = stage::readInstalled("lang/" + name);
    EXPECT_TRUE(text) << name;
    const auto read = stage::parseXml(text.value_or(""));
    EXPECT_TRUE(read) << name << ": " << read.problem;
    return read.root;
}

std::vector<Entry> catalogue(const std::string& code) {
    const stage::Xml root = document("rura_" + code + ".xml");
    std::vector<Entry> rows;
    for (const stage::Xml* row : root.children("flash"))
        rows.push_back({row->text("swf"), row->text("title")});
    return rows;
}

std::vector<Entry> strings(const std::string& code) {
    const stage::Xml root = document(code + ".xml");
    std::vector<Entry> texts;
    for (const stage::Xml* string : root.children("string"))
        texts.push_back({string->attribute("name"), string->text()});
    return texts;
}

std::vector<std::string> keys(const std::vector<Entry>& entries) {
    std::vector<std::string> all;
    for (const Entry& entry : entries) all.push_back(entry.key);
    return all;
}

std::string text(const std::vector<Entry>& entries, const std::string& key) {
    const auto found = std::ranges::find(entries, key, &Entry::key);
    return found == entries.end() ? "" : found->text;
}

void expectTexts(const std::vector<Entry>& entries) {
    for (const Entry& entry : entries) {
        EXPECT_FALSE(entry.text.empty()) << entry.key;
        EXPECT_FALSE(entry.text.starts_with(' ') || entry.text.ends_with(' ')) << entry.text;
    }
}

void expectOnce(const std::vector<Entry>& entries) {
    std::set<std::string> seen;
    for (const Entry& entry : entries)
        EXPECT_TRUE(entry.key.empty() || seen.insert(entry.key).second) << entry.key << " twice";
}

size_t letters(const std::string& text) {
    return std::ranges::count_if(text, [](unsigned char byte) { return (byte & 0xC0) != 0x80; });
}

class Languages : public testing::TestWithParam<size_t> {
protected:
    const Language& language = languages[GetParam()];
    const Language& next = languages[(GetParam() + 1) % languages.size()];
};

INSTANTIATE_TEST_SUITE_P(All, Languages, testing::Range<size_t>(0, languages.size()),
                         [](const auto& test) { return languages[test.param].code; });

TEST_P(Languages, CatalogueHasTheSameRows) {
    const auto rows = catalogue(language.code);
    ASSERT_GT(rows.size(), 3u);
    EXPECT_EQ(keys(rows), keys(catalogue("en")));
    expectOnce(rows);
    expectTexts(rows);
    EXPECT_EQ(rows.back().text, next.name);
}

// A simulation with a portrait copy ends in ↕; the copy follows at once and differs in the arrow.
TEST_P(Languages, PortraitCopiesFollowTheirOriginals) {
    const std::string arrow = " ↕", copysArrow = " ↔", copy = "_vert";
    const auto rows = catalogue(language.code);
    for (size_t i = 0; i < rows.size(); ++i) {
        const auto& [key, title] = rows[i];
        if (key.ends_with(copy)) {
            ASSERT_GT(i, 0u);
            const Entry& original = rows[i - 1];
            EXPECT_EQ(key, original.key + copy);
            ASSERT_TRUE(original.text.ends_with(arrow)) << original.text;
            const auto name = original.text.substr(0, original.text.size() - arrow.size());
            EXPECT_EQ(title, name + copysArrow);
        } else if (title.ends_with("↕")) {
            ASSERT_LT(i + 1, rows.size());
            EXPECT_EQ(rows[i + 1].key, key + copy) << title;
        } else {
            EXPECT_FALSE(title.ends_with("↔")) << title;
        }
    }
}

// A title that was cut before its arrow would name the original and its copy alike.
TEST_P(Languages, ArrowsAreSeenOnTheSmallestScreen) {
    const double width = 640 - 2 * shell::iconColumn - shell::numberColumn;  // px
    const std::set<std::string> tooLong{"gr kv_nucene_kmitani_vert", "ru mf_rel_vlhkost_vert"};
    const auto titles = catalogue(language.code);
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    for (const auto& [key, title] : titles) {
        if (!title.ends_with("↕") && !title.ends_with("↔")) continue;
        const auto size = stage::measure(title, shell::titleFormat(shell::Row::simulation));
        EXPECT_EQ(size.width >= width, tooLong.contains(language.code + " " + key))
            << title << ": " << size.width << " px";
    }
}

TEST_P(Languages, StringTableHasTheSameKeys) {
    const auto table = strings(language.code);
    ASSERT_FALSE(table.empty());
    EXPECT_EQ(keys(table), keys(strings("en")));
    expectOnce(table);
    expectTexts(table);
    EXPECT_EQ(text(table, "lat"), language.lat);
    EXPECT_EQ(text(table, "lon"), language.lon);
}

// Some texts are taken apart by the simulations that show them.
TEST_P(Languages, TextsHaveTheFormThatTheirPlaceNeeds) {
    const auto table = strings(language.code);
    for (const char* series :
         {"radium_series", "actinium_series", "thorium_series", "neptunium_series"}) {
        const auto title = text(table, series);
        const auto lineBreak = title.find("\\n");
        EXPECT_NE(lineBreak, std::string::npos) << title;
        EXPECT_EQ(lineBreak, title.rfind("\\n")) << title;
    }
    for (const char* unit : {"year", "day", "hour", "minute", "second"}) {
        const auto both = text(table, unit);  // the word, a comma, the sign
        EXPECT_EQ(std::ranges::count(both, ','), 1) << both;
        EXPECT_LE(letters(both.substr(both.find(',') + 1)), 5u) << both;
    }
    const size_t displayCells = 13;
    for (const char* day :
         {"sunday", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"})
        EXPECT_LE(letters(text(table, day)), displayCells) << text(table, day);
}

}  // namespace
