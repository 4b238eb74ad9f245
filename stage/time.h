// Work that comes back: every frame, or after a time. It belongs to an item and ends with it.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace stage {

class Item;

// Runs once a tick from start() to stop(), in the order in which such work was started, whether the
// item is seen or not. Starting what runs changes nothing.
class EveryFrame {
public:
    EveryFrame(Item& owner, std::function<void()> work);
    ~EveryFrame();
    EveryFrame(const EveryFrame&) = delete;
    void start();
    void stop();
    bool isRunning() const { return running; }

private:
    friend class Stage;
    std::weak_ptr<const Item> owner;
    std::function<void()> work;
    bool running = false;
};

// Runs every `milliseconds`, `times` times (0: without end). Starting what runs changes nothing.
class Timer {
public:
    Timer(Item& owner, double milliseconds, std::function<void()> work, int times = 0);
    ~Timer();
    Timer(const Timer&) = delete;
    void start();
    void stop();
    void reset();  // stops and forgets the runs so far
    bool isRunning() const { return running; }
    int runs() const { return done; }
    void setInterval(double milliseconds) { interval = milliseconds; }

private:
    friend class Stage;
    double pause() const;  // ms to the next run

    std::weak_ptr<const Item> owner;
    double interval;
    std::function<void()> work;
    int times;
    int done = 0;
    double due = 0;  // ms since the app's start
    bool running = false;
};

// What is done once a tick at most, however often a pointer reports: 24 moves a second or 1,000.
class OnceATick {
public:
    bool isDue();  // true the first time that it is asked in a tick

private:
    std::uint64_t askedAt = UINT64_MAX;
};

}  // namespace stage
