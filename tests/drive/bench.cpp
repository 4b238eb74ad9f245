#include "tests/drive/bench.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "stage/loader.h"
#include "tests/drive/driver.h"

namespace drive {

namespace {

constexpr int frames = 240;  // measured, 10 s of a simulation
constexpr struct { int width, height; } sizes[] = {{1280, 800}, {1920, 1200}};

using Clock = std::chrono::steady_clock;
double since(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

double at(std::vector<double> times, double part) {
    std::sort(times.begin(), times.end());
    return times[std::size_t(part * double(times.size() - 1))];
}

void measure(const std::string& key, int width, int height) {
    const auto start = Clock::now();
    World world({.key = key, .width = width, .height = height});
    world.picture();
    const double opening = since(start);

    std::vector<double> ticks, pictures, both;
    for (int i = 0; i < frames; ++i) {
        const auto tick = Clock::now();
        world.frame();
        ticks.push_back(since(tick));
        const auto picture = Clock::now();
        world.picture();
        pictures.push_back(since(picture));
        both.push_back(ticks.back() + pictures.back());
    }
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    std::printf("%-28s %4dx%-4d %7.1f %8.2f %6.2f %8.2f %6.2f %8.2f %6.2f %6ld\n", key.c_str(),
                width, height, opening, at(ticks, 0.5), at(ticks, 0.95), at(pictures, 0.5),
                at(pictures, 0.95), at(both, 0.5), at(both, 0.95), used.ru_maxrss / 1024);
    std::fflush(stdout);
}

}  // namespace

bool bench(std::vector<std::string> keys) {
    if (keys.empty()) {
        World empty({.key = "host"});
        keys = stage::installedSimulations();
        keys.insert(keys.begin(), "host");
    }
    std::printf("%-28s %9s %7s %15s %15s %15s %6s\n%-28s %9s %7s %15s %15s %15s %6s\n",
                "times in ms", "", "", "tick", "picture", "together", "memory", "", "screen",
                "open", "median  95%", "median  95%", "median  95%", "MB");
    std::fflush(stdout);
    bool all = true;
    for (const std::string& key : keys) {
        for (const auto [width, height] : sizes) {
            // A process of its own, so that the peak memory is that of one simulation.
            const pid_t child = fork();
            if (child == 0) {
                try {
                    measure(key, width, height);
                    std::_Exit(0);
                } catch (const std::exception& problem) {
                    std::printf("%s: %s\n", key.c_str(), problem.what());
                    std::fflush(stdout);
                    std::_Exit(1);
                }
            }
            int status = 1;
            waitpid(child, &status, 0);
            all = all && status == 0;
        }
    }
    return all;
}

}  // namespace drive
