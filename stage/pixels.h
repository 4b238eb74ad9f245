// A picture of plain pixels: premultiplied, 0xAARRGGBB, rows from top to bottom.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "stage/colour.h"

namespace stage {

class Pixels {
public:
    Pixels() = default;
    Pixels(int width, int height, std::uint32_t value = 0)
        : w(width), h(height), all(std::size_t(width) * height, value) {}

    int width() const { return w; }
    int height() const { return h; }
    std::uint32_t* row(int y) { return all.data() + std::size_t(y) * w; }
    const std::uint32_t* row(int y) const { return all.data() + std::size_t(y) * w; }

    Colour colour(int x, int y) const;  // without its opacity; black outside the picture
    double alpha(int x, int y) const;   // 0 outside the picture

private:
    int w = 0, h = 0;
    std::vector<std::uint32_t> all;
};

}  // namespace stage
