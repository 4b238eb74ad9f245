// A few threads that share out pieces of work.
#pragma once

#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace stage {

class Workers {
public:
    explicit Workers(int threads);  // the caller's included
    ~Workers();
    int count() const { return int(others.size()) + 1; }
    // Runs work(index, worker) for every index below `count` and returns when all are done.
    void run(int count, const std::function<void(int index, int worker)>& work);

private:
    void help(int worker);
    void takeTurns(int worker);

    std::vector<std::thread> others;
    std::mutex lock;
    std::condition_variable wake, done;
    const std::function<void(int, int)>* work = nullptr;
    std::atomic<int> next = 0;
    int last = 0;
    int busy = 0;  // others at work
    bool ends = false;
};

}  // namespace stage
