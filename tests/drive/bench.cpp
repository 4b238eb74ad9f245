#include "tests/drive/bench.h"

#include <malloc.h>
#include <sys/resource.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "stage/loader.h"
#include "tests/drive/driver.h"
#include "tests/drive/finger.h"
#include "tests/drive/processes.h"

namespace drive {

namespace {

constexpr int frames = 600;      // measured: 25 s of a simulation
constexpr int startEvery = 120;  // frames: the finger may have stopped the run

// On one core, at 1280x800.
constexpr double longestOpening = 40, longest95 = 8, longestFrame = 25;  // ms
constexpr double mostMemory = 60;                                        // MB

// By one thread's own clock, so that what else runs on the machine counts little.
double milliseconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

// The time that this part of `times` stays below.
double quantile(std::vector<double> times, double part) {
    std::sort(times.begin(), times.end());
    return times[part * double(times.size() - 1)];
}

// The middles of all green buttons: a scene may have several experiments.
void findRun(const stage::Item& item, std::vector<stage::Point>& found) {
    if (!item.visible || !item.isPresent()) return;
    if (item.name().starts_with("tlacitkoG")) {
        const stage::Rect box = item.ownBounds();
        found.push_back(item.toScreen({box.x + box.width / 2, box.y + box.height / 2}));
    }
    for (int i = 0; i < item.count(); ++i) findRun(item.child(i), found);
}

// A simulation at work. The app's catalogue only stands there.
class Player {
public:
    Player(World& world, const std::string& key)
        : world(world), finger(world.stage), plays(key != "host") {}

    void frame() {
        if (plays && passed++ % startEvery == 0) pressRun();
        if (plays) finger.act();
        world.frame();
    }

private:
    void pressRun() {
        std::vector<stage::Point> buttons;
        findRun(world.scene(), buttons);
        for (const stage::Point button : buttons) {
            world.stage.press(button);
            world.stage.release(button);
        }
    }

    World& world;
    Finger finger;
    const bool plays;
    int passed = 0;  // frames
};

struct Times {
    double opening;              // ms
    std::vector<double> frames;  // ms each
};

Times play(const std::string& key, int threads, clockid_t clock) {
    const Opening opening{.key = key, .film = true, .threads = threads};
    World(opening).picture();  // the system's own work, on new memory and files, is no concern here
    Times times;
    double start = milliseconds(clock);
    const auto lap = [&] {
        const double now = milliseconds(clock);
        return now - std::exchange(start, now);
    };
    World world(opening);
    world.picture();
    times.opening = lap();
    Player player(world, key);
    for (int i = 0; i < frames; ++i) {
        player.frame();
        world.picture();
        times.frames.push_back(lap());
    }
    return times;
}

std::string starred(double value, int decimals, double most) {
    char text[32];
    std::snprintf(text, sizeof text, "%.*f%s", decimals, value, value > most ? "*" : " ");
    return text;
}

void measure(const std::string& key) {
    const Times one = play(key, 1, CLOCK_THREAD_CPUTIME_ID);
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    const double memory = double(used.ru_maxrss) / 1024;
    const Times all = play(key, 0, CLOCK_MONOTONIC);
    std::printf("%-28s %7s %7.2f %8s %8s %8.2f %7.2f %7.2f %7s\n", key.c_str(),
                starred(one.opening, 0, longestOpening).c_str(), quantile(one.frames, 0.5),
                starred(quantile(one.frames, 0.95), 2, longest95).c_str(),
                starred(quantile(one.frames, 1), 2, longestFrame).c_str(),
                quantile(all.frames, 0.5), quantile(all.frames, 0.95), quantile(all.frames, 1),
                starred(memory, 0, mostMemory).c_str());
}

// --- The long run

constexpr int longRun = 60'000;    // frames
constexpr int picturesEvery = 20;  // frames
constexpr std::size_t parts = 5;   // of the run, that are compared
constexpr double moreMemory = 1;   // MB, that count as growth
constexpr double moreTime = 0.05;  // ms a tick

// Whether the values rise from the second one on: at first a scene fills.
template <typename Values>
bool rises(const Values& values) {
    return std::is_sorted(values.begin() + 1, values.end());
}

double memoryInUse() {  // MB
    const auto info = mallinfo2();
    return double(info.uordblks + info.hblkhd) / 1e6;
}

// The painter keeps what lies beneath things that move, wherever they come in time. Here that is
// everywhere from the start, or it would look like growth.
void moveEverywhere(World& world) {
    stage::Item& veil = world.stage.root().add("");
    for (unsigned i = 0; i < 20; ++i) {
        veil.art.clear();
        veil.art.fill(i, 0.5).rect(0, 0, world.stage.width, world.stage.height).endFill();
        world.picture();
    }
    veil.leave();
}

void measureLong(const std::string& key) {
    World world({.key = key, .threads = 1});
    moveEverywhere(world);
    Player player(world, key);
    std::array<double, parts> memory{}, ticks{};  // MB that are always in use, ms
    memory.fill(INFINITY);
    for (std::size_t part = 0; part < parts; ++part) {
        std::vector<double> times;
        for (int i = 0; i < longRun / int(parts); ++i) {
            const double start = milliseconds(CLOCK_THREAD_CPUTIME_ID);
            player.frame();
            times.push_back(milliseconds(CLOCK_THREAD_CPUTIME_ID) - start);
            if (i % picturesEvery != 0) continue;
            world.picture();
            memory[part] = std::min(memory[part], memoryInUse());
        }
        ticks[part] = quantile(times, 0.5);
    }
    const bool fuller = rises(memory) && memory.back() > memory[1] + moreMemory;
    const bool slower = rises(ticks) && ticks.back() > ticks[1] + moreTime;
    std::printf("%-28s %7.1f %7.1f%s %8.3f %7.3f%s\n", key.c_str(), memory[1], memory.back(),
                fuller ? "*" : " ", ticks[1], ticks.back(), slower ? "*" : " ");
}

// --- Each in a process of its own, so that the memory is that of one simulation

std::vector<std::string> orAll(std::vector<std::string> keys) {
    World app({.key = "host"});
    app.picture();  // what the app has loaded when a simulation opens, fonts for example
    if (!keys.empty()) return keys;
    keys = stage::installedSimulations();
    keys.insert(keys.begin(), "host");
    return keys;
}

}  // namespace

bool bench(std::vector<std::string> keys) {
    keys = orAll(std::move(keys));
    std::printf("%-28s %7s %24s  %23s %8s\n%-28s %7s %7s %8s %8s %8s %7s %7s %7s\n", "ms", "",
                "frame on one core", "on all", "", "", "open ", "median", "95% ", "worst ",
                "median", "95%", "worst", "MB ");
    return inProcesses(keys, measure, 1);
}

bool benchLong(std::vector<std::string> keys) {
    keys = orAll(std::move(keys));
    std::printf("%-28s %15s  %16s\n%-28s %7s %7s  %8s %7s\n", "", "MB in use", "ms a tick", "",
                "soon", "at last", "soon", "at last");
    return inProcesses(keys, measureLong);
}

}  // namespace drive
