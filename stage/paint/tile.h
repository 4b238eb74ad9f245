// The screen is painted in tiles, small enough for a processor's nearest memory.
#pragma once

#include <algorithm>
#include <cstdint>

#include "stage/geometry.h"

namespace stage {

// Px, powers of two. Coverage keeps a bit for each pixel of a row in 64 bits, and Stencil the
// number of a row in 6.
constexpr int tileWidth = 64, tileHeight = 32;

constexpr int atOnce = 4;  // pixels that are worked on together

struct Box {  // whole pixels, right and bottom outside
    int left = 0, top = 0, right = 0, bottom = 0;
    int width() const { return right - left; }
    int height() const { return bottom - top; }
    bool empty() const { return left >= right || top >= bottom; }
    Box moved(int x, int y) const { return {left + x, top + y, right + x, bottom + y}; }
    friend Box operator&(const Box& a, const Box& b) {
        return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
                std::min(a.bottom, b.bottom)};
    }
    friend bool operator==(const Box&, const Box&) = default;
};

inline Rect rectOf(const Box& b) {
    return {double(b.left), double(b.top), double(b.width()), double(b.height())};
}

// How many pixels across and down become one: powers of two.
struct Reduction {
    int x = 1, y = 1;
};

// Premultiplied 0xAARRGGBB.
struct TilePixels {
    std::uint32_t rows[tileHeight][tileWidth];
    std::uint32_t room[atOnce];  // behind the last pixel: see blend.h
};

// How much of each pixel is covered, 0..255. What lies outside `top` and `bottom`, and in a row
// beside `first` and `last`, is 0.
struct TileCover {
    std::uint8_t rows[tileHeight][tileWidth] = {};
    std::uint8_t room[atOnce] = {};
    std::uint8_t first[tileHeight], last[tileHeight] = {};
    int top = tileHeight, bottom = 0;

    TileCover() { std::fill(first, first + tileHeight, tileWidth); }
    void clear() {
        for (int y = top; y < bottom; ++y) {
            std::fill(rows[y], rows[y] + tileWidth, std::uint8_t(0));
            first[y] = tileWidth;
            last[y] = 0;
        }
        top = tileHeight, bottom = 0;
    }
};

}  // namespace stage
