// What a finger takes hold of to move or turn a thing: a blue disc, its white arrows say where it
// goes.
#pragma once

#include "stage/drawing.h"

namespace kit {

enum class Ways { aside, upright, everywhere, round };

struct HandleLook {
    stage::Point middle{};  // px: beside the thing that it moves where that must stay in sight
    double size = 28;       // px across: Sizes::thumb, here of a scene 400 px high
    double finger = 0;      // px across: what takes the finger, where that is more
    double alpha = 1;       // less once it has been used
};
void handle(stage::Drawing&, Ways, const HandleLook& = {});

}  // namespace kit
