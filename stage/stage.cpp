#include "stage/stage.h"

#include <algorithm>

#include "stage/film.h"
#include "stage/module.h"
#include "stage/space.h"
#include "stage/time.h"

namespace stage {

namespace {
Stage* current = nullptr;

// A timer that fell further behind than this (the app was asleep) goes on from now.
constexpr double longestDelay = 1000;  // ms

// Whether one item is painted after another, neither being inside the other.
bool liesOver(const Item& upper, const Item& lower) {
    const Item *a = &upper, *b = &lower;
    while (a->parent() && !lower.isInside(*a->parent())) a = a->parent();
    while (b->parent() && !upper.isInside(*b->parent())) b = b->parent();
    return a->parent() && a->parent()->indexOf(*a) > a->parent()->indexOf(*b);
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
    const std::size_t from = newFilms.size();
    ++running;
    work();
    runFirstRules(from);
    if (--running == 0) freeRemoved();
}

void Stage::runFirstRules(std::size_t from) {
    for (std::size_t i = from; i < newFilms.size(); ++i) {
        Film* film = newFilms[i];
        if (!film || !film->fresh || film->isRemoved()) continue;
        film->fresh = false;
        film->runRule();
    }
    newFilms.resize(std::min(from, newFilms.size()));
}

void Stage::freeRemoved() {
    while (!removed.empty()) {
        const auto gone = std::move(removed);
        removed.clear();
    }
}

void Stage::forget(const Item& item) {
    if (drag.item == &item) drag = {};
    if (focus == &item) focus = nullptr;
    if (opened == &item) opened = nullptr;
    std::erase(hover, &item);
    std::erase(pressed, &item);
}

Stage::Count Stage::count() const {
    const auto frames = everyFrame.size() - std::count(everyFrame.begin(), everyFrame.end(), nullptr);
    return {itemCount, int(frames), int(timers.size())};
}

// --- The tick

void Stage::tick() {
    runDueTimers();
    const std::size_t registered = everyFrame.size();
    ++ticks;
    ++running;
    runFilms();
    runEveryFrame(registered);
    std::erase(everyFrame, nullptr);
    if (--running == 0) freeRemoved();
}

void Stage::runDueTimers() {
    const double time = milliseconds();
    for (;;) {
        Timer* next = nullptr;
        for (Timer* timer : timers) {
            if (timer->due <= time && (!next || timer->due < next->due)) next = timer;
        }
        if (!next) return;
        next->due += std::max(next->interval, 1.0);
        if (next->due < time - longestDelay) next->due = time + next->interval;
        ++next->done;
        if (next->times > 0 && next->done >= next->times) next->stop();
        if (!next->owner.isRemoved()) run(std::function(next->work));
    }
}

void Stage::runFilms() {
    std::vector<Film*> films;
    const auto collect = [&](const auto& self, Item& item) -> void {
        if (auto* film = dynamic_cast<Film*>(&item); film && film->playing) films.push_back(film);
        for (const auto& child : item.inside) {
            if (item.holds(*child)) self(self, *child);
        }
    };
    collect(collect, *top);
    for (Film* film : films) {
        if (film->touchedAt == ticks || !film->playing || film->isRemoved() || !film->isPresent()) continue;
        film->enter(film->current == film->last ? 1 : film->current + 1);
    }
}

void Stage::runEveryFrame(std::size_t registered) {
    for (std::size_t i = 0; i < registered; ++i) {
        EveryFrame* work = everyFrame[i];
        if (work && !work->owner.isRemoved()) run(std::function(work->work));
    }
}

// --- Keys

void Stage::key(const Key& key) {
    run([&] {
        Path hearing;
        if (focus) hearing.push_back(focus);
        const auto collect = [&](const auto& self, Item& item) -> void {
            if (item.onKey && &item != focus) hearing.push_back(&item);
            for (const auto& child : item.inside) {
                if (item.holds(*child)) self(self, *child);
            }
        };
        collect(collect, *top);
        for (Item* item : hearing) {
            if (!item->isRemoved() && !key.taken) run([&] { item->onKey(key); });
        }
    });
}

// --- The finger

void Stage::press(Point p) {
    run([&] {
        if (p != fingerAt) moveTo(p, true);
        else setHover(under(p));  // what lies there may have changed
        down = true;
        pressed = hover;
        for (Item** left : {&focus, &opened}) {
            const bool touched = *left && !pressed.empty() && pressed.front()->isInside(**left);
            if (*left && !touched) std::exchange(*left, nullptr)->touchedElsewhere();
        }
        pressedSince = Handler<const Touch&>::attached;
        if (!pressed.empty()) tell(pressed, &Item::onPress, *pressed.front());
    });
}

void Stage::move(Point p) {
    run([&] { moveTo(p, false); });
}

void Stage::moveTo(Point p, bool toPress) {
    fingerAt = p;
    placeDragged(toPress);
    setHover(under(p));
    Path hearing;
    if (drag.item && !drag.waits) hearing.push_back(drag.item);
    for (Item* item : hover) {
        if (item != drag.item || drag.waits) hearing.push_back(item);
    }
    if (!hearing.empty()) tell(hearing, &Item::onMove, hover.empty() ? *hearing.front() : *hover.front());
}

void Stage::release(Point p) {
    run([&] {
        if (p != fingerAt) moveTo(p, false);
        down = false;
        // The dragged item hears the lift wherever the finger is; without a drag, the pressed one does.
        Path hearing;
        if (drag.item) hearing.push_back(drag.item);
        else hearing = pressed;
        for (Item* item : hover) {
            if (std::find(hearing.begin(), hearing.end(), item) == hearing.end()) hearing.push_back(item);
        }
        const Path held = pressed, lifted = hover;
        if (!hearing.empty()) {
            tell(hearing, &Item::onRelease, hover.empty() ? *hearing.front() : *hover.front());
        }
        const auto both = std::find_if(held.begin(), held.end(), [&](Item* item) {
            return std::find(lifted.begin(), lifted.end(), item) != lifted.end();
        });
        if (both != held.end()) tell({both, held.end()}, &Item::onTap, *lifted.front());
        pressed.clear();
        if (drag.item) drag.rests = true, drag.waits = false;
    });
}

void Stage::cancel() {
    dropTap();
    release(fingerAt);
}

void Stage::wheel(double px) {
    const auto scrolls = std::find_if(hover.begin(), hover.end(), [](Item* item) { return bool(item->onWheel); });
    if (scrolls != hover.end()) run([&] { (*scrolls)->onWheel(px); });
}

void Stage::tell(const Path& path, Handler<const Touch&> Item::*handler, Item& innermost) {
    const Point screen = fingerAt;
    const bool tap = handler == &Item::onTap;
    for (Item* item : path) {
        const auto& work = item->*handler;
        if (!work || item->isRemoved()) continue;
        if (tap && (!item->enabled || work.attachedAt() > pressedSince)) continue;
        const Module* scene = item->scene();
        run([&] {
            work({*item, innermost, item->fromScreen(screen),
                  scene ? scene->fromScreen(screen) : screen, down});
        });
    }
}

void Stage::placeDragged(bool toPress) {
    Item* item = drag.item;
    if (!item) return;
    if (drag.rests && toPress) {
        // A new touch takes the resting item up, unless it lands on something that lies over it.
        Item* touched = under(fingerAt);
        drag.waits = touched && !touched->isInside(*item) && !item->isInside(*touched) &&
                     liesOver(*touched, *item);
        drag.rests = false;
    }
    if (drag.waits) return;
    Point at = (item->parent() ? item->parent()->fromScreen(fingerAt) : fingerAt) + drag.grip;
    if (!isFinite(at)) return;
    if (drag.bounds) {
        const Rect& r = *drag.bounds;
        at.x = std::clamp(at.x, std::min(r.x, r.right()), std::max(r.x, r.right()));
        at.y = std::clamp(at.y, std::min(r.y, r.bottom()), std::max(r.y, r.bottom()));
    }
    item->moveTo(at);
}

void Stage::setHover(Item* now) {
    Path path;
    for (Item* item = now; item; item = item->parent()) path.push_back(item);
    const Path before = hover;
    hover = path;
    const auto missingIn = [](const Path& other) {
        return [&other](Item* item) { return std::find(other.begin(), other.end(), item) != other.end(); };
    };
    Path left = before, entered = path;
    std::erase_if(left, missingIn(path));
    std::erase_if(entered, missingIn(before));
    if (!left.empty()) tell(left, &Item::onLeave, *before.front());
    if (!entered.empty()) tell(entered, &Item::onEnter, *path.front());
}

}  // namespace stage
