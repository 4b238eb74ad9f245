#include "stage/paint/workers.h"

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
    for (int i; (i = next.fetch_add(1)) < last;) (*work)(i, worker);
}

void Workers::help(int worker) {
    int seen = 0;
    std::unique_lock held(lock);
    for (;;) {
        wake.wait(held, [&] { return ends || round != seen; });
        if (ends) return;
        seen = round;
        held.unlock();
        takeTurns(worker);
        held.lock();
        if (--busy == 0) done.notify_one();
    }
}

void Workers::run(int count, const std::function<void(int, int)>& what) {
    if (count <= 1 || others.empty()) {
        for (int i = 0; i < count; ++i) what(i, 0);
        return;
    }
    {
        const std::lock_guard held(lock);
        work = &what;
        next = 0, last = count;
        busy = int(others.size());
        ++round;
    }
    wake.notify_all();
    takeTurns(0);
    std::unique_lock held(lock);
    done.wait(held, [&] { return busy == 0; });
}

}  // namespace stage
