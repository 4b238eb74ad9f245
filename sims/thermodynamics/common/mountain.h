// The highest mountain on earth, true to scale, with a climber on its flank; above its top a
// balloon goes on. They show without a word why the mercury sinks.
#pragma once

#include "stage/item.h"

namespace kit {

class Mountain {
public:
    // The box reaches from the sea up to `top` m.
    Mountain(stage::Item& scene, const stage::Rect& box, double top);
    // The view from the ground up: the sky, far mountains and this one, in place of a wall.
    void draw(stage::Drawing& backdrop, double groundY) const;
    // The same through a window of this size, where the wall stays.
    void drawWindow(const stage::Rect&);
    void climbTo(double h);  // m

private:
    stage::Point flank(double h) const;  // where the climber stands

    const stage::Rect box;
    const double metre;  // px
    stage::Item &view, &climber, &balloon, &frame;
};

}  // namespace kit
