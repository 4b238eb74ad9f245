#include "common/soft_ground.h"

#include "common/sizes.h"

namespace kit {

void softGround(stage::Item& letters, stage::Colour below, double reach) {
    const double px = reach * Sizes::of(letters).scene;
    letters.filters = {{.kind = stage::Filter::glowOutside,
                        .blurX = px,
                        .blurY = px,
                        .colour = below,
                        .alpha = 0.9,
                        .strength = 8}};
}

}  // namespace kit
