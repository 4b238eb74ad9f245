#pragma once

#include "stage/controls/control.h"
#include "stage/time.h"

namespace stage {

// Shows a part of something higher, moved by the finger, with a fling and a thin bar. A finger that
// scrolled taps nothing inside.
class ScrollPane : public Control {
public:
    explicit ScrollPane(double width = 200, double height = 200);

    Item& content() { return inside; }
    void setContentHeight(double);
    double scrollPosition() const { return -inside.y; }  // px of the content above the pane's top
    void setScrollPosition(double);                      // held between the ends
    double longestScroll() const;
    void show(double from, double to);  // brings a part of the content into view, with the least scrolling
    bool hasScrolled() const { return scrolled; }        // since the finger came down

    void redraw() override;

private:
    Item &window, &inside, &bar, &grip;
    double contentHeight = 0;
    double pressedAt = 0, startedAt = 0, speed = 0;  // px, px, px a frame
    bool held = false, scrolled = false;
    EveryFrame fling;
};

}  // namespace stage
