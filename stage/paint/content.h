// What a drawing holds: one path, recorded once, and the marks that fills and lines make along it.
// Pictures share it; a drawing that changes while somebody else holds it changes a copy.
#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "stage/drawing.h"
#include "stage/paint/path.h"

namespace stage {

// Mixes a value into a hash.
inline std::uint64_t mixed(std::uint64_t hash, std::uint64_t value) {
    hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
    return hash ^ hash >> 32;
}
inline std::uint64_t mixed(std::uint64_t hash, double value) {
    return mixed(hash, std::bit_cast<std::uint64_t>(value));
}
inline std::uint64_t mixed(std::uint64_t hash, Point p) { return mixed(mixed(hash, p.x), p.y); }
inline std::uint64_t mixed(std::uint64_t hash, const Rect& r) {
    return mixed(mixed(hash, Point{r.x, r.y}), Point{r.width, r.height});
}
inline std::uint64_t mixed(std::uint64_t hash, const Transform& t) {
    for (const double v : t.m) hash = mixed(hash, v);
    return hash;
}

// What fills an area that has more than one colour: a gradient or a picture.
struct Paint {
    std::optional<Gradient> gradient;
    std::shared_ptr<const Pixels> pixels;
    Matrix place;  // from the gradient's px, or the picture's pixels, to the drawing's px
};

// A fill or a line along a stretch of the path. One that grows long is divided into several marks,
// its parts: when it grows on, the old ones need not be prepared anew.
struct Mark {
    enum Kind : std::uint8_t { fill, line };
    Kind kind = fill;
    bool goesOn = false;    // this part of a line begins where the part before ends
    std::size_t whole = 0;  // the number of its first part; its own where it has but one
    LineStyle style;        // a fill has its colour and opacity here
    std::shared_ptr<const Paint> paint;
    std::size_t verb = 0, verbs = 0, point = 0;  // where on the path: see Stretch
    Bounds box;
    std::uint64_t hash = 0;  // of all that it shows
};

struct Content {
    std::uint64_t id = newId();  // as long as it stays the same, the content only grows
    Path path;
    std::vector<Mark> marks;
    std::size_t settled = 0;  // the marks before this one will never change again
    Bounds box;
    double largest = 0;  // px: the largest width or height of a mark

    void add(const Bounds& ofMark) {
        box.add(ofMark);
        largest = std::max({largest, ofMark.right - ofMark.left, ofMark.bottom - ofMark.top});
    }
    void clear();  // keeps the allocated memory
    Stretch stretch(const Mark& m) const { return {&path, m.verb, m.verbs, m.point}; }
    static std::uint64_t newId();
};

// A picture's outline, filled with it. `hash` stands for its pixels.
std::unique_ptr<Content> contentOf(std::shared_ptr<const Pixels>, const Rect& place,
                                   std::uint64_t hash);

struct Drawing::Data {
    std::shared_ptr<Content> content = std::make_shared<Content>();
    Point pen;
    bool moved = true;       // since the last thing that was recorded
    bool undivided = false;  // a figure is being drawn that stays in one part
    bool hasFill = false, hasLine = false;
    Mark fill{.kind = Mark::fill}, line{.kind = Mark::line};  // how the next marks begin
    int openFill = -1, openLine = -1;                         // the marks that grow now

    Content& own();  // the content, to change it: one that others hold is copied first
    void draw(Path::Verb, std::initializer_list<Point>);
    int begin(const Mark&, Point from);
    int grow(int mark, const Mark& style, Point from);
    void add(const Content&, const Matrix&);
};

}  // namespace stage
