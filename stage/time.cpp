#include "stage/time.h"

#include <algorithm>

#include "stage/stage.h"

namespace stage {

EveryFrame::EveryFrame(Item& owner, std::function<void()> work) : owner(owner), work(std::move(work)) {}
EveryFrame::~EveryFrame() { stop(); }

void EveryFrame::start() {
    if (!isRunning()) Stage::now().everyFrame.push_back(this);
}

void EveryFrame::stop() {
    auto& all = Stage::now().everyFrame;
    std::replace(all.begin(), all.end(), this, static_cast<EveryFrame*>(nullptr));
}

bool EveryFrame::isRunning() const {
    const auto& all = Stage::now().everyFrame;
    return std::find(all.begin(), all.end(), this) != all.end();
}

Timer::Timer(Item& owner, double milliseconds, std::function<void()> work, int times)
    : owner(owner), interval(milliseconds), work(std::move(work)), times(times) {}
Timer::~Timer() { stop(); }

void Timer::start() {
    if (isRunning() || (times > 0 && done >= times)) return;
    due = stage::milliseconds() + interval;
    Stage::now().timers.push_back(this);
}

void Timer::stop() { std::erase(Stage::now().timers, this); }

void Timer::reset() {
    stop();
    done = 0;
}

bool Timer::isRunning() const {
    const auto& all = Stage::now().timers;
    return std::find(all.begin(), all.end(), this) != all.end();
}

}  // namespace stage
