#pragma once

#include <vector>

namespace kit {

// The short click that answers a touch.
std::vector<float> clickSound();

}  // namespace kit
