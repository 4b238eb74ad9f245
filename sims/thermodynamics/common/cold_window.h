// A window on a winter evening: its pane is colder than the room, most of all at its foot, and
// mists over as far up as it is colder than the dew point.
#pragma once

#include "stage/item.h"

namespace kit {

class ColdWindow {
public:
    // `frame`: px, down to the sill on which things stand.
    ColdWindow(stage::Item& scene, const stage::Rect& frame);
    // Of the air in the room, in degrees; air without water has no dew point.
    void show(double temperature, double dewPoint);

private:
    const stage::Rect pane;
    stage::Item &view, &mist, &frame;
};

}  // namespace kit
