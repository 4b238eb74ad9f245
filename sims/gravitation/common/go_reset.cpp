#include "sims/gravitation/common/go_reset.h"

namespace kit {

GoReset::GoReset(stage::Item& scene)
    : tlacitkoG(addRunButton(scene, "tlacitkoG", Run::go, lowerLeft(scene).x, lowerLeft(scene).y)),
      tlacitkoR(addRunButton(scene, "tlacitkoR", Run::reset,
                             tlacitkoG.x + 14.0 / 11 * tlacitkoG.width(), tlacitkoG.y)) {}

}  // namespace kit
