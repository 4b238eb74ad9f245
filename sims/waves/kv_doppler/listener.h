// Those who hear: a figure that can be chosen, and the number above it that says what it hears.
#pragma once

#include "stage/controls/button.h"
#include "stage/film.h"
#include "stage/text.h"

namespace kv_doppler {

// A listener, whose ear is at (0, 0). Frame 1: chosen; frame 2: one that can be chosen. `figure`
// draws the figure on both; without it there is only the disc around the ear.
class MCvolci_13 : public stage::Film {
public:
    explicit MCvolci_13(Draw figure = {});
    void choose(bool chosen);

    bool zmacknuto() const { return frame() == 1; }  // it is chosen
    stage::Button& Btlacitko;
    stage::Film& figure;  // it stands before the button
};

// A frequency in a bubble, whose tip points at (0, 0).
class FrequencyBubble {
public:
    FrequencyBubble(stage::Item& scene, const char* group, const char* text);
    void show(double hertz);
    // Moves the tip there; the bubble stands above or below it, and stays on the scene.
    void standAbove(stage::Point);
    void standBelow(stage::Point);

    stage::Item& item;

private:
    void draw();
    bool isBelow = false;  // the bubble is below its tip
    stage::Text& text;
    const double symbolWidth;  // px: of what stands before the number
    const double unitWidth;    // px: of what stands behind the number
};

}  // namespace kv_doppler
