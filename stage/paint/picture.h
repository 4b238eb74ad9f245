// One frame as a list of what is to be painted, from bottom to top, and the painter that paints it.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "stage/drawing.h"
#include "stage/pixels.h"

namespace stage {

enum class Blend { normal, darken, multiply, add, screen, subtract };

struct Filter {
    enum Kind { blur, glowOutside, glowInside, colourMatrix };
    Kind kind = blur;
    double blurX = 0, blurY = 0;  // px along the item's own axes, up to 120
    Colour colour = 0;
    double alpha = 1;
    double strength = 1;
    // Rows for red, green, blue, alpha: factors of r g b a, then an offset 0..255.
    std::array<double, 20> matrix{};
    friend bool operator==(const Filter&, const Filter&) = default;
};

class Picture {
public:
    // `sharpness`: pixels for each px of the widths that don't scale with their item.
    explicit Picture(double sharpness = 1);
    ~Picture();
    Picture(Picture&&) noexcept;

    // The drawing is taken as it stands now; it may change or go afterwards.
    void draw(const Drawing&, const Transform& toScreen, const ColourChange&);

    // What is painted until close() is one group: faded, blended and filtered as a whole.
    // `toScreen` is the item's own plane, for the filters' axes and widths.
    void open(double alpha, Blend, const std::vector<Filter>&, const Transform& toScreen);
    // What is painted until close() shows only inside the shapes painted between openMask() and
    // masked().
    void openMask();
    void masked();
    // What is painted until close() shows only inside a rectangle of a plane.
    void openClip(const Rect&, const Transform& toScreen);
    void close();

    struct Data;
    const Data& data() const { return *own; }

private:
    std::unique_ptr<Data> own;
};

// Paints pictures that follow one another: what did not change since the last one is not painted
// anew.
class Painter {
public:
    explicit Painter(int threads = 0);  // 0: as many as the machine has
    ~Painter();
    // The whole picture into `screen`, over `background` (opaque, or alpha 0 for a snapshot).
    // `screen` must still hold the last picture painted into it, or have a new size. Returns the
    // parts of it that were painted, in pixels.
    std::vector<Rect> paint(const Picture&, Pixels& screen, std::uint32_t background = 0xFFFFFFFF);

private:
    struct Data;
    std::unique_ptr<Data> own;
};

}  // namespace stage
