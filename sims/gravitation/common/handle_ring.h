// A handle: a ring through which one sees what it is moved to, with arrows where it goes.
#pragma once

#include "stage/drawing.h"

namespace kit {

enum class Ways { all, upAndDown };
void handleRing(stage::Drawing&, Ways = Ways::all);

}  // namespace kit
