#pragma once

#include <string>

#include "stage/device.h"
#include "stage/stage.h"

namespace kit {

// No phone or tablet: nobody turns its screen, and it may do more at once.
inline bool onComputer() {
    const std::string system = stage::Stage::now().device().facts().system;
    return !system.starts_with("Android") && !system.starts_with("iOS");
}

}  // namespace kit
