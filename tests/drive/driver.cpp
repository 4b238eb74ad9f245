#include "tests/drive/driver.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <stdexcept>

#include "common/glyph_row.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/mixer.h"
#include "stage/numbers.h"
#include "stage/png.h"
#include "stage/sound.h"
#include "stage/text.h"

namespace drive {

using stage::Item;
using stage::Point;

namespace {

[[noreturn]] void fail(const std::string& why) { throw std::runtime_error(why); }

// Words between blanks; one in quotes may hold blanks, and \" and \\ in it stand for " and \.
std::vector<std::string> split(const std::string& line) {
    std::vector<std::string> words;
    std::size_t i = 0;
    for (;;) {
        i = line.find_first_not_of(" \t\r", i);
        if (i == line.npos || line[i] == '#') return words;
        std::string word;
        bool quoted = false;
        for (; i < line.size() && (quoted || !std::isspace(static_cast<unsigned char>(line[i])));
             ++i) {
            if (line[i] == '"')
                quoted = !quoted;
            else if (quoted && line[i] == '\\' && i + 1 < line.size())
                word += line[++i];
            else
                word += line[i];
        }
        if (quoted) fail("a quotation mark is missing");
        words.push_back(word);
    }
}

double numberIn(const std::vector<std::string>& words, std::size_t index) {
    if (index >= words.size()) fail("a number is missing after " + words.back());
    const double x = stage::number(words[index]);
    if (std::isnan(x) || words[index].empty()) fail(words[index] + " is no number");
    return x;
}

std::vector<double> numbersIn(const std::string& list) {
    std::vector<double> all;
    for (std::size_t from = 0; from <= list.size();) {
        const std::size_t end = std::min(list.find(',', from), list.size());
        all.push_back(stage::number(list.substr(from, end - from)));
        from = end + 1;
    }
    return all;
}

bool drawnDeep(const Item& item, Point own) {
    if (item.drawnAt(own)) return true;
    for (int i = item.count() - 1; i >= 0; --i) {
        const Item& child = item.child(i);
        if (child.visible && child.isPresent() &&
            drawnDeep(child, child.fromScreen(item.toScreen(own))))
            return true;
    }
    return false;
}

stage::Key keyOf(const std::string& name) {
    using Code = stage::Key::Code;
    const std::map<std::string, Code> codes{
        {"back", Code::back},     {"enter", Code::enter},      {"backspace", Code::backspace},
        {"delete", Code::remove}, {"left", Code::left},        {"right", Code::right},
        {"up", Code::up},         {"down", Code::down},        {"home", Code::home},
        {"end", Code::end},       {"tab", Code::tab},          {"escape", Code::escape},
        {"pageup", Code::pageUp}, {"pagedown", Code::pageDown}};
    const auto known = codes.find(name);
    return known == codes.end() ? stage::Key{Code::character, name, true}
                                : stage::Key{known->second, "", true};
}

// Where a finger touches an item, in its own px: in the middle, or at the drawn point nearest to
// it.
Point middleOf(const Item& item) {
    constexpr int cells = 24;  // across and down
    const stage::Rect box = item.ownBounds();
    const Point middle{box.x + box.width / 2, box.y + box.height / 2};
    if (drawnDeep(item, middle)) return middle;
    Point nearest = middle;
    double best = INFINITY;
    for (int i = 0; i < cells * cells; ++i) {
        const Point p{box.x + (i % cells + 0.5) * box.width / cells,
                      box.y + (i / cells + 0.5) * box.height / cells};
        if (distance(p, middle) < best && drawnDeep(item, p)) {
            nearest = p;
            best = distance(p, middle);
        }
    }
    return nearest;
}

// The text as one reads it, wherever its lines end.
std::string inOneLine(const std::string& text) {
    std::string line;
    for (const char c : text) {
        const bool blank = std::isspace(static_cast<unsigned char>(c));
        if (!blank)
            line += c;
        else if (!line.empty() && line.back() != ' ')
            line += ' ';
    }
    return line;
}

std::string flag(bool on) { return on ? "1" : "0"; }

std::string tintOf(const Item& item) {
    char text[16];
    std::snprintf(text, sizeof text, "0x%06X", item.colour.of(0));
    return text;
}

// What an item says where no property is named.
std::string shownBy(const Item& item) {
    if (const auto* control = dynamic_cast<const stage::Control*>(&item))
        return control->valueText();
    if (const auto* text = dynamic_cast<const stage::Text*>(&item)) return text->text();
    if (const auto* row = dynamic_cast<const kit::CvertikalniText*>(&item)) return row->text();
    fail(item.name() + " has neither a text nor a value; name a property");
}

using Property = std::string (*)(const Item&);
const std::map<std::string, Property> properties{
    {"text",
     [](const Item& i) {
         const auto* box = dynamic_cast<const stage::CheckBox*>(&i);
         return box ? box->label() : shownBy(i);
     }},
    {"value", shownBy},
    {"x", [](const Item& i) { return stage::text(i.x); }},
    {"y", [](const Item& i) { return stage::text(i.y); }},
    {"rotation", [](const Item& i) { return stage::text(i.rotation); }},
    {"scaleX", [](const Item& i) { return stage::text(i.scaleX); }},
    {"scaleY", [](const Item& i) { return stage::text(i.scaleY); }},
    {"width", [](const Item& i) { return stage::text(i.width()); }},
    {"height", [](const Item& i) { return stage::text(i.height()); }},
    {"alpha", [](const Item& i) { return stage::text(i.alpha); }},
    {"visible", [](const Item& i) { return flag(i.visible); }},
    {"enabled",
     [](const Item& i) {
         const auto* control = dynamic_cast<const stage::Control*>(&i);
         return flag(control ? control->isEnabled() : i.enabled);
     }},
    {"tint", tintOf},
    {"frame",
     [](const Item& i) {
         const auto* film = dynamic_cast<const stage::Film*>(&i);
         if (!film) fail(i.name() + " has no frames");
         return std::to_string(film->frame());
     }},
};

}  // namespace

World& Driver::opened() {
    if (!world) fail("nothing is open");
    return *world;
}

Item& Driver::item(const std::string& path) {
    if (Item* found = opened().find(path)) return *found;
    fail("no item " + path);
}

std::string Driver::value(const std::string& path) {
    if (path.starts_with("sounds."))
        return std::to_string(opened().device.mixer().started(path.substr(7)));
    if (const Item* whole = opened().find(path)) return shownBy(*whole);
    const std::size_t dot = path.rfind('.');
    const auto property =
        dot == path.npos ? properties.end() : properties.find(path.substr(dot + 1));
    if (property == properties.end()) fail("no item " + path);
    return property->second(item(path.substr(0, dot)));
}

void Driver::run(const std::string& line) {
    const Words words = split(line);
    if (words.empty()) return;
    const std::string& command = words[0];
    const auto operand = [&](std::size_t i) -> const std::string& {
        if (i >= words.size()) fail(command + ": an operand is missing");
        return words[i];
    };
    stage::Stage* stage = world ? &world->stage : nullptr;

    if (command == "open")
        open(words);
    else if (!world)
        fail("nothing is open");
    else if (command == "frames")
        for (int i = int(numberIn(words, 1)); i > 0; --i) world->frame();
    else if (command == "press")
        pressOn(words);
    else if (command == "release")
        stage->release(stage->finger());
    else if (command == "tap") {
        pressOn(words);
        stage->release(stage->finger());
    } else if (command == "move")
        stage->move(toScreen({numberIn(words, 1), numberIn(words, 2)}));
    else if (command == "moveby") {
        const Point now = opened().scene().fromScreen(stage->finger());
        stage->move(toScreen(now + Point{numberIn(words, 1), numberIn(words, 2)}));
    } else if (command == "drag")
        drag(words);
    else if (command == "set")
        enter(words);
    else if (command == "key")
        stage->key(keyOf(operand(1)));
    else if (command == "accel")
        world->device.accelerate(numberIn(words, 1), numberIn(words, 2), numberIn(words, 3));
    else if (command == "position")
        world->device.locate(numberIn(words, 1), numberIn(words, 2));
    else if (command == "leave")
        world->stage.run([this] { world->stage.onPause(); });
    else if (command == "seed")
        world->device.seed(std::uint64_t(numberIn(words, 1)));
    else if (command == "hum")
        world->device.hum = numberIn(words, 1);
    else if (command == "expect")
        expect(words, line);
    else if (command == "print")
        std::cout << operand(1) + " " + value(operand(1)) + "\n";
    else if (command == "part")
        part = {int(numberIn(words, 1)), int(numberIn(words, 2)), int(numberIn(words, 3)),
                int(numberIn(words, 4))};
    else if (command == "shot")
        shot(operand(1));
    else
        fail("no command " + command);
}

Storage::Storage()
    : folder((std::filesystem::temp_directory_path() / "kabinet-drive-XXXXXX").string()) {
    if (!mkdtemp(folder.data())) throw std::runtime_error("no folder can be made in " + folder);
    folder += "/";
}

Storage::~Storage() {
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

void Storage::empty() const {
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        std::filesystem::remove_all(entry);
}

Driver::~Driver() { close(); }

void Driver::close() {
    world.reset();
    if (!document.empty() && std::filesystem::exists(storage.preferences())) {
        std::filesystem::copy_file(storage.preferences(), document,
                                   std::filesystem::copy_options::overwrite_existing);
    }
}

void Driver::open(const Words& words) {
    if (words.size() < 2) fail("open: which simulation?");
    Opening opening;
    opening.key = words[1];
    opening.threads = threads;
    opening.device.storageFolder = storage.folder;
    std::string preferences;
    for (std::size_t i = 2; i < words.size(); ++i) {
        const std::size_t equals = words[i].find('=');
        const std::string name = words[i].substr(0, equals);
        const std::string value = equals == words[i].npos ? "" : words[i].substr(equals + 1);
        const auto numbers = [&](std::size_t count) {
            const std::vector<double> all = numbersIn(value);
            const bool known =
                std::none_of(all.begin(), all.end(), [](double x) { return std::isnan(x); });
            if (all.size() != count || !known) fail("open: " + words[i]);
            return all;
        };
        if (name == "lang")
            opening.language = value;
        else if (name == "size") {
            char rest;
            const int read =
                std::sscanf(value.c_str(), "%dx%d%c", &opening.width, &opening.height, &rest);
            if (read != 2 || opening.width < 1 || opening.height < 1) fail("open: " + words[i]);
        } else if (name == "film")
            opening.film = numbers(1)[0] != 0;
        else if (name == "seed")
            opening.device.seed = std::uint64_t(numbers(1)[0]);
        else if (name == "time")
            opening.device.time = value;
        else if (name == "zone")
            opening.device.zone = value;
        else if (name == "system")
            opening.device.system = value;
        else if (name == "prefs")
            preferences = value;
        else if (name == "microphone")
            opening.device.microphone = value == "1";
        else if (name == "accel") {
            const auto a = numbers(3);
            opening.device.acceleration = {a[0], a[1], a[2]};
        } else if (name == "position") {
            const auto p = numbers(2);
            opening.device.position = {p[0], p[1]};
        } else
            fail("open: " + words[i]);
    }
    close();
    if (preferences != "kept") {
        storage.empty();
        document = preferences;
    }
    if (std::filesystem::exists(document)) {
        std::filesystem::create_directories(storage.folder + "preference");
        std::filesystem::copy_file(document, storage.preferences(),
                                   std::filesystem::copy_options::overwrite_existing);
    }
    world = std::make_unique<World>(opening);
}

void Driver::pressOn(const Words& words) {
    if (words.size() < 2) fail(words[0] + ": on what?");
    Item& touched = item(words[1]);
    const Point own =
        words.size() > 2 ? Point{numberIn(words, 2), numberIn(words, 3)} : middleOf(touched);
    world->stage.press(touched.toScreen(own));
}

void Driver::drag(const Words& words) {
    if (words.size() < 4) fail("drag: what, and where to?");
    pressOn({words[0], words[1]});
    stage::Stage& stage = world->stage;
    const Point origin = item(words[1]).toScreen(Point{});
    const Point target = toScreen({numberIn(words, 2), numberIn(words, 3)});
    // An item held by its origin comes to the finger; any other keeps its distance.
    const bool byOrigin = stage.dragged() == &item(words[1]) && stage.grip() == Point{};
    stage.move(byOrigin ? target : stage.finger() + (target - origin));
    stage.release(stage.finger());
}

void Driver::enter(const Words& words) {
    if (words.size() < 3) fail("set: which item, and to what?");
    auto* control = dynamic_cast<stage::Control*>(&item(words[1]));
    if (!control) fail(words[1] + " is no control");
    if (!control->isEnabled()) return;  // it takes no finger
    bool known = false;
    world->stage.run([&] { known = control->enter(words[2]); });
    if (!known) fail(words[1] + " can't be set to " + words[2]);
}

void Driver::expect(const Words& words, const std::string& line) {
    if (words.size() < 3) fail("expect: what, and which value?");
    const std::string found = value(words[1]);
    const bool part = words[2] == "has" && words.size() > 3;
    bool same = part ? inOneLine(found).find(inOneLine(words[3])) != found.npos : found == words[2];
    const bool quoted = line.find('"') < line.find('#');  // quotes in a comment don't count
    if (!same && !quoted && !part) {
        const double wanted = stage::number(words[2]), is = stage::number(found);
        const double tolerance = words.size() > 4 && words[3] == "within" ? numberIn(words, 4) : 0;
        same = !found.empty() && std::abs(wanted - is) <= tolerance;
    }
    if (!same) fail("found " + found);
}

void Driver::shot(const std::string& file) {
    const auto folder = std::filesystem::path(file).parent_path();
    if (!folder.empty()) std::filesystem::create_directories(folder);
    if (!stage::savePng(opened().picture(), file)) fail("can't write " + file);
}

void runScript(const std::string& file) {
    std::ifstream read;
    if (file != "-") {
        read.open(file);
        if (!read) fail("can't be read");
    }
    std::istream& lines = file == "-" ? std::cin : read;
    Driver driver;
    std::string line;
    int failures = 0;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            driver.run(line);
        } catch (const std::exception& problem) {
            std::cout << "failed: " + line + "\n        " + problem.what() + "\n        " + file +
                             ":" + std::to_string(number) + "\n";
            ++failures;
            if (!driver.isOpen()) break;  // nothing that follows can be played
        }
    }
    if (failures) fail("lines that failed: " + std::to_string(failures));
}

}  // namespace drive
