// What a drawing holds. Pictures share it; whoever changes something that is shared changes a copy.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "stage/drawing.h"
#include "stage/paint/path.h"

namespace stage {

// A part of a fill's outline or of a line. A growing line begins a new piece from time to time, so that
// what is old stays as it was prepared.
struct Piece {
    std::uint64_t id = newId();  // of just this content
    Path path;
    std::optional<Point> before;  // the line comes from there, out of an earlier piece
    bool goesOn = false;          // in a later piece

    const Rect& bounds() const;  // none: a negative width
    static std::uint64_t newId();

private:
    mutable std::uint64_t boundsOf = 0;
    mutable Rect box;
};

using Ramp = std::array<std::uint32_t, 512>;  // a gradient's pixels from its start to its end

struct FillStyle {
    Colour colour = 0;
    double alpha = 1;
    std::optional<Gradient> gradient;
    Matrix gradientPlace;  // from the gradient's px to the drawing's
    std::shared_ptr<const Ramp> ramp;  // of the gradient in its own colours
};

struct Element {
    enum Kind { fill, line, image };
    Kind kind;
    FillStyle fillStyle;
    LineStyle lineStyle;
    std::shared_ptr<const Pixels> pixels;
    Matrix imagePlace;  // from the picture's pixels to the drawing's px
    std::vector<std::shared_ptr<Piece>> pieces;
};

using Elements = std::vector<Element>;

struct Drawing::Data {
    std::shared_ptr<Elements> elements = std::make_shared<Elements>();
    Point pen;
    bool hasLine = false;
    LineStyle lineStyle;
    int fill = -1, line = -1;                     // the elements that grow now
    bool fillHere = false, lineHere = false;      // their outlines have come to the pen's place

    Elements& own();
    Piece& last(int element);
    void draw(Path::Verb, std::initializer_list<Point>);
};

}  // namespace stage
