// A picture's way to the screen:
//   planner    its commands become steps; drawings are prepared as areas of the screen (shapes,
//   stroke,
//              path), and what is filtered is painted on a picture of its own (filters)
//   tiles      which steps each tile of the screen shows
//   brush      paints a tile: how much of each pixel is covered (coverage), by which colours
//   (shade),
//              over what lies beneath (blend)
// A tile that shows the same as in the last picture keeps its pixels.
#include <algorithm>

#include "stage/paint/planner.h"

namespace stage {

struct Painter::Data {
    explicit Data(int threads) : brushes(threads), planner(brushes) {}

    Brushes brushes;
    Planner planner;

    // What the screen shows
    const std::uint32_t* screen = nullptr;
    int width = 0, height = 0;
    std::uint64_t shown = 0;
    std::vector<TileList> tiles, before;
};

Painter::Painter(int threads) {
    const int cores = int(std::clamp(std::thread::hardware_concurrency(), 1u, 8u));
    own = std::make_unique<Data>(threads > 0 ? threads : cores);
}
Painter::~Painter() = default;

void Painter::paint(const Picture& picture, Pixels& screen, std::uint32_t background) {
    Data& d = *own;
    const bool known =
        d.screen == screen.row(0) && d.width == screen.width() && d.height == screen.height();
    const std::uint64_t hash = mixed(picture.data().hash(), std::uint64_t(background));
    if (known && hash == d.shown) return;

    const Grid grid{{0, 0, screen.width(), screen.height()}};
    const std::vector<Step> steps = d.planner.plan(picture.data(), grid);
    std::swap(d.tiles, d.before);
    d.tiles.resize(std::size_t(grid.count()));
    for (TileList& tile : d.tiles) tile.clear(background);
    listSteps(steps, grid, d.tiles);

    std::vector<int> changed;
    for (std::size_t i = 0; i < d.tiles.size(); ++i) {
        if (!known || d.tiles[i].hash != d.before[i].hash) changed.push_back(int(i));
    }
    d.brushes.paint(steps, grid, d.tiles, changed, screen, grid.area, background);
    d.screen = screen.row(0);
    d.width = screen.width();
    d.height = screen.height();
    d.shown = hash;
}

}  // namespace stage
