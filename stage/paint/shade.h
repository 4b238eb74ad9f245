// Gives the colours of an area that has more than one, from a gradient or a picture: premultiplied
// pixels.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "stage/paint/content.h"
#include "stage/pixels.h"

namespace stage {

std::uint32_t pixel(Colour, double alpha);

// p * by / 255, rounded, for all four bytes of a pixel.
inline std::uint32_t faded(std::uint32_t p, std::uint32_t by) {
    std::uint32_t rb = (p & 0xFF00FF) * by + 0x800080, ag = (p >> 8 & 0xFF00FF) * by + 0x800080;
    rb = (rb + (rb >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    ag = (ag + (ag >> 8 & 0xFF00FF)) & 0xFF00FF00;
    return rb | ag;
}

// The colours from a gradient's start to its end. Those with the same stops share them.
using Ramp = std::array<std::uint32_t, 512>;
using RampOf = std::function<std::shared_ptr<const Ramp>(const std::vector<Stop>&)>;
Ramp rampThrough(const std::vector<Stop>&, const ColourChange&);

class Shade {
public:
    Shade(const Paint&, const Transform& toScreen, const ColourChange&, const RampOf&);
    // `count` pixels of a row; (x, y) is the middle of the first. `out` has room for a tile's
    // width.
    void row(double x, double y, int count, std::uint32_t* out) const;

    bool isOpaque() const { return opaque; }  // nowhere does anything show through

private:
    void takePicture(const Pixels&, const ColourChange&);
    void gradientRow(double x, double y, int count, std::uint32_t* out) const;
    void pictureRow(double x, double y, int count, std::uint32_t* out) const;
    std::uint32_t pictureAt(Point) const;

    enum Kind { linear, radial, picture };
    Kind kind;
    Transform fromScreen;  // to -1..1 each way in the gradient's box, or to the picture's pixels
    double focus = 0;
    bool opaque = false;  // a picture never counts as opaque
    std::shared_ptr<const Ramp> colours;
    std::shared_ptr<const Pixels> pixels;  // recoloured, and made smaller where it is shown small
    bool exact = false;                    // pixel for pixel
};

}  // namespace stage
