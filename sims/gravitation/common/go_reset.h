// Green and red alone, at the lower left: for what can't be halted on its way.
#pragma once

#include "common/run_buttons.h"

namespace kit {

struct GoReset {
    explicit GoReset(stage::Item& scene);
    stage::Button &tlacitkoG, &tlacitkoR;
};

}  // namespace kit
