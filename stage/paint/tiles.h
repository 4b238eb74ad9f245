// A picture as steps, and which of them each tile of the screen shows.
#pragma once

#include <memory>
#include <vector>

#include "stage/paint/picture.h"
#include "stage/paint/shapes.h"
#include "stage/paint/tile.h"

namespace stage {

class Stencil;

// Where the tiles lie: from the left top corner of an area on, in rows.
struct TileGrid {
    Box area;
    int columns = (area.width() + tileWidth - 1) / tileWidth,
        rows = (area.height() + tileHeight - 1) / tileHeight;

    int count() const { return columns * rows; }
    Box box(int tile) const {
        const int left = area.left + tile % columns * tileWidth,
                  top = area.top + tile / columns * tileHeight;
        return Box{left, top, left + tileWidth, top + tileHeight};
    }
    // Does something with every tile that a box of pixels touches.
    template <typename Work>
    void each(const Box& pixels, const Work& work) const {
        const Box b = pixels & area;
        if (b.empty()) return;
        for (int row = (b.top - area.top) / tileHeight;
             row <= (b.bottom - 1 - area.top) / tileHeight; ++row) {
            for (int column = (b.left - area.left) / tileWidth;
                 column <= (b.right - 1 - area.left) / tileWidth; ++column) {
                work(row * columns + column);
            }
        }
    }
};

Box pixelsOf(const Bounds&, Point offset);

// A drawing with many shapes, in one place: which of them each tile shows. Of a drawing that goes
// on growing there, what is old is kept as it was painted.
class Spread {
public:
    struct Old {
        TilePixels pixels{};  // all but the last line
        TileCover line;       // the last line, which may go on
        int lineShape = -1;
        int link = -1, count = 0;  // the last link painted there, and how many are
    };
    struct Tile {
        int first = -1, last = -1, count = 0;  // links
        std::uint64_t hash = 0;
        int wait = 1;  // pictures, before it begins to keep what is old
        std::unique_ptr<Old> old;
    };
    struct Link {
        int shape, next;
    };

    Spread(const TileGrid& grid, Point offset);
    void follow(const Shapes&);  // takes over the shapes that are settled

    const TileGrid grid;
    const Point offset;
    std::vector<Tile> tiles;
    std::vector<Link> links;
    std::size_t shapes = 0;
};

struct Step {
    enum Kind { draw, group, mask, masked, clip, close };
    Kind kind;
    std::uint64_t hash = 0;  // of how it paints; shapes have their own
    // A drawing
    const Shapes* shapes = nullptr;
    Spread* spread = nullptr;    // none: all shapes are looked through
    Stencil* stencil = nullptr;  // none: it is painted from its outlines
    Point offset;
    ColourChange change;
    // A group, or a drawing that is one by itself
    double alpha = 1;
    Blend blend = Blend::normal;
    Box box;  // of a clip
};

// What a tile showed before the first step that changes from picture to picture.
struct Ground {
    std::uint64_t hash = 0;  // of all that is in it
    int steps = 0;           // of the tile's list; 0: nothing is kept yet
    TilePixels pixels;
};

struct TileList {
    struct Entry {
        int step;
        std::uint64_t beneath;  // hash of all that comes before
        bool inGroup;           // with pixels of its own; a clip has none
    };
    std::vector<Entry> steps;
    std::uint64_t hash = 0;  // of all that it shows
    int same = 0;  // so many steps are as in the last picture, and no group is open after them
    std::unique_ptr<Ground> ground;  // kept for the next picture
    int open = 0, groups = 0;        // while it is made: the open groups, and those with own pixels

    void clear(std::uint32_t background);
    void follow(TileList& before);
};

// Groups are opened only in tiles where something in them shows.
void listSteps(const std::vector<Step>&, const TileGrid&, std::vector<TileList>& tiles);

}  // namespace stage
