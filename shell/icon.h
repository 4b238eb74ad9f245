#pragma once

#include "shell/catalogue.h"
#include "stage/drawing.h"

namespace shell {

// A row's icon in a field of this size: of a simulation a small picture of itself.
void drawIcon(stage::Drawing&, const Row&, double width, double height);

}  // namespace shell
