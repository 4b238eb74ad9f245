// Painting steps into tiles.
#pragma once

#include <memory>
#include <vector>

#include "stage/paint/coverage.h"
#include "stage/paint/stencil.h"
#include "stage/paint/tiles.h"
#include "stage/paint/workers.h"

namespace stage {

// Paints one tile.
class Brush {
public:
    // `index`: the tile's. The pixels are valid until the next call.
    const TilePixels& paint(const std::vector<Step>&, TileList&, const TileGrid&, int index,
                            std::uint32_t background);

private:
    std::size_t beginOnGround(const std::vector<Step>&, const TileList&);
    void take(const Step&, int index);
    void draw(const Step&, int index);
    void drawStencil(const Step&);
    void cut(Stencil::Block&, const Box& place, const Step&);
    void drawSpread(const Step&, Spread::Tile&);
    void keep(const Step&, Spread::Tile&);
    void add(const Shapes&, std::size_t shape);
    void addRun(const Bounds&, const Point* corners, std::size_t edges);
    void finish();
    void paintRun(const Shape&, std::uint32_t colour, int row, int first, int last,
                  const std::uint8_t* cover);
    void enter(const Step& group);
    void openGroup(const Step&);
    void openInside();
    void closeGroup(const Step& opening);
    TilePixels& push();

    Box place;     // of the tile
    Point toTile;  // from the drawing's screen px
    Box clip;      // in the tile
    const Step* drawing;
    TilePixels* target;

    Coverage coverage;
    TileCover cover;                  // of the pending shape, as far as it is put together
    const Shape* pending = nullptr;   // the shape that is being put together from its parts
    Stencil::Block* block = nullptr;  // where that shape is kept; none: it is painted

    struct Group {
        const Step* step;
        Box clip;
    };
    std::vector<Group> groups;
    std::vector<std::unique_ptr<TilePixels>> layers;  // of groups
    std::size_t depth = 0;
};

// Several brushes that paint tiles in parallel.
class Brushes {
public:
    explicit Brushes(int threads) : workers(threads), all(std::size_t(workers.count())) {}
    // `which`: the tiles. `area`: where the pixels lie on the grid, on whole steps of `reduced`.
    void paint(const std::vector<Step>&, const TileGrid&, std::vector<TileList>&,
               const std::vector<int>& which, Pixels&, const Box& area, std::uint32_t background,
               Reduction reduced = {});

    Workers workers;

private:
    std::vector<Brush> all;  // one for each worker
};

}  // namespace stage
