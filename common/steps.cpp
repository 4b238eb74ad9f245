#include "common/steps.h"

#include <cmath>
#include <utility>

#include "stage/stage.h"

namespace kit {

void Steps::until(std::function<bool()> work) { steps.push_back(std::move(work)); }

void Steps::once(std::function<void()> work) {
    until([work = std::move(work)] {
        work();
        return true;
    });
}

void Steps::wait(int frames) {
    // Where steps follow at once, a wait is also called in the frame that ends the step before, and
    // in the one that begins the next.
    const int calls = next == Next::atOnce ? frames + 2 : frames;
    until([calls, called = 0]() mutable { return ++called >= calls; });
}

void Steps::frame() {
    while (!over() && steps[present]()) {
        ++present;
        if (next == Next::withNextFrame) return;
    }
}

Pointer::Pointer(stage::Item& picture) : picture(picture) {
    picture.visible = false;
    picture.finger = stage::Finger::through;
}

Pointer::~Pointer() { hide(); }

void Pointer::show(stage::Point from) {
    picture.moveTo(from);
    picture.visible = true;
    stage::Stage::now().pointerHidden = true;
}

void Pointer::hide() {
    if (picture.visible) stage::Stage::now().pointerHidden = false;
    picture.visible = false;
}

bool Pointer::glide(stage::Point to, double slowness, double near) {
    picture.moveTo(picture.place() + (to - picture.place()) * (1 / slowness));
    const stage::Point left = to - picture.place();
    return std::abs(left.x) < near && std::abs(left.y) < near;
}

}  // namespace kit
