#include "stage/controls/scroll_pane.h"

#include <algorithm>

#include "stage/palette.h"
#include "stage/stage.h"

namespace stage {

constexpr double slip = 10;       // px of the screen that a tapping finger may move
constexpr double friction = 0.9;  // of a fling's speed is left after each frame
constexpr double slowest = 0.3;   // px a frame, at which a fling ends

ScrollPane::ScrollPane(double width, double height)
    : Control(width, height),
      window(add("window")),
      inside(window.add("inside")),
      bar(add("bar")),
      grip(add("grip")),
      motion(*this, [this] { held ? followFinger() : glide(); }) {
    handCursor = false;
    bar.finger = Finger::through;
    window.onPress = [this](const Touch& touch) { press(touch.at); };
    window.onWheel = [this](double px) { setScrollPosition(scrollPosition() + px); };
    grip.onMove = [this](const Touch&) { drag(); };
    grip.onRelease = [this](const Touch&) {
        grip.stopDrag();
        if (scrollPosition() != before) followFinger();
        held = false;
    };
    redraw();
}

// --- Finger

void ScrollPane::press(Point finger) {
    Stage& stage = Stage::now();
    if (stage.dragged() || longestScroll() == 0) return;
    if (std::abs(speed) > slowest) stage.dropTap();  // this touch only stops the fling
    held = true;
    scrolls = false;
    speed = 0;
    before = scrollPosition();
    grip.moveTo(finger);
    gripAt = grip.y;
    grip.startDrag();
    motion.start();
}

void ScrollPane::drag() {
    if (!scrolls) {
        if (std::abs(grip.y - gripAt) * toScreen().scaleAt({}) <= slip) return;
        scrolls = true;
        gripAt = grip.y;
        startedAt = scrollPosition();
        Stage::now().dropTap();
    }
    setScrollPosition(startedAt - (grip.y - gripAt));
}

void ScrollPane::followFinger() {
    speed = (speed + scrollPosition() - before) / 2;
    before = scrollPosition();
}

void ScrollPane::glide() {
    if (std::abs(speed) <= slowest) {
        speed = 0;
        return motion.stop();
    }
    const double start = scrollPosition();
    setScrollPosition(start + speed);
    speed = (scrollPosition() - start) * friction;  // an end of the content stops it
}

// --- Position

double ScrollPane::longestScroll() const { return std::max(contentHeight - h, 0.0); }

void ScrollPane::setContentHeight(double height) {
    contentHeight = height;
    setScrollPosition(scrollPosition());
}

void ScrollPane::setScrollPosition(double position) {
    inside.y = -std::clamp(position, 0.0, longestScroll());
    drawBar();
}

void ScrollPane::show(double from, double to) {
    if (from < scrollPosition())
        setScrollPosition(from);
    else if (to > scrollPosition() + h)
        setScrollPosition(to - h);
}

// --- Look

void ScrollPane::redraw() {
    window.clip = Rect{0, 0, w, h};
    window.art.clear();
    // The finger scrolls between the contents too.
    window.art.fill(0, 0).rect(0, 0, w, h).endFill();
    setScrollPosition(scrollPosition());
}

void ScrollPane::drawBar() {
    bar.art.clear();
    if (longestScroll() == 0) return;
    const double length = std::min(std::max(h * h / contentHeight, 20.0), h);
    const double at = (h - length) * scrollPosition() / longestScroll();
    bar.art.fill(palette::softInk, 0.45).roundRect(w - 6, at + 3, 3, length - 6, 1.5).endFill();
}

}  // namespace stage
