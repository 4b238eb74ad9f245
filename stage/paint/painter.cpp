// A picture's commands become steps. A tile whose steps are those of the last picture keeps its
// pixels, the others are painted side by side.
#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "stage/paint/brush.h"
#include "stage/paint/commands.h"
#include "stage/paint/filters.h"
#include "stage/paint/tiles.h"
#include "stage/paint/workers.h"

namespace stage {

namespace {

constexpr std::size_t fewShapes =
    32;                     // of a drawing: so many are simply looked through in every tile
constexpr int keptFor = 2;  // pictures, after which what isn't shown is forgotten
constexpr double largestFiltered = 4096;  // px each way

Rect rectOf(const Box& b) {
    return {double(b.left), double(b.top), double(b.width()), double(b.height())};
}
Box grown(const Box& b, int margin) {
    return {b.left - margin, b.top - margin, b.right + margin, b.bottom + margin};
}

using stage::mixed;

std::uint64_t mixed(std::uint64_t hash, const ColourChange& change) {
    for (std::size_t i = 0; i < 3; ++i)
        hash = mixed(mixed(hash, change.factor[i]), change.offset[i]);
    return hash;
}

std::uint64_t mixed(std::uint64_t hash, const std::vector<Filter>& filters) {
    for (const Filter& f : filters) {
        hash = mixed(mixed(hash, std::uint64_t(f.kind) << 32 | f.colour), Point{f.blurX, f.blurY});
        hash = mixed(hash, Point{f.alpha, f.strength});
        for (const double v : f.matrix) hash = mixed(hash, v);
    }
    return hash;
}

// The whole list as one number.
std::uint64_t hashOf(const std::vector<Command>& commands) {
    std::uint64_t hash = 0;
    for (const Command& c : commands) {
        hash = mixed(mixed(hash, std::uint64_t(c.kind)), c.toScreen);
        if (c.kind == Command::draw) {
            hash = mixed(
                mixed(mixed(hash, c.content->id), std::uint64_t(c.content->path.points.size())),
                c.change);
        } else {
            hash = mixed(mixed(mixed(hash, c.alpha), std::uint64_t(c.blend)), c.filters);
            hash =
                mixed(mixed(hash, Point{c.rect.x, c.rect.y}), Point{c.rect.width, c.rect.height});
        }
    }
    return hash;
}

template <typename Kept>
struct Cached {
    std::unique_ptr<Kept> kept;
    int usedAt = 0;
};

template <typename Kept>
using Cache = std::unordered_map<std::uint64_t, Cached<Kept>>;

}  // namespace

struct Painter::Data {
    explicit Data(int threads) : workers(threads), brushes(std::size_t(workers.count())) {}

    // From commands to steps, up to the one that closes the group begun before `at`.
    void list(const std::vector<Command>&, std::size_t& at, const Transform& toTarget, const Grid&,
              std::vector<Step>&);
    void listDrawing(const Content&, const Transform& toScreen, const ColourChange&, const Grid&,
                     std::vector<Step>&);
    void listFiltered(const std::vector<Command>&, std::size_t& at, const Transform& toTarget,
                      const Grid&, std::vector<Step>&);
    std::shared_ptr<const Pixels> filter(const std::vector<Step>&, const Grid&, const Command&,
                                         const Box&, double scaleX, double scaleY);
    void paintTiles(const std::vector<Step>&, const Grid&, const std::vector<TileList>&,
                    const std::vector<int>& which, Pixels&, const Box& area,
                    std::uint32_t background);

    template <typename Kept, typename Make>
    Kept& cached(Cache<Kept>& cache, std::uint64_t hash, const Make& make) {
        Cached<Kept>& entry = cache[hash];
        if (!entry.kept) entry.kept = make();
        entry.usedAt = picture;
        return *entry.kept;
    }
    template <typename Kept>
    void forget(Cache<Kept>& cache) {
        std::erase_if(cache,
                      [&](const auto& entry) { return entry.second.usedAt < picture - keptFor; });
    }

    Workers workers;
    std::vector<Brush> brushes;  // one for each
    Cache<Shapes> shapes;
    Cache<Spread> spreads;
    Cache<Content> filtered;
    int picture = 0;

    // What the screen shows
    const std::uint32_t* screen = nullptr;
    int width = 0, height = 0;
    std::uint64_t shown = 0;
    std::vector<TileList> tiles, before;
};

void Painter::Data::listDrawing(const Content& content, const Transform& toScreen,
                                const ColourChange& change, const Grid& grid,
                                std::vector<Step>& out) {
    const View view(toScreen, content.box, rectOf(grid.area));
    const auto& m = view.toScreen.m;
    const double flatness = m[0] * (m[4] * m[8] - m[5] * m[7]) -
                            m[1] * (m[3] * m[8] - m[5] * m[6]) + m[2] * (m[3] * m[7] - m[4] * m[6]);
    if (flatness == 0 || !std::isfinite(flatness)) return;  // seen from its edge, or nowhere
    const std::uint64_t look = mixed(view.hash, change);
    const std::uint64_t key = mixed(look, content.id);
    Shapes& prepared = cached(shapes, key, [&] { return std::make_unique<Shapes>(view, change); });
    prepared.follow(content);

    Step step{.kind = Step::draw,
              .hash = mixed(look, view.offset),
              .shapes = &prepared,
              .offset = view.offset};
    if (prepared.all.size() > fewShapes) {
        const Point corner{double(grid.area.left), double(grid.area.top)},
            size{double(grid.columns), double(grid.rows)};
        step.spread = &cached(spreads, mixed(mixed(mixed(key, view.offset), corner), size),
                              [&] { return std::make_unique<Spread>(grid, view.offset); });
        step.spread->follow(prepared);
    }
    out.push_back(step);
}

void Painter::Data::list(const std::vector<Command>& commands, std::size_t& at,
                         const Transform& toTarget, const Grid& grid, std::vector<Step>& out) {
    for (; at < commands.size(); ++at) {
        const Command& command = commands[at];
        const std::size_t opening = out.size();
        switch (command.kind) {
            case Command::draw:
                listDrawing(*command.content, toTarget * command.toScreen, command.change, grid,
                            out);
                continue;
            case Command::masked:
                out.push_back({.kind = Step::masked, .hash = 5});
                continue;
            case Command::close:
                return;
            case Command::group:
                if (!command.filters.empty()) {
                    listFiltered(commands, at, toTarget, grid, out);
                    continue;
                }
                out.push_back({.kind = Step::group,
                               .hash = mixed(mixed(2, command.alpha), std::uint64_t(command.blend)),
                               .alpha = command.alpha,
                               .blend = command.blend});
                break;
            case Command::mask:
                out.push_back({.kind = Step::mask, .hash = 3});
                break;
            case Command::clip: {
                const Transform toScreen = toTarget * command.toScreen;
                const Rect& r = command.rect;
                const bool upright =
                    toScreen.isFlat() && ((toScreen.m[1] == 0 && toScreen.m[3] == 0) ||
                                          (toScreen.m[0] == 0 && toScreen.m[4] == 0));
                if (upright) {
                    Bounds edges;
                    edges.add(toScreen.mapBounds(r));
                    const Bounds rounded{std::round(edges.left), std::round(edges.top),
                                         std::round(edges.right), std::round(edges.bottom)};
                    const Box box = pixelsOf(rounded, {});
                    const std::uint64_t hash = mixed(mixed(4, Point{rounded.left, rounded.top}),
                                                     Point{rounded.right, rounded.bottom});
                    out.push_back({.kind = Step::clip, .hash = hash, .box = box});
                } else {
                    Drawing shape;
                    shape.fill(0).rect(r.x, r.y, r.width, r.height);
                    out.push_back({.kind = Step::mask, .hash = 3});
                    listDrawing(*shape.data().content, toScreen, {}, grid, out);
                    out.push_back({.kind = Step::masked, .hash = 5});
                }
                break;
            }
        }
        list(commands, ++at, toTarget, grid, out);
        const bool isAlone = out.size() == opening + 2 && out.back().kind == Step::draw &&
                             out.back().shapes->all.size() == 1;
        if (out[opening].kind == Step::group && out[opening].blend == Blend::normal && isAlone) {
            // One shape alone fades as well by itself.
            Step& only = out.back();
            only.alpha = command.alpha;
            only.hash = mixed(only.hash, command.alpha);
            out.erase(out.end() - 2);
        } else {
            out.push_back({.kind = Step::close, .hash = 7});
        }
    }
}

// --- Filters

// What is filtered is painted on a picture of its own, along the item's own axes if that makes a
// difference.
void Painter::Data::listFiltered(const std::vector<Command>& commands, std::size_t& at,
                                 const Transform& toTarget, const Grid& grid,
                                 std::vector<Step>& out) {
    const Command& command = commands[at];
    const Transform toScreen = toTarget * command.toScreen;
    const auto& m = toScreen.m;
    double scaleX = std::hypot(m[0], m[3]), scaleY = std::hypot(m[1], m[4]);
    if (!toScreen.isFlat()) scaleX = scaleY = toScreen.scaleAt({0, 0});
    const bool upright = toScreen.isFlat() && m[1] == 0 && m[3] == 0;
    const bool even =
        std::all_of(command.filters.begin(), command.filters.end(), [&](const Filter& f) {
            return f.kind == Filter::colourMatrix ||
                   std::abs(f.blurX * scaleX - f.blurY * scaleY) < 0.1;
        });
    const bool ownAxes = !upright && !even;

    int margin = 0;
    for (const Filter& filter : command.filters) margin += reach(filter, std::max(scaleX, scaleY));
    // The picture moves with the item by whole pixels: it stays as it is while the item moves so.
    const Point corner{std::floor(m[2]), std::floor(m[5])};
    Transform fromPicture = Transform::translation(corner.x, corner.y);
    Box room = grown(grid.area, margin);
    if (ownAxes) {
        const Transform stretched = Transform::scaling(scaleX, scaleY);
        fromPicture = toScreen * stretched.inverse();
        const int far = int(largestFiltered / 2);
        room = {-far, -far, far, far};
    } else if (isFinite(corner)) {
        const Box moved = pixelsOf({-corner.x, -corner.y, -corner.x, -corner.y}, {});
        room = {room.left + moved.left, room.top + moved.top, room.right + moved.left,
                room.bottom + moved.top};
    }
    std::vector<Step> inside;
    list(commands, ++at, fromPicture.inverse() * toTarget, Grid{room}, inside);

    Bounds extent;
    std::uint64_t hash = mixed(mixed(6, Point{scaleX, scaleY}), command.filters);
    for (const Step& step : inside) {
        hash = mixed(hash, step.hash);
        if (step.kind != Step::draw) continue;
        for (const Shape& shape : step.shapes->all) {
            const Bounds& b = shape.box;
            if (b.empty()) continue;
            extent.add(Point{b.left, b.top} + step.offset);
            extent.add(Point{b.right, b.bottom} + step.offset);
            hash = mixed(hash, shape.hash);
        }
    }
    const Box box = grown(pixelsOf(extent, {}) & room, margin);
    if (extent.empty() || (pixelsOf(extent, {}) & room).empty()) return;
    hash = mixed(mixed(hash, Point{double(box.left), double(box.top)}),
                 Point{double(box.right), double(box.bottom)});

    const Content& picture = cached(filtered, hash, [&] {
        return std::make_unique<Content>(*contentOf(
            filter(inside, Grid{room}, command, box, scaleX, scaleY), rectOf(box), hash));
    });
    const bool plain = command.alpha >= 1 && command.blend == Blend::normal;
    if (!plain) {
        out.push_back({.kind = Step::group,
                       .hash = mixed(mixed(2, command.alpha), std::uint64_t(command.blend)),
                       .alpha = command.alpha,
                       .blend = command.blend});
    }
    listDrawing(picture, fromPicture, {}, grid, out);
    if (!plain) out.push_back({.kind = Step::close, .hash = 7});
}

std::shared_ptr<const Pixels> Painter::Data::filter(const std::vector<Step>& steps,
                                                    const Grid& grid, const Command& command,
                                                    const Box& box, double scaleX, double scaleY) {
    std::vector<TileList> lists(std::size_t(grid.count()));
    listSteps(steps, grid, lists);
    std::vector<int> used;
    for (int i = 0; i < grid.count(); ++i) {
        if (!lists[std::size_t(i)].steps.empty()) used.push_back(i);
    }
    auto pixels = std::make_shared<Pixels>(box.width(), box.height());
    paintTiles(steps, grid, lists, used, *pixels, box, 0);
    for (const Filter& filter : command.filters) apply(*pixels, filter, scaleX, scaleY, workers);
    return pixels;
}

// --- Painting

// `area`: where the pixels lie on the grid.
void Painter::Data::paintTiles(const std::vector<Step>& steps, const Grid& grid,
                               const std::vector<TileList>& lists, const std::vector<int>& which,
                               Pixels& pixels, const Box& area, std::uint32_t background) {
    workers.run(int(which.size()), [&](int i, int worker) {
        const int tile = which[std::size_t(i)];
        const TilePixels& painted = brushes[std::size_t(worker)].paint(
            steps, lists[std::size_t(tile)].steps, grid, tile, background);
        const Box place = grid.box(tile), shown = place & area;
        for (int y = shown.top; y < shown.bottom; ++y) {
            const std::uint32_t* row = painted.rows[y - place.top] - place.left;
            std::copy(row + shown.left, row + shown.right,
                      pixels.row(y - area.top) + (shown.left - area.left));
        }
    });
}

Painter::Painter(int threads) {
    const int wanted =
        threads > 0 ? threads : int(std::clamp(std::thread::hardware_concurrency(), 1u, 8u));
    own = std::make_unique<Data>(wanted);
}
Painter::~Painter() = default;

void Painter::paint(const Picture& picture, Pixels& screen, std::uint32_t background) {
    Data& d = *own;
    const std::vector<Command>& commands = picture.data().commands;
    const bool known =
        d.screen == screen.row(0) && d.width == screen.width() && d.height == screen.height();
    const std::uint64_t hash = mixed(hashOf(commands), std::uint64_t(background));
    if (known && hash == d.shown) return;

    const Grid grid{{0, 0, screen.width(), screen.height()}};
    std::vector<Step> steps;
    std::size_t at = 0;
    d.list(commands, at, {}, grid, steps);
    std::swap(d.tiles, d.before);
    d.tiles.resize(std::size_t(grid.count()));
    for (TileList& tile : d.tiles)
        tile.steps.clear(), tile.hash = mixed(0, std::uint64_t(background)), tile.open = 0;
    listSteps(steps, grid, d.tiles);

    std::vector<int> changed;
    for (int i = 0; i < grid.count(); ++i) {
        if (!known || d.tiles[std::size_t(i)].hash != d.before[std::size_t(i)].hash)
            changed.push_back(i);
    }
    d.paintTiles(steps, grid, d.tiles, changed, screen, grid.area, background);

    d.screen = screen.row(0), d.width = screen.width(), d.height = screen.height();
    d.shown = hash;
    d.forget(d.spreads);
    d.forget(d.shapes);
    d.forget(d.filtered);
    ++d.picture;
}

}  // namespace stage
