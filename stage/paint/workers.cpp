#include "stage/paint/workers.h"

#include <algorithm>

namespace stage {

Workers::Workers(int threads) {
    for (int i = 1; i < threads; ++i) others.emplace_back([this, i] { help(i); });
}

Workers::~Workers() {
    {
        const std::lock_guard held(lock);
        ends = true;
    }
    wake.notify_all();
    for (std::thread& thread : others) thread.join();
}

void Workers::takeTurns(int worker) {
    constexpr int handful = 4;  // pieces that a thread takes at a time
    for (int i; (i = next.fetch_add(handful)) < last;) {
        for (int end = std::min(i + handful, last); i < end; ++i) (*work)(i, worker);
    }
}

// A thread that wakes up too late, on a busy machine, finds nothing left and is not waited for.
void Workers::help(int worker) {
    std::unique_lock held(lock);
    for (;;) {
        wake.wait(held, [&] { return ends || next < last; });
        if (ends) return;
        ++busy;
        held.unlock();
        takeTurns(worker);
        held.lock();
        if (--busy == 0) done.notify_one();
    }
}

void Workers::run(int count, const std::function<void(int, int)>& what) {
    constexpr int eachAtLeast = 16;  // for less, waking up another thread takes longer
    const int wanted = std::min(count / eachAtLeast, this->count()) - 1;
    if (wanted < 1) {
        for (int i = 0; i < count; ++i) what(i, 0);
        return;
    }
    {
        const std::lock_guard held(lock);
        work = &what;
        next = 0;
        last = count;
    }
    for (int i = 0; i < wanted; ++i) wake.notify_one();
    takeTurns(0);
    std::unique_lock held(lock);
    done.wait(held, [&] { return busy == 0; });
}

}  // namespace stage
