#pragma once

#include "stage/controls/control.h"
#include "stage/time.h"

namespace stage {

// Shows a part of something higher, moved by the finger, with a fling and a thin bar. A finger that
// scrolls taps nothing inside; one that drags something inside does not scroll.
class ScrollPane : public Control {
public:
    explicit ScrollPane(double width = 200, double height = 200);

    Item& content() { return inside; }
    void setContentHeight(double);
    double scrollPosition() const { return -inside.y; }  // px of the content above the pane's top
    void setScrollPosition(double);                      // held between the ends
    double longestScroll() const;
    // Brings a part of the content into view, with the least scrolling.
    void show(double from, double to);

    void redraw() override;

private:
    void press(Point finger);
    void drag();
    void followFinger();
    void glide();
    void drawBar();

    Item &window, &inside, &bar, &grip;  // the grip is dragged
    double contentHeight = 0;
    double gripAt = 0, startedAt = 0;  // grip and position from which the finger scrolls
    double before = 0;                 // position a frame ago
    double speed = 0;                  // px a frame
    bool held = false, scrolls = false;
    EveryFrame motion;
};

}  // namespace stage
