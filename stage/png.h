// Pictures as PNG files.
#pragma once

#include <optional>
#include <string>

#include "stage/pixels.h"

namespace stage {

bool savePng(const Pixels&, const std::string& file);  // takes all pixels as opaque
std::optional<Pixels> loadPng(const std::string& file);

}  // namespace stage
