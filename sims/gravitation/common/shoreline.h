// The world's coastline: closed outlines of the land and of the Caspian Sea. The last place of each
// is its first; neighbours lie a few degrees apart at most.
#pragma once

#include <span>

namespace kit {

struct Place {
    double latitude = 0, longitude = 0;  // degrees, north and east positive
};

using Outline = std::span<const Place>;
extern const std::span<const Outline> shoreline;

}  // namespace kit
