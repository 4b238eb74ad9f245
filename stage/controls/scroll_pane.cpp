#include "stage/controls/scroll_pane.h"

#include <algorithm>

#include "stage/palette.h"

namespace stage {

constexpr double slip = 10;       // px of the screen that a tapping finger may move
constexpr double friction = 0.9;  // of a fling's speed is left after each frame

ScrollPane::ScrollPane(double width, double height)
    : Control(width, height),
      window(add("window")),
      inside(window.add("inside")),
      bar(add("bar")),
      grip(add("grip")),
      fling(*this, [this] {
          if (held) return;
          setScrollPosition(scrollPosition() - speed);
          speed *= friction;
          if (std::abs(speed) < 0.3) fling.stop(), speed = 0;
      }) {
    window.onPress = [this](const Touch& touch) {
        held = true, scrolled = false, speed = 0;
        fling.stop();
        grip.moveTo(touch.at);
        grip.startDrag();
        pressedAt = touch.at.y, startedAt = scrollPosition();
    };
    grip.onMove = [this](const Touch&) {
        if (!held) return;
        const double scale = toScreen().scaleAt({});
        const double moved = grip.y - pressedAt;
        if (std::abs(moved) * scale > slip) scrolled = true;
        if (!scrolled) return;
        const double before = scrollPosition();
        setScrollPosition(startedAt - moved);
        speed = speed * 0.4 + (before - scrollPosition()) * 0.6;
    };
    onWheel = [this](double px) { setScrollPosition(scrollPosition() + px); };
    grip.onRelease = [this](const Touch&) {
        held = false;
        grip.stopDrag();
        if (speed != 0) fling.start();
    };
    redraw();
}

double ScrollPane::longestScroll() const { return std::max(contentHeight - h, 0.0); }

void ScrollPane::setContentHeight(double height) {
    contentHeight = height;
    setScrollPosition(scrollPosition());
}

void ScrollPane::setScrollPosition(double position) {
    inside.y = -std::clamp(position, 0.0, longestScroll());
    redraw();
}

void ScrollPane::show(double from, double to) {
    if (from < scrollPosition()) setScrollPosition(from);
    else if (to > scrollPosition() + h) setScrollPosition(to - h);
}

void ScrollPane::redraw() {
    window.clip = Rect{0, 0, w, h};
    window.art.clear();
    window.art.fill(0, 0).rect(0, 0, w, h).endFill();  // the finger scrolls between the contents too
    bar.finger = Finger::through;
    bar.art.clear();
    if (longestScroll() > 0) {
        const double length = std::max(h * h / contentHeight, 20.0), at = (h - length) * scrollPosition() / longestScroll();
        bar.art.fill(palette::softInk, 0.45).roundRect(w - 6, at + 2, 3.5, length - 4, 1.75).endFill();
    }
}

}  // namespace stage
