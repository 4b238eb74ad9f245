// Elements of drawings as areas on the screen, kept from one picture to the next.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "stage/paint/elements.h"

namespace stage {

struct Outline {
    std::vector<Polyline> areas;
    Rect bounds;  // nothing to paint: a negative width
    int usedAt = 0;
};

// A piece in its place: the outline is moved by `offset`.
struct Placed {
    std::shared_ptr<const Outline> outline;
    Point offset;
};

class Outlines {
public:
    Placed of(const Element&, const Piece&, const Transform& toScreen);
    void endPicture();  // forgets what was not used lately

private:
    struct Key {
        std::uint64_t piece;
        double width;
        double place[9];
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        std::size_t operator()(const Key&) const;
    };
    std::unordered_map<Key, std::shared_ptr<Outline>, Hash> all;
    int picture = 0;
};

std::uint64_t mixed(std::uint64_t hash, std::uint64_t value);
std::uint64_t mixed(std::uint64_t hash, double value);
std::uint64_t mixed(std::uint64_t hash, const Transform&);

}  // namespace stage
