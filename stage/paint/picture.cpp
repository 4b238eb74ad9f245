#include "stage/paint/commands.h"

namespace stage {

Picture::Picture() : own(std::make_unique<Data>()) {}
Picture::~Picture() = default;
Picture::Picture(Picture&&) noexcept = default;
Picture& Picture::operator=(Picture&&) noexcept = default;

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
                             .alpha = alpha,
                             .blend = blend,
                             .filters = filters});
}

void Picture::openMask() { own->commands.push_back({.kind = Command::mask}); }
void Picture::masked() { own->commands.push_back({.kind = Command::masked}); }

void Picture::openClip(const Rect& rect, const Transform& toScreen) {
    own->commands.push_back({.kind = Command::clip, .toScreen = toScreen, .rect = rect});
}

void Picture::close() { own->commands.push_back({.kind = Command::close}); }

}  // namespace stage
