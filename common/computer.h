#pragma once

#include <string>

#include "stage/device.h"
#include "stage/stage.h"

namespace kit {

// Windows or a Mac, no phone or tablet: it may do more at once.
inline bool onComputer() {
    const std::string system = stage::Stage::now().device().facts().system.substr(0, 3);
    return system == "Win" || system == "Mac";
}

}  // namespace kit
