#include "stage/stage.h"

#include <algorithm>
#include <utility>

#include "stage/film.h"
#include "stage/module.h"
#include "stage/space.h"
#include "stage/time.h"

namespace stage {

namespace {
Stage* current = nullptr;

// A timer that fell further behind than this (the app was asleep) goes on from now.
constexpr double longestDelay = 1000;  // ms

// Visits an item and all that is present in it, outer items first; where the work returns false it
// goes no deeper.
template <class Work>
void forEachPresent(Item& item, const Work& work) {
    if (!work(item)) return;
    for (int i = 0; i < item.count(); ++i) {
        if (item.child(i).isPresent()) forEachPresent(item.child(i), work);
    }
}
}  // namespace

Stage& Stage::now() { return *current; }

Stage::Stage(std::unique_ptr<Device> device) : world(std::move(device)) {
    current = this;
    top = std::make_unique<Item>();
}

Stage::~Stage() {
    removed.clear();
    top.reset();
    current = nullptr;
}

double random() { return Stage::now().device().random(); }
double milliseconds() { return Stage::now().device().milliseconds(); }

// --- Handlers and rules

void Stage::run(const std::function<void()>& work) {
    beginMade();
    call(work);
}

// Films made outside every handler run their first rules before the next thing that happens.
void Stage::beginMade() {
    if (running == 0 && !newFilms.empty()) call([this] { runFirstRules(0); });
}

void Stage::call(const std::function<void()>& work) {
    struct Depth {  // right again even if the work throws
        int& depth;
        explicit Depth(int& depth) : depth(depth) { ++depth; }
        ~Depth() { --depth; }
    };
    {
        const Depth deeper(running);
        const std::size_t from = newFilms.size();
        work();
        runFirstRules(from);
    }
    if (running == 0) freeRemoved();
}

// Runs the first rules of the new films from number `from` on, the outer ones first.
void Stage::runFirstRules(std::size_t from) {
    if (from >= newFilms.size()) return;
    const auto depth = [](const Item* item) {
        int above = 0;
        while (item && (item = item->parent())) ++above;
        return above;
    };
    std::stable_sort(newFilms.begin() + std::ptrdiff_t(from), newFilms.end(),
                     [&](const Film* a, const Film* b) { return depth(a) < depth(b); });
    std::size_t waiting = from;  // those that are not on the stage yet
    for (std::size_t i = from; i < newFilms.size(); ++i) {
        Film* film = newFilms[i];
        if (!film || !film->fresh) continue;
        if (film->isOnStage()) {
            film->fresh = false;
            film->runRule();
        } else {
            newFilms[waiting++] = film;
        }
    }
    newFilms.resize(waiting);
}

void Stage::freeRemoved() {
    while (!removed.empty()) {
        const auto gone = std::exchange(removed, {});  // as they go they may remove others
    }
}

void Stage::forget(const Item& item) {
    if (drag.item == &item) drag = {};
    if (focus == &item) focus = nullptr;
    if (opened == &item) opened = nullptr;
    if (strip == &item) strip = nullptr;
    std::erase(hover, &item);
    std::erase(pressed, &item);
}

Stage::Count Stage::count() const {
    const auto frames =
        everyFrame.size() - std::count(everyFrame.begin(), everyFrame.end(), nullptr);
    return {itemCount, int(frames), int(timers.size())};
}

// --- The tick

void Stage::tick() {
    beginMade();
    runDueTimers();
    run([this] {
        const std::size_t registered = everyFrame.size();  // what starts now runs in the next tick
        ++ticks;
        runFilms();
        runEveryFrame(registered);
    });
    std::erase(everyFrame, nullptr);
}

void Stage::runDueTimers() {
    const double time = milliseconds();
    for (;;) {
        Timer* next = nullptr;
        for (Timer* timer : timers) {
            if (timer->due <= time && (!next || timer->due < next->due)) next = timer;
        }
        if (!next) return;
        next->due += next->pause();
        if (next->due < time - longestDelay) next->due = time + next->pause();
        ++next->done;
        const auto owner = next->owner.lock();
        if (!owner || (next->times > 0 && next->done >= next->times)) next->stop();
        if (!owner || owner->isRemoved()) continue;
        call([next] {
            const auto work = next->work;  // the timer may go while it runs
            work();
        });
    }
}

void Stage::runFilms() {
    std::vector<Film*> films;
    forEachPresent(*top, [&](Item& item) {
        if (item.films == 0) return false;
        auto* film = dynamic_cast<Film*>(&item);
        if (film && film->playing && film->last > 1) films.push_back(film);
        return true;
    });
    for (Film* film : films) {
        if (film->touchedAt == ticks || !film->playing || !film->isOnStage()) continue;
        film->enter(film->current == film->last ? 1 : film->current + 1);
    }
}

void Stage::runEveryFrame(std::size_t registered) {
    for (std::size_t i = 0; i < registered; ++i) {
        EveryFrame* next = everyFrame[i];
        if (!next) continue;
        const auto owner = next->owner.lock();
        if (!owner) next->stop();
        if (!owner || owner->isRemoved()) continue;
        const auto work = next->work;  // a copy: its owner may go while it runs
        call(work);
    }
}

// --- Keys

void Stage::key(const Key& key) {
    run([&] {
        Path hearing;
        if (focus) hearing.push_back(focus);
        forEachPresent(*top, [&](Item& item) {
            if (item.onKey && &item != focus) hearing.push_back(&item);
            return true;
        });
        for (Item* item : hearing) {
            if (!item->isRemoved() && !key.taken) call([&] { item->onKey(key); });
        }
    });
}

}  // namespace stage
