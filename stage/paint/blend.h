// How rows of pixels come to lie over others. All premultiplied. They are worked on `atOnce`, some
// together: so there must be room behind the last one. What is there stays as it is.
#pragma once

#include <cstdint>

#include "stage/paint/picture.h"
#include "stage/paint/tile.h"

namespace stage {

// `cover` 0..255 for every pixel; without it they are wholly covered.
void paintOver(std::uint32_t* to, std::uint32_t colour, const std::uint8_t* cover, int count);
void paintOver(std::uint32_t* to, std::uint32_t colour, int count);
void paintOver(std::uint32_t* to, const std::uint32_t* colours, const std::uint8_t* cover,
               int count);
void paintOver(std::uint32_t* to, const std::uint32_t* colours, int count);

void blendOver(std::uint32_t* to, const std::uint32_t* from, int count, Blend);

// From the pixels below (0) to those that were painted on a copy of them (255).
std::uint32_t between(std::uint32_t below, std::uint32_t painted, std::uint32_t part);

}  // namespace stage
