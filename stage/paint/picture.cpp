#include <algorithm>
#include <utility>

#include "stage/paint/commands.h"

namespace stage {

namespace {
// The memory of the last picture's commands, for the next one's: to free a megabyte and allocate it
// again takes longer than to fill it.
thread_local std::vector<Command> room;
}  // namespace

Picture::Picture(double sharpness)
    : own(std::make_unique<Data>(Data{sharpness, std::exchange(room, {})})) {}

Picture::~Picture() {
    if (!own) return;
    own->commands.clear();
    if (own->commands.capacity() > room.capacity()) room.swap(own->commands);
}

Picture::Picture(Picture&&) noexcept = default;

void Picture::draw(const Drawing& drawing, const Transform& toScreen, const ColourChange& change) {
    if (drawing.empty()) return;
    own->commands.push_back({.kind = Command::draw,
                             .toScreen = toScreen,
                             .content = drawing.data().content,
                             .change = change});
}

void Picture::open(double alpha, Blend blend, const std::vector<Filter>& filters,
                   const Transform& toScreen) {
    own->commands.push_back({.kind = Command::group,
                             .toScreen = toScreen,
                             .alpha = std::min(std::max(0.0, alpha), 1.0),
                             .blend = blend,
                             .filters = filters});
}

void Picture::openMask() { own->commands.push_back({.kind = Command::mask}); }
void Picture::masked() { own->commands.push_back({.kind = Command::masked}); }

void Picture::openClip(const Rect& rect, const Transform& toScreen) {
    own->commands.push_back({.kind = Command::clip, .toScreen = toScreen, .rect = rect});
}

void Picture::close() { own->commands.push_back({.kind = Command::close}); }

std::uint64_t mixed(std::uint64_t hash, const ColourChange& change) {
    for (std::size_t i = 0; i < 3; ++i) {
        hash = mixed(hash, Point{change.factor[i], change.offset[i]});
    }
    return hash;
}

std::uint64_t mixed(std::uint64_t hash, const std::vector<Filter>& filters) {
    for (const Filter& f : filters) {
        hash = mixed(mixed(hash, std::uint64_t(f.kind) << 32 | f.colour), Point{f.blurX, f.blurY});
        hash = mixed(hash, Point{f.alpha, f.strength});
        for (const double v : f.matrix) hash = mixed(hash, v);
    }
    return hash;
}

std::uint64_t Picture::Data::hash() const {
    std::uint64_t hash = mixed(0, sharpness);
    for (const Command& c : commands) {
        hash = mixed(mixed(hash, std::uint64_t(c.kind)), c.toScreen);
        if (c.kind == Command::draw) {
            // A drawing only grows while it has this number.
            hash = mixed(mixed(hash, c.content->id), std::uint64_t(c.content->path.verbs.size()));
            hash = mixed(hash, c.change);
        } else {
            hash = mixed(mixed(mixed(hash, c.alpha), std::uint64_t(c.blend)), c.rect);
            hash = mixed(hash, c.filters);
        }
    }
    return hash;
}

}  // namespace stage
