#include "tests/drive/same.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "tests/drive/driver.h"
#include "tests/drive/finger.h"
#include "tests/drive/processes.h"

namespace drive {

namespace {

using Seen = std::vector<std::string>;  // a moment and its picture's hash

std::string moment(const std::string& when, World& world) {
    return when + " " + std::to_string(hashOf(world.picture()));
}

Seen playScript(const std::string& file) {
    Seen seen;
    Driver driver;
    driver.threads = 1;
    std::ifstream lines(file);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            driver.run(line);
        } catch (const std::exception&) {  // ./check tells of it
        }
        if (driver.isOpen())
            seen.push_back(moment("line " + std::to_string(number), driver.opened()));
    }
    return seen;
}

Seen playAtRandom(const std::string& key) {
    constexpr int frames = 480, lookEvery = 12;
    Seen seen;
    World world({.key = key, .threads = 1});
    Finger finger(world.stage);
    for (int i = 1; i <= frames; ++i) {
        if (i > frames / 10) finger.act();  // at first it runs by itself
        world.frame();
        if (i % lookEvery == 0) seen.push_back(moment("frame " + std::to_string(i), world));
    }
    return seen;
}

}  // namespace

bool looksAsBefore(const std::string& folder, const std::vector<std::string>& scripts) {
    std::filesystem::create_directories(folder);
    std::vector<std::string> all = installedKeys();
    all.insert(all.end(), scripts.begin(), scripts.end());
    return inProcesses(all, [&](const std::string& what) {
        std::string name = what;
        std::replace(name.begin(), name.end(), '/', '_');
        Seen before;
        std::ifstream last(folder + "/" + name);
        for (std::string line; std::getline(last, line);) before.push_back(line);
        const Seen now = what.ends_with(".drive") ? playScript(what) : playAtRandom(what);
        std::ofstream kept(folder + "/" + name);
        std::copy(now.begin(), now.end(), std::ostream_iterator<std::string>(kept, "\n"));
        const auto differs =
            std::mismatch(now.begin(), now.end(), before.begin(), before.end()).first;
        if (before.empty() || differs == now.end()) return;
        throw std::runtime_error("looks different from " + differs->substr(0, differs->rfind(' ')) +
                                 " on");
    });
}

}  // namespace drive
