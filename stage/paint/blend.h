// Paints rows of premultiplied pixels over others. `atOnce` pixels are worked on together: each row
// needs room for as many behind its last one. What stands there is kept.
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

// Mixes pixels with what was painted on a copy of them: each as far as the shape covers it, or all
// by `alpha` (0..255) where there is no shape.
void mixOver(std::uint32_t* to, const std::uint32_t* painted, const std::uint32_t* shape,
             std::uint32_t alpha, int count);

// Each pixel becomes the mean of those below one another in 2^power rows, each `apart` pixels after
// the one before. Does whole groups of four; returns how many pixels those were.
int meanOfRows(std::uint32_t* to, const std::uint32_t* rows, int apart, int power, int count);

}  // namespace stage
