// A picture's commands become steps with areas on the screen. The screen is cut into tiles; a tile whose
// steps are those of the last picture keeps its pixels, the others are painted side by side.
#include <algorithm>
#include <cmath>

#include "stage/paint/blend.h"
#include "stage/paint/commands.h"
#include "stage/paint/coverage.h"
#include "stage/paint/filters.h"
#include "stage/paint/outlines.h"
#include "stage/paint/shade.h"
#include "stage/paint/workers.h"

namespace stage {

namespace {

constexpr int tileWidth = 64, tileHeight = 32;
constexpr int farOff = 1 << 14;  // px: no picture is larger

struct Part {  // of an area: a growing line has many
    Placed placed;
    Box box;
    std::uint64_t id;
};

struct Step {
    enum Kind { area, group, mask, masked, clip, close };
    Kind kind;
    Box box{};               // what it may change
    std::uint64_t hash = 0;  // of how it paints; an area's parts have ids of their own
    // An area
    std::vector<Part> parts;
    Coverage::Rule rule = Coverage::any;
    Shade shade;
    // A group
    double alpha = 1;
    Blend blend = Blend::normal;
    int end = 0;  // the step that closes it
};

Box pixelsOf(const Rect& r, Point offset) {
    const auto edge = [](double v) { return int(std::clamp(v, -double(farOff), double(farOff))); };
    return {edge(std::floor(r.x + offset.x)), edge(std::floor(r.y + offset.y)),
            edge(std::ceil(r.right() + offset.x)), edge(std::ceil(r.bottom() + offset.y))};
}

Box around(const Box& a, const Box& b) {
    if (a.empty()) return b;
    if (b.empty()) return a;
    return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right), std::max(a.bottom, b.bottom)};
}

// --- Painting steps into a rectangle

struct Layer {
    Box box;
    std::vector<std::uint32_t> own;
    std::uint32_t* pixels = nullptr;  // of the box's left top corner
    int stride = 0;
    std::uint32_t* row(int y) { return pixels + std::ptrdiff_t(y - box.top) * stride; }
};

class Brush {
public:
    void paint(const std::vector<Step>& steps, const Box& box, std::uint32_t* pixels, int stride) {
        depth = 0;
        Layer& ground = open(box, false);
        ground.pixels = pixels, ground.stride = stride;
        clips.assign(1, box);
        cover.resize(std::size_t(box.width()));
        colours.resize(std::size_t(box.width()));
        for (int i = 0; i < int(steps.size()); ++i) {
            const Step& step = steps[std::size_t(i)];
            const Box inside = step.box & clips.back();
            switch (step.kind) {
                case Step::area:
                    if (!inside.empty()) fill(step, inside);
                    break;
                case Step::clip:
                case Step::group:
                case Step::mask:
                    if (inside.empty()) {
                        i = step.end;
                        break;
                    }
                    clips.push_back(inside);
                    if (step.kind != Step::clip) open(inside, true);
                    break;
                case Step::masked:  // the shape is complete; now what shows inside it
                    open(clips.back(), true);
                    break;
                case Step::close:
                    close(steps[std::size_t(step.end)]);
                    break;
            }
        }
    }

private:
    Layer& open(const Box& box, bool clear) {
        if (depth == int(layers.size())) layers.emplace_back();
        Layer& layer = layers[std::size_t(depth++)];
        layer.box = box;
        if (clear) {
            layer.own.assign(std::size_t(box.width()) * std::size_t(box.height()), 0);
            layer.pixels = layer.own.data(), layer.stride = box.width();
        }
        return layer;
    }

    void close(const Step& opening) {
        const Box box = clips.back();
        clips.pop_back();
        if (opening.kind == Step::clip) return;
        Layer& top = layers[std::size_t(--depth)];
        const int width = box.width();
        if (opening.kind == Step::mask) {
            Layer& shape = layers[std::size_t(--depth)];
            Layer& below = layers[std::size_t(depth - 1)];
            for (int y = box.top; y < box.bottom; ++y) {
                const std::uint32_t* through = shape.row(y);
                for (int x = 0; x < width; ++x) cover[std::size_t(x)] = std::uint8_t(through[x] >> 24);
                paintOver(below.row(y) + (box.left - below.box.left), top.row(y), cover.data(), width);
            }
            return;
        }
        Layer& below = layers[std::size_t(depth - 1)];
        const auto alpha = std::uint32_t(opening.alpha * 255 + 0.5);
        for (int y = box.top; y < box.bottom; ++y) {
            std::uint32_t* from = top.row(y);
            if (alpha < 255) for (int x = 0; x < width; ++x) from[x] = faded(from[x], alpha);
            blendOver(below.row(y) + (box.left - below.box.left), from, width, opening.blend);
        }
    }

    void fill(const Step& step, const Box& box) {
        coverage.begin(box);
        for (const Part& part : step.parts) {
            const auto& [outline, offset] = part.placed;
            if (part.box.top >= box.bottom || part.box.bottom <= box.top || part.box.left >= box.right) continue;
            for (const Polyline& area : outline->areas) {
                if (area.points.empty()) continue;
                Point from = area.points.back() + offset;
                for (const Point p : area.points) {
                    const Point to = p + offset;
                    coverage.addEdge(from, to);
                    from = to;
                }
            }
        }
        Layer& layer = layers[std::size_t(depth - 1)];
        for (int y = box.top; y < box.bottom; ++y) {
            int first, last;
            if (!coverage.row(y, step.rule, cover.data(), first, last)) continue;
            std::uint32_t* to = layer.row(y) + (box.left + first - layer.box.left);
            if (step.shade.isPlain()) {
                paintOver(to, step.shade.colour(), cover.data() + first, last - first);
            } else {
                step.shade.row(box.left + first, y, last - first, colours.data());
                paintOver(to, colours.data(), cover.data() + first, last - first);
            }
        }
    }

    std::vector<Layer> layers;
    int depth = 0;
    std::vector<Box> clips;
    Coverage coverage;
    std::vector<std::uint8_t> cover;
    std::vector<std::uint32_t> colours;
};

}  // namespace

// --- From commands to steps

struct Painter::Data {
    explicit Data(int threads) : workers(threads), brushes(std::size_t(workers.count())) {}

    struct Filtered {
        std::shared_ptr<const Pixels> pixels;
        int usedAt = 0;
    };

    void prepare(const std::vector<Command>&, int& at, const Transform& toTarget, const Box& limit, std::vector<Step>& out);
    void addDrawing(const Command&, const Transform& toTarget, const Box& limit, std::vector<Step>& out);
    void addFiltered(const std::vector<Command>&, int& at, const Transform& toTarget, const Box& limit, std::vector<Step>& out);
    void closeGroup(std::vector<Step>& steps, int opening);
    void render(const std::vector<Step>&, const Box&, Pixels&);

    Workers workers;
    std::vector<Brush> brushes;
    Outlines outlines;
    std::unordered_map<std::uint64_t, Filtered> filtered;
    int picture = 0;

    const std::uint32_t* target = nullptr;
    int width = 0, height = 0;
    std::vector<std::uint64_t> tiles;
};

void Painter::Data::addDrawing(const Command& command, const Transform& toTarget, const Box& limit, std::vector<Step>& out) {
    const Transform toScreen = toTarget * command.toScreen;
    std::uint64_t look = mixed(1, toScreen);
    for (int i = 0; i < 3; ++i) look = mixed(mixed(look, command.change.factor[std::size_t(i)]), command.change.offset[std::size_t(i)]);
    for (const Element& element : *command.elements) {
        Step step{.kind = Step::area, .hash = look};
        for (const auto& piece : element.pieces) {
            const Placed placed = outlines.of(element, *piece, toScreen);
            if (placed.outline->bounds.width < 0) continue;
            const Box box = pixelsOf(placed.outline->bounds, placed.offset) & limit;
            if (box.empty()) continue;
            step.box = around(step.box, box);
            step.parts.push_back({placed, box, piece->id});
        }
        if (step.parts.empty()) continue;
        if (element.kind == Element::line) {
            step.shade = Shade(command.change.of(element.lineStyle.colour), element.lineStyle.alpha);
        } else {
            step.rule = Coverage::evenOdd;
            step.shade = element.kind == Element::fill ? Shade(element.fillStyle, toScreen, command.change)
                                                       : Shade(element.pixels, toScreen * Transform::of(element.imagePlace), command.change);
        }
        if (step.shade.isPlain() && step.shade.colour() >> 24 == 0) continue;
        out.push_back(std::move(step));
    }
}

void Painter::Data::closeGroup(std::vector<Step>& steps, int opening) {
    Step& open = steps[std::size_t(opening)];
    const int inside = int(steps.size()) - opening - 1;
    if (inside == 0) {
        steps.pop_back();
        return;
    }
    if (open.kind == Step::group && open.blend == Blend::normal && inside == 1) {
        // One area alone fades as well by itself.
        Step only = std::move(steps.back());
        only.shade.fade(open.alpha);
        only.hash = mixed(only.hash, open.alpha);
        steps.pop_back();
        steps.back() = std::move(only);
        return;
    }
    Box box{};
    const int first = opening + 1;
    for (int i = first; i < int(steps.size()); ++i) {
        const Step& step = steps[std::size_t(i)];
        if (step.kind == Step::masked) break;  // what is masked reaches no further than the mask
        box = around(box, step.box);
        if (step.end > i) i = step.end;
    }
    open.box = open.kind == Step::clip ? open.box & box : box;
    open.end = int(steps.size());
    const Step close{.kind = Step::close, .box = open.box, .hash = mixed(7, open.hash), .end = opening};
    steps.push_back(close);
}

void Painter::Data::prepare(const std::vector<Command>& commands, int& at, const Transform& toTarget, const Box& limit,
                            std::vector<Step>& out) {
    const int start = at;
    for (; at < int(commands.size()); ++at) {
        const Command& command = commands[std::size_t(at)];
        const int opening = int(out.size());
        switch (command.kind) {
            case Command::draw:
                addDrawing(command, toTarget, limit, out);
                break;
            case Command::group:
                if (!command.filters.empty()) {
                    addFiltered(commands, at, toTarget, limit, out);
                    break;
                }
                out.push_back({.kind = Step::group, .hash = mixed(mixed(2, command.alpha), std::uint64_t(command.blend)),
                               .alpha = command.alpha, .blend = command.blend});
                prepare(commands, ++at, toTarget, limit, out);
                closeGroup(out, opening);
                break;
            case Command::mask:
                out.push_back({.kind = Step::mask, .hash = 3});
                prepare(commands, ++at, toTarget, limit, out);
                closeGroup(out, opening);
                break;
            case Command::clip: {
                const Transform toScreen = toTarget * command.toScreen;
                if (toScreen.isFlat() && toScreen.m[1] == 0 && toScreen.m[3] == 0) {
                    const Rect r = toScreen.mapBounds(command.rect);
                    const auto edge = [](double v) { return int(std::lround(std::clamp(v, -double(farOff), double(farOff)))); };
                    const Box box{edge(r.x), edge(r.y), edge(r.right()), edge(r.bottom())};
                    out.push_back({.kind = Step::clip, .box = box & limit, .hash = mixed(mixed(4, toScreen), r.width)});
                } else {
                    Drawing shape;
                    shape.fill(0).rect(command.rect.x, command.rect.y, command.rect.width, command.rect.height);
                    out.push_back({.kind = Step::mask, .hash = 3});
                    addDrawing({.kind = Command::draw, .toScreen = command.toScreen, .elements = shape.data().elements}, toTarget, limit, out);
                    out.push_back({.kind = Step::masked, .hash = 5});
                }
                prepare(commands, ++at, toTarget, limit, out);
                closeGroup(out, opening);
                break;
            }
            case Command::masked:
                out.push_back({.kind = Step::masked, .hash = 5});
                break;
            case Command::close:
                if (start > 0) return;
                break;
        }
    }
}

// What is filtered is painted on a picture of its own, along the item's own axes if it is turned.
void Painter::Data::addFiltered(const std::vector<Command>& commands, int& at, const Transform& toTarget, const Box& limit,
                                std::vector<Step>& out) {
    const Command& command = commands[std::size_t(at)];
    const Transform toScreen = toTarget * command.toScreen;
    const bool upright = toScreen.isFlat() && std::abs(toScreen.m[1]) < 1e-9 && std::abs(toScreen.m[3]) < 1e-9;
    double scaleX = std::abs(toScreen.m[0]), scaleY = std::abs(toScreen.m[4]);
    Transform toPicture = toTarget, fromPicture;
    Box room = limit;
    int margin = 0;
    if (!upright) {
        scaleX = scaleY = toScreen.scaleAt({0, 0});
        const Transform stretched = Transform::scaling(scaleX, scaleY), back = toScreen.inverse();
        toPicture = stretched * back * toTarget;
        fromPicture = toScreen * stretched.inverse();
        room = {-4096, -4096, 4096, 4096};
    }
    for (const Filter& filter : command.filters) margin += reach(filter, std::max(scaleX, scaleY));
    room = {room.left - margin, room.top - margin, room.right + margin, room.bottom + margin};

    std::vector<Step> inside;
    prepare(commands, ++at, toPicture, room, inside);
    if (inside.empty() || !toPicture.isFinite()) return;
    Box box{};
    std::uint64_t hash = mixed(mixed(6, scaleX), scaleY);
    for (const Step& step : inside) {
        box = around(box, step.box), hash = mixed(hash, step.hash);
        for (const Part& part : step.parts) hash = mixed(hash, part.id);
    }
    for (const Filter& f : command.filters) {
        hash = mixed(mixed(mixed(mixed(hash, std::uint64_t(f.kind) << 32 | f.colour), f.blurX), f.blurY), f.alpha);
        hash = mixed(hash, f.strength);
        for (const double v : f.matrix) hash = mixed(hash, v);
    }
    box = {box.left - margin, box.top - margin, box.right + margin, box.bottom + margin};
    if (box.empty()) return;
    hash = mixed(hash, std::uint64_t(std::uint32_t(box.left)) << 32 | std::uint32_t(box.top));

    Filtered& kept = filtered[hash];
    kept.usedAt = picture;
    if (!kept.pixels) {
        auto pixels = std::make_shared<Pixels>(box.width(), box.height());
        render(inside, box, *pixels);
        for (const Filter& filter : command.filters) apply(*pixels, filter, scaleX, scaleY);
        kept.pixels = std::move(pixels);
    }
    Drawing image;
    image.image(kept.pixels, {double(box.left), double(box.top), double(box.width()), double(box.height())});
    const int opening = int(out.size());
    out.push_back({.kind = Step::group, .hash = mixed(mixed(2, command.alpha), std::uint64_t(command.blend)),
                   .alpha = command.alpha, .blend = command.blend});
    addDrawing({.kind = Command::draw, .toScreen = fromPicture, .elements = image.data().elements}, {}, limit, out);
    if (int(out.size()) > opening + 1) out.back().hash = hash;
    closeGroup(out, opening);
}

void Painter::Data::render(const std::vector<Step>& steps, const Box& box, Pixels& pixels) {
    const int bands = (box.height() + tileHeight - 1) / tileHeight;
    workers.run(bands, [&](int band, int worker) {
        const int top = band * tileHeight, bottom = std::min(top + tileHeight, box.height());
        const Box part{box.left, box.top + top, box.right, box.top + bottom};
        brushes[std::size_t(worker)].paint(steps, part, pixels.row(top), pixels.width());
    });
}

Painter::Painter(int threads) {
    const int wanted = threads > 0 ? threads : int(std::clamp(std::thread::hardware_concurrency(), 1u, 8u));
    own = std::make_unique<Data>(wanted);
}
Painter::~Painter() = default;

void Painter::paint(const Picture& picture, Pixels& screen, std::uint32_t background) {
    Data& d = *own;
    const Box whole{0, 0, screen.width(), screen.height()};
    std::vector<Step> steps;
    int at = 0;
    d.prepare(picture.data().commands, at, {}, whole, steps);

    // What each tile shows, as one number.
    const int across = (screen.width() + tileWidth - 1) / tileWidth, down = (screen.height() + tileHeight - 1) / tileHeight;
    std::vector<std::uint64_t> tiles(std::size_t(across) * std::size_t(down), mixed(0, std::uint64_t(background)));
    const auto mark = [&](const Box& area, std::uint64_t hash) {
        const Box box = area & whole;
        if (box.empty()) return;
        for (int y = box.top / tileHeight; y <= (box.bottom - 1) / tileHeight; ++y) {
            for (int x = box.left / tileWidth; x <= (box.right - 1) / tileWidth; ++x) {
                auto& tile = tiles[std::size_t(y * across + x)];
                tile = mixed(tile, hash);
            }
        }
    };
    for (const Step& step : steps) {
        if (step.kind != Step::area) mark(step.kind == Step::masked ? whole : step.box, step.hash);
        for (const Part& part : step.parts) mark(part.box, mixed(step.hash, part.id));
    }
    const bool known = d.target == screen.row(0) && d.width == screen.width() && d.height == screen.height();

    // Changed tiles side by side are painted in one go.
    std::vector<Box> changed;
    for (int y = 0; y < down; ++y) {
        for (int x = 0; x < across; ++x) {
            const std::size_t i = std::size_t(y * across + x);
            if (known && d.tiles[i] == tiles[i]) continue;
            const Box tile = Box{x * tileWidth, y * tileHeight, (x + 1) * tileWidth, (y + 1) * tileHeight} & whole;
            if (!changed.empty() && changed.back().top == tile.top && changed.back().right == tile.left) changed.back().right = tile.right;
            else changed.push_back(tile);
        }
    }
    d.workers.run(int(changed.size()), [&](int i, int worker) {
        const Box& box = changed[std::size_t(i)];
        for (int y = box.top; y < box.bottom; ++y) std::fill(screen.row(y) + box.left, screen.row(y) + box.right, background);
        d.brushes[std::size_t(worker)].paint(steps, box, screen.row(box.top) + box.left, screen.width());
    });

    d.tiles = std::move(tiles);
    d.target = screen.row(0), d.width = screen.width(), d.height = screen.height();
    d.outlines.endPicture();
    std::erase_if(d.filtered, [&](const auto& entry) { return entry.second.usedAt < d.picture; });
    ++d.picture;
}

}  // namespace stage
