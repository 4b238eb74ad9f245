// What a finger takes hold of to move or turn a thing: a blue disc, its white arrows say where it
// goes.
#pragma once

#include <functional>

#include "stage/item.h"

namespace kit {

enum class Ways { aside, upright, everywhere, round };

struct HandleLook {
    stage::Point middle{};  // px: beside the thing that it moves where that must stay in sight
    double size = 28;       // px across: Sizes::thumb, here of a scene 400 px high
    double finger = 0;      // px across: what takes the finger, where that is more
    double alpha = 1;       // less once it has been used
};
void handle(stage::Drawing&, Ways, const HandleLook& = {});

// A finger drags it within this rectangle. `moved` runs after each move, and when it is let go.
void dragWithin(stage::Item& handle, const stage::Rect& track, std::function<void()> moved);

}  // namespace kit
