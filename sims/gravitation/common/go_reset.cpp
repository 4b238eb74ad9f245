#include "sims/gravitation/common/go_reset.h"

namespace kit {

GoReset::GoReset(stage::Item& scene)
    : tlacitkoG(addRunButton(scene, "tlacitkoG", Run::go, lowerLeft(scene).x, lowerLeft(scene).y)),
      tlacitkoR(addRunButton(scene, "tlacitkoR", Run::reset,
                             tlacitkoG.x + runButtonPitch * tlacitkoG.width(), tlacitkoG.y)) {}

}  // namespace kit
