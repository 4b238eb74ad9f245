// A bang for those who have no loudspeaker: strokes around the ear that it reaches.
#pragma once

#include "stage/drawing.h"
#include "stage/geometry.h"
#include "stage/palette.h"

namespace kit {

// Around an ear at (0, 0); `reach` px from it to the end of the longest stroke.
inline void burst(stage::Drawing& art, double reach) {
    art.line(0.08 * reach, stage::palette::halt);
    for (int i = 0; i < 9; ++i) {
        const double angle = stage::radians(-200 + 27.5 * i);
        const stage::Point way = stage::polar(reach, angle);
        const double from = 0.62, to = i % 2 ? 0.84 : 1;
        art.moveTo(from * way.x, from * way.y).lineTo(to * way.x, to * way.y);
    }
    art.noLine();
}

}  // namespace kit
