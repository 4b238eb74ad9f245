#include "sims/mechanics/common/rail.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace kit {

void ceilingRail(stage::Module& scene, double top, double thickness) {
    constexpr stage::Colour steel = 0x8E9BA8;
    constexpr double rod = 6, apart = 570, first = 28;  // px: clear of a slider above the rail
    for (double x = first - 10 * apart; x < scene.size.width + 10 * apart; x += apart)
        plate(scene.backdrop, {x, -beyond, rod, beyond + top + 1}, 0, steel);
    plate(scene.backdrop, {-beyond, top, scene.size.width + 2 * beyond, thickness}, 0, steel);
}

}  // namespace kit
