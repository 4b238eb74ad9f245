#include "stage/film.h"

#include <algorithm>

#include "stage/stage.h"

namespace stage {

// A chain of rules that send films on ends here, should it run in a circle.
constexpr int longestChain = 200;

Film::Film(int frames, Draw draw, bool plays)
    : last(std::max(frames, 1)), playing(plays), playsAtFirst(plays) {
    Stage& stage = Stage::now();
    touchedAt = stage.ticks;
    stage.newFilms.push_back(this);
    if (draw) this->draw(std::move(draw));
}

Film::~Film() {
    auto& waiting = Stage::now().newFilms;
    std::replace(waiting.begin(), waiting.end(), this, static_cast<Film*>(nullptr));
}

void Film::draw(Draw draw) {
    drawFrame = std::move(draw);
    art.clear();
    if (drawFrame) drawFrame(art, current);
}

void Film::pose(std::function<void(int)> pose) {
    poseFrame = std::move(pose);
    if (poseFrame) poseFrame(current);
}

void Film::label(int frame, std::string name) { labels[frame] = std::move(name); }

void Film::rule(int frame, std::function<void()> work) { rules[frame].push_back({std::move(work)}); }

void Film::ruleOnce(int frame, std::function<void()> work) {
    rules[frame].push_back({std::move(work), true});
}

void Film::hold(Item& child, int first, int last) { spans.push_back({&child, first, last}); }

bool Film::holds(const Item& child) const { return holdsAt(child, current); }

bool Film::holdsAt(const Item& child, int frame) const {
    bool bound = false;
    for (const Span& span : spans) {
        if (span.child != &child) continue;
        if (frame >= span.first && frame <= span.last) return true;
        bound = true;
    }
    return !bound;
}

void Film::play() {
    if (playing) return;
    playing = true;
    touchedAt = Stage::now().ticks;
}

void Film::stop() {
    playing = false;
    touchedAt = Stage::now().ticks;
}

void Film::goTo(int frame) { jump(frame, false); }
void Film::goPlay(int frame) { jump(frame, true); }

void Film::goTo(std::string_view label) {
    if (const int frame = frameOf(label)) jump(frame, false);
}

void Film::goPlay(std::string_view label) {
    if (const int frame = frameOf(label)) jump(frame, true);
}

void Film::next() { jump(current == last ? 1 : current + 1, false); }
void Film::previous() { jump(current - 1, false); }

std::string_view Film::label() const {
    const auto after = labels.upper_bound(current);
    return after == labels.begin() ? std::string_view{} : std::prev(after)->second;
}

int Film::frameOf(std::string_view label) const {
    for (const auto& [frame, name] : labels) {
        if (name == label) return frame;
    }
    return 0;
}

void Film::jump(int frame, bool thenPlay) {
    playing = thenPlay;
    touchedAt = Stage::now().ticks;
    enter(frame);
}

void Film::enter(int frame) {
    const int before = current;
    current = std::clamp(frame, 1, last);
    fresh = false;
    if (current != before) {
        for (Span& span : spans) {
            if (!holdsAt(*span.child, current) || holdsAt(*span.child, before)) continue;
            // What comes back begins anew; what comes for the first time is as code prepared it.
            if (span.wasShown) restart(*const_cast<Item*>(span.child));
        }
        for (Span& span : spans) span.wasShown |= current >= span.first && current <= span.last;
        if (drawFrame) {
            art.clear();
            drawFrame(art, current);
        }
    }
    if (poseFrame) poseFrame(current);
    runRule();
}

void Film::restart(Item& item) {
    if (auto* film = dynamic_cast<Film*>(&item)) {
        film->playing = film->playsAtFirst;
        film->touchedAt = Stage::now().ticks;
        film->enter(1);
    }
    for (const auto& child : item.inside) restart(*child);
}

void Film::runRule() {
    const auto found = rules.find(current);
    if (found == rules.end() || depth >= longestChain) return;
    ++depth;
    const std::vector<Rule> now = found->second;  // a rule may add others
    std::erase_if(found->second, [](const Rule& rule) { return rule.once; });
    for (const Rule& rule : now) Stage::now().run(rule.work);
    --depth;
}

}  // namespace stage
