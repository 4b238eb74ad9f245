// A picture's way to the screen:
//   planner    its commands become steps; drawings are prepared as areas of the screen
//              (shapes, stroke, path), and what is filtered becomes a picture (filters)
//   tiles      which steps each tile of the screen shows
//   brush      paints a tile: how much of each pixel is covered (coverage, stencil),
//              by which colours (shade), over what lies beneath (blend)
//
// What is kept from picture to picture, by which key, and when it goes:
//   tile       its pixels on the screen, by all that it shows; until that changes
//   Ground     a tile's pixels before the first step that changes, by all that is in them;
//              until the screen has another size
//   Shapes     a drawing's outlines, by its marks (of a large one: by its number), scale and
//              turn; 2 pictures longer than it is shown, or as long as a stencil of it
//   Ramp       a gradient's colours, by its stops and the change of its colours; as long as
//              shapes have it
//   Stencil    how much of each pixel a drawing covers, by the same and its place within a
//              pixel (a line that runs over itself: within a tile; a ground: on the screen);
//              from the second picture that shows it to the 128th without it
//   Spread     which shapes of a large drawing each tile shows, and its old ones as pixels,
//              by the same and its place on the screen; 2 pictures
//   Content    what was filtered, by all that is in it and the filters; 2 pictures
#include <algorithm>

#include "stage/paint/planner.h"

namespace stage {

namespace {
constexpr int mostNewGrounds = 32;  // in one picture: memory that is new takes long to write to
}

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

std::vector<Rect> Painter::paint(const Picture& picture, Pixels& screen, std::uint32_t background) {
    Data& d = *own;
    const bool known =
        d.screen == screen.row(0) && d.width == screen.width() && d.height == screen.height();
    const std::uint64_t hash = mixed(picture.data().hash(), std::uint64_t(background));
    if (known && hash == d.shown) return {};

    const TileGrid grid{{0, 0, screen.width(), screen.height()}};
    const std::vector<Step>& steps = d.planner.plan(picture.data(), grid);
    std::swap(d.tiles, d.before);
    if (!known) d.tiles.clear();  // the grounds in them lay in other places
    d.tiles.resize(std::size_t(grid.count()));
    for (TileList& tile : d.tiles) tile.clear(background);
    listSteps(steps, grid, d.tiles);

    std::vector<int> changed;
    std::vector<Rect> parts;
    int newGrounds = 0;
    for (std::size_t i = 0; i < d.tiles.size(); ++i) {
        TileList& tile = d.tiles[i];
        if (known) tile.follow(d.before[i]);
        if (known && tile.hash == d.before[i].hash) continue;
        changed.push_back(int(i));
        const Rect part = rectOf(grid.box(int(i)) & grid.area);
        if (parts.empty() || parts.back().y != part.y) parts.push_back(part);
        parts.back().width = part.right() - parts.back().x;  // one for each row is quicker to copy
        if (tile.same > 0 && !tile.ground && ++newGrounds <= mostNewGrounds) {
            tile.ground = std::make_unique<Ground>();
        }
    }
    d.brushes.paint(steps, grid, d.tiles, changed, screen, grid.area, background);
    d.screen = screen.row(0);
    d.width = screen.width();
    d.height = screen.height();
    d.shown = hash;
    return parts;
}

}  // namespace stage
