// Colours are 0xRRGGBB; opacity stands beside them, 0 to 1.
#pragma once

#include <array>
#include <cstdint>

namespace stage {

using Colour = std::uint32_t;

constexpr int red(Colour c) { return c >> 16 & 255; }
constexpr int green(Colour c) { return c >> 8 & 255; }
constexpr int blue(Colour c) { return c & 255; }
constexpr Colour rgb(int r, int g, int b) { return Colour(r << 16 | g << 8 | b); }

// a at 0, b at 1
Colour mix(Colour a, Colour b, double part);

// Recolours an item and all that is in it: each channel becomes factor * channel + offset.
struct ColourChange {
    std::array<double, 3> factor{1, 1, 1};
    std::array<double, 3> offset{0, 0, 0};  // 0..255

    static ColourChange tint(Colour);        // one solid colour in place of all
    static ColourChange brightness(double);  // -1 black .. 0 as it is .. 1 white
    bool isNone() const { return *this == ColourChange{}; }
    Colour of(Colour) const;
    friend ColourChange operator*(const ColourChange& outer, const ColourChange& inner);
    friend bool operator==(const ColourChange&, const ColourChange&) = default;
};

}  // namespace stage
