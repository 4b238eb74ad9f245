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

// From the pixels below to those that were painted on a copy of them: so far as the shape covers
// them, or by `alpha` (0..255) where there is none.
void mixOver(std::uint32_t* to, const std::uint32_t* painted, const std::uint32_t* shape,
             std::uint32_t alpha, int count);

// Each becomes the mean of the pixels below one another in 2^power rows, which are `apart` from the
// next. Whole fours are done; returns how many.
int meanOfRows(std::uint32_t* to, const std::uint32_t* rows, int apart, int power, int count);

}  // namespace stage
