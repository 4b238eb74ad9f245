// The sign on a handle that turns something: a white arrow round its middle, for a disc of 11 px.
#pragma once

#include "stage/drawing.h"

namespace kit {

inline void turnSign(stage::Drawing& art, double alpha = 1) {
    art.line(1.75, 0xFFFFFF, alpha).arc(0, 0, 5.5, -60, 200).noLine();
    art.fill(0xFFFFFF, alpha).polygon({{-0.5, -8.5}, {6, -5.5}, {0.5, -1.5}}).endFill();
}

}  // namespace kit
