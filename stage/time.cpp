#include "stage/time.h"

#include <algorithm>
#include <utility>

#include "stage/stage.h"

namespace stage {

constexpr double shortestInterval = 1;  // ms

EveryFrame::EveryFrame(Item& owner, std::function<void()> work)
    : owner(owner.watched()), work(std::move(work)) {}
EveryFrame::~EveryFrame() { stop(); }

void EveryFrame::start() {
    if (!std::exchange(running, true)) Stage::now().everyFrame.push_back(this);
}

void EveryFrame::stop() {
    if (!std::exchange(running, false)) return;
    auto& all = Stage::now().everyFrame;
    *std::find(all.begin(), all.end(), this) = nullptr;
}

Timer::Timer(Item& owner, double milliseconds, std::function<void()> work, int times)
    : owner(owner.watched()), interval(milliseconds), work(std::move(work)), times(times) {}
Timer::~Timer() { stop(); }

void Timer::start() {
    if (running || (times > 0 && done >= times)) return;
    running = true;
    due = stage::milliseconds() + pause();
    Stage::now().timers.push_back(this);
}

double Timer::pause() const { return std::max(interval, shortestInterval); }

void Timer::stop() {
    if (std::exchange(running, false)) std::erase(Stage::now().timers, this);
}

void Timer::reset() {
    stop();
    done = 0;
}

bool OnceATick::isDue() { return std::exchange(askedAt, Stage::now().ticks) != Stage::now().ticks; }

}  // namespace stage
