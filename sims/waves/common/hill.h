// Hills far away, where the sound goes over land.
#pragma once

#include "stage/drawing.h"

namespace kit {

// A hill; at scale 1 it begins 40 px before x and is 720 px long.
inline void hill(stage::Drawing& art, double x, double ground, double scale,
                 stage::Colour colour = 0xBFDCC0) {
    art.noLine().fill(colour);
    art.path("M-40 0C60-46 150-50 240-24C330-2 400-44 500-40C570-36 620-10 680 0Z", x, ground,
             scale);
    art.endFill();
}

}  // namespace kit
