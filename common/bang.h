#pragma once

#include <vector>

namespace kit {

// A short bang: of a spark, or of something that hits the ground.
std::vector<float> bangSound();

}  // namespace kit
