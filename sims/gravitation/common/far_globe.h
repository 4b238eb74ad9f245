// The Earth as it hangs in space: its land, with a soft line along the coasts.
#pragma once

#include "sims/gravitation/common/globe.h"

namespace kit {

// `globe`: the item that `addGlobe` has made.
inline void drawFarGlobe(stage::Item& globe, const Globe& turned) {
    constexpr stage::Colour coast = 0x96A6A8;
    stage::Drawing& art = globe.child("MCkresleni")->art;
    turned.drawLand(art);
    turned.drawCoast(art, coast);
    art.noLine();
}

}  // namespace kit
