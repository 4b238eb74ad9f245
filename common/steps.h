// A row of steps, as a film or a guided tour takes them: each works frame by frame until it is
// done, then the next one begins.
//
//   steps.once([&] { lamp.visible = true; });
//   steps.wait(24);
//   steps.until([&] { return pointer.glide(button.place(), 5, 1); });
//
// What only one step needs is a variable of its lambda. To begin anew, build the row anew.
#pragma once

#include <functional>
#include <vector>

#include "stage/item.h"

namespace kit {

class Steps {
public:
    enum class Next { withNextFrame, atOnce };  // when the next step begins
    Steps() = default;
    explicit Steps(Next next) : next(next) {}

    void until(std::function<bool()> work);  // true: it is done
    void once(std::function<void()> work);
    void wait(int frames);

    void frame();  // one frame on; nothing happens when all are done
    bool over() const { return present == steps.size(); }

private:
    Next next = Next::withNextFrame;
    std::vector<std::function<bool()>> steps;
    std::size_t present = 0;
};

// A drawn pointer that works the controls as a user's does, whose own is hidden meanwhile.
class Pointer {
public:
    explicit Pointer(stage::Item& picture);
    ~Pointer();
    Pointer(const Pointer&) = delete;

    void show(stage::Point from);
    void hide();
    // A frame's part of the way: what is left, divided by `slowness`. True: it is there, nearer
    // than `near` px both across and down.
    bool glide(stage::Point to, double slowness, double near);

private:
    stage::Item& picture;
};

}  // namespace kit
