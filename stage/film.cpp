#include "stage/film.h"

#include <algorithm>
#include <utility>

#include "stage/stage.h"

namespace stage {

// A chain of rules that send a film on ends here, should it run in a circle.
constexpr int deepestChain = 200, mostJumps = 10'000;

Film::Film(int frames, Draw draw, bool plays)
    : last(std::max(frames, 1)), playing(plays), playsAtFirst(plays) {
    films = 1;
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

void Film::label(int frame, std::string name) { labels.emplace(frame, std::move(name)); }

void Film::rule(int frame, std::function<void()> work) {
    rules[frame].push_back({std::move(work)});
}

void Film::ruleOnce(int frame, std::function<void()> work) {
    rules[frame].push_back({std::move(work), true});
}

void Film::hold(Item& child, int first, int last) {
    if (child.heldBy != this) child.spans.clear();
    child.heldBy = this;
    child.spans.push_back({first, last});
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
void Film::previous() { current == 1 ? stop() : jump(current - 1, false); }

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
    fresh = false;
    // In one call: films that appear with the frame begin after the frame's own rule.
    Stage::now().call([this, frame] {
        show(frame);
        runRule();
    });
}

void Film::show(int frame) {
    const int before = std::exchange(current, std::clamp(frame, 1, last));
    if (current != before) {
        for (int i = 0; i < count(); ++i) {
            Item& child = this->child(i);
            if (child.heldBy != this) continue;
            const bool stays = child.isHeldAt(before);
            child.wasShown |= stays;
            if (!stays && child.isPresent()) begin(child, child.wasShown);
        }
        if (drawFrame) {
            art.clear();
            drawFrame(art, current);
        }
    }
    if (poseFrame) poseFrame(current);
}

// A child that comes back begins anew; one that comes for the first time is as code prepared it.
void Film::begin(Item& item, bool anew) {
    if (auto* film = dynamic_cast<Film*>(&item)) {
        if (anew) {
            film->playing = film->playsAtFirst;
            film->touchedAt = Stage::now().ticks;
            film->fresh = true;
            film->show(1);
        }
        if (film->fresh) Stage::now().newFilms.push_back(film);
    }
    for (const auto& child : item.inside) {
        if (child->isPresent()) begin(*child, anew);
    }
}

void Film::runRule() {
    const auto found = rules.find(current);
    if (found == rules.end() || depth >= deepestChain || jumps >= mostJumps) return;
    ++depth;
    ++jumps;
    const std::vector<Rule> now = found->second;  // a rule may add others
    std::erase_if(found->second, [](const Rule& rule) { return rule.once; });
    for (const Rule& rule : now) Stage::now().call(rule.work);
    if (--depth == 0) jumps = 0;
}

}  // namespace stage
