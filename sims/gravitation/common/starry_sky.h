// Space with its stars, behind the Earth, satellites and comets.
#pragma once

#include "stage/module.h"

namespace kit {

void starrySky(stage::Module&);

}  // namespace kit
