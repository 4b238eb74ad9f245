// A hand that shows where to begin. Only a drawing: a finger goes through it, and it goes with the
// first touch of anything that listens. A scene has one at a time.
#pragma once

#include "stage/item.h"

namespace kit {

// Its fingertip is at this place of the scene; at 0 degrees it points up, at -90 to the left.
stage::Item& addPointingHand(stage::Item& scene, stage::Point tip, double degrees = 0);

}  // namespace kit
