// Where the colours of an area come from: one colour, a gradient or a picture. Premultiplied pixels.
#pragma once

#include <cstdint>
#include <memory>

#include "stage/paint/elements.h"
#include "stage/pixels.h"

namespace stage {

std::uint32_t pixel(Colour, double alpha);

// a * b / 255, rounded, for all four bytes of a pixel.
inline std::uint32_t faded(std::uint32_t p, std::uint32_t by) {
    std::uint32_t rb = (p & 0xFF00FF) * by + 0x800080, ag = (p >> 8 & 0xFF00FF) * by + 0x800080;
    rb = (rb + (rb >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF;
    ag = (ag + (ag >> 8 & 0xFF00FF)) & 0xFF00FF00;
    return rb | ag;
}

std::shared_ptr<const Ramp> rampOf(const Gradient&, const ColourChange&);

class Shade {
public:
    Shade() = default;
    Shade(Colour, double alpha);
    Shade(const FillStyle&, const Transform& toScreen, const ColourChange&);
    // `place` takes the picture's pixels to the screen.
    Shade(std::shared_ptr<const Pixels>, const Transform& place, const ColourChange&);

    bool isPlain() const { return kind == plain; }
    std::uint32_t colour() const { return one; }
    void fade(double alpha);
    // `count` pixels of the screen's row y, from x on.
    void row(int x, int y, int count, std::uint32_t* out) const;

private:
    enum Kind { plain, linear, radial, picture };
    std::uint32_t image(double x, double y) const;

    Kind kind = plain;
    std::uint32_t one = 0;
    Transform fromScreen;  // to the gradient's box, -1..1 each way, or to the picture's pixels
    double focus = 0;
    std::shared_ptr<const Ramp> ramp;
    std::shared_ptr<const Pixels> pixels;
    int samples = 1;  // of the picture for one pixel, each way: more where it is shown small
    bool exact = false;  // pixel for pixel
    std::uint32_t opacity = 255;
};

}  // namespace stage
