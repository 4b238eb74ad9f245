#include "common/soft_ground.h"

#include "common/sizes.h"

namespace kit {

void softGround(stage::Item& letters, stage::Colour below) {
    const double reach = 0.014 * Sizes::of(letters).scene;  // px
    letters.filters = {{.kind = stage::Filter::glowOutside,
                        .blurX = reach,
                        .blurY = reach,
                        .colour = below,
                        .alpha = 0.9,
                        .strength = 8}};
}

}  // namespace kit
