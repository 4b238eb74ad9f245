#include "stage/paint/brush.h"

#include <bit>
#include <utility>

#include "stage/paint/blend.h"

namespace stage {

namespace {

constexpr Box wholeTile{0, 0, tileWidth, tileHeight};
// Up to so many of a drawing's shapes are painted anew in a tile; older ones are kept as pixels.
constexpr int fewShapes = 8;

void fillTile(TilePixels& tile, std::uint32_t colour) {
    std::fill(&tile.rows[0][0], &tile.rows[0][0] + tileWidth * tileHeight, colour);
}

std::uint32_t alphaOf(const Step& step) { return std::uint32_t(step.alpha * 255 + 0.5); }

std::uint32_t colourOf(const Shape& shape, const Step& step) {
    return faded(pixel(step.change.of(shape.colour), shape.alpha), alphaOf(step));
}

// The mean of those pixels of a tile that are reduced to one.
std::uint32_t meanOf(const std::uint32_t* first, Reduction reduced) {
    const auto count = std::uint32_t(reduced.x * reduced.y);  // 256 at most: 16 bits hold the sums
    std::uint32_t redBlue = count / 2 * 0x10001, alphaGreen = redBlue;
    for (int y = 0; y < reduced.y; ++y, first += tileWidth) {
        for (int x = 0; x < reduced.x; ++x) {
            redBlue += first[x] & 0xFF00FF;
            alphaGreen += first[x] >> 8 & 0xFF00FF;
        }
    }
    const int shift = std::countr_zero(count);
    return (redBlue >> shift & 0xFF00FF) | (alphaGreen >> shift & 0xFF00FF) << 8;
}

}  // namespace

const TilePixels& Brush::paint(const std::vector<Step>& steps, TileList& list, const TileGrid& grid,
                               int index, std::uint32_t background) {
    place = grid.box(index);
    clip = wholeTile;
    depth = 0;
    groups.clear();
    push();
    const std::size_t begin = beginOnGround(steps, list);
    if (begin == 0) fillTile(*target, background);
    for (std::size_t i = begin; i < list.steps.size(); ++i) {
        const TileList::Entry& entry = list.steps[i];
        if (int(i) == list.same && i > begin && list.ground) {
            list.ground->hash = entry.beneath;
            list.ground->steps = list.same;
            list.ground->pixels = *target;
        }
        take(steps[entry.step], index);
    }
    return *layers[0];
}

// Takes over what the tile showed before the first step that changed, and opens anew the clips that
// were open there. Returns how many steps are done with that.
std::size_t Brush::beginOnGround(const std::vector<Step>& steps, const TileList& list) {
    if (!list.ground) return 0;
    const auto begin = std::size_t(list.ground->steps);
    if (begin >= list.steps.size() || list.steps[begin].beneath != list.ground->hash) return 0;
    *target = list.ground->pixels;
    for (std::size_t i = 0; i < begin; ++i) {
        const Step& step = steps[list.steps[i].step];
        if (step.kind == Step::close) {
            clip = groups.back().clip;
            groups.pop_back();
        } else if (step.kind != Step::draw && step.kind != Step::masked) {
            enter(step);
        }
    }
    return begin;
}

void Brush::take(const Step& step, int index) {
    switch (step.kind) {
        case Step::draw:
            draw(step, index);
            break;
        case Step::clip:
        case Step::group:
        case Step::mask:
            openGroup(step);
            break;
        case Step::masked:
            openInside();
            break;
        case Step::close:
            closeGroup(*groups.back().step);
            break;
    }
}

TilePixels& Brush::push() {
    if (depth == layers.size()) layers.push_back(std::make_unique<TilePixels>());
    target = layers[depth++].get();
    return *target;
}

// --- Groups

void Brush::enter(const Step& group) {
    groups.push_back({&group, clip});
    if (group.kind == Step::clip) clip = clip & group.box.moved(-place.left, -place.top);
}

// A group is painted on a copy of what lies beneath, so that everything in it can blend with that.
// Only a group that is itself blended in another way begins empty.
void Brush::openGroup(const Step& step) {
    enter(step);
    if (step.kind == Step::clip) return;
    if (step.kind == Step::group && step.blend == Blend::normal) {
        const TilePixels& ground = *target;
        push() = ground;
    } else {
        fillTile(push(), 0);
    }
}

// The shape of a mask is complete; now comes what shows inside it. Where it covers all or nothing
// of the tile, there is nothing to mix.
void Brush::openInside() {
    std::uint32_t common = ~0u, any = 0;
    for (int y = clip.top; y < clip.bottom; ++y) {
        for (int x = clip.left; x < clip.right; ++x) {
            common &= target->rows[y][x];
            any |= target->rows[y][x];
        }
    }
    if (common >> 24 < 255 && any >> 24 > 0) {
        const TilePixels& ground = *layers[depth - 2];
        push() = ground;
        return;
    }
    static const Step plain{.kind = Step::clip};
    groups.back().step = &plain;
    if (any >> 24 == 0) clip = {};
    target = layers[--depth - 1].get();
}

void Brush::closeGroup(const Step& step) {
    clip = groups.back().clip;
    groups.pop_back();
    if (step.kind == Step::clip) return;
    const TilePixels& painted = *layers[--depth];
    const TilePixels* shape = step.kind == Step::mask ? layers[--depth].get() : nullptr;
    target = layers[depth - 1].get();
    const std::uint32_t alpha = alphaOf(step);
    for (int y = clip.top; y < clip.bottom; ++y) {
        std::uint32_t* to = target->rows[y];
        const std::uint32_t* from = painted.rows[y];
        if (step.blend != Blend::normal) {
            std::uint32_t row[tileWidth + atOnce];
            for (int x = 0; x < tileWidth; ++x) row[x] = faded(from[x], alpha);
            blendOver(to + clip.left, row + clip.left, clip.width(), step.blend);
            continue;
        }
        mixOver(to + clip.left, from + clip.left, shape ? shape->rows[y] + clip.left : nullptr,
                alpha, clip.width());
    }
}

// --- Drawings

void Brush::draw(const Step& step, int index) {
    drawing = &step;
    toTile = step.offset - Point{double(place.left), double(place.top)};
    if (step.stencil) return drawStencil(step);
    std::size_t first = 0;
    if (step.spread) {
        drawSpread(step, step.spread->tiles[index]);
        first = step.spread->shapes;
    }
    for (; first < step.shapes->all.size(); ++first) add(*step.shapes, first);
    finish();
}

void Brush::drawStencil(const Step& step) {
    Stencil& stencil = *step.stencil;
    const int x = int(std::floor(step.offset.x)) - place.left,
              y = int(std::floor(step.offset.y)) - place.top;
    stencil.grid.each(clip.moved(-x, -y), [&](int number) {
        const Box box = stencil.grid.box(number), inTile = box.moved(x, y);
        const Stencil::Block& made =
            stencil.block(number, [&](Stencil::Block& b) { cut(b, inTile, step); });
        const Shape* shape = nullptr;
        std::uint32_t colour = 0;
        made.read(
            [&](std::size_t area) {
                shape = &step.shapes->all[area];
                colour = colourOf(*shape, step);
            },
            [&](const Stencil::Run& run) {
                const int row = inTile.top + run.row;
                if (row < clip.top || row >= clip.bottom) return;
                const int first = std::max(inTile.left + run.first, clip.left),
                          last = std::min(inTile.left + run.last, clip.right);
                if (first >= last) return;
                paintRun(*shape, colour, row, first, last,
                         run.parts ? run.parts + (first - inTile.left - run.first) : nullptr);
            });
    });
}

// Fills a block of the drawing's stencil; it lies at `box` in the tile.
void Brush::cut(Stencil::Block& to, const Box& box, const Step& step) {
    const Point tile = std::exchange(toTile, toTile - Point{double(box.left), double(box.top)});
    block = &to;
    for (std::size_t i = 0; i < step.shapes->all.size(); ++i) add(*step.shapes, i);
    finish();
    block = nullptr;
    toTile = tile;
}

void Brush::drawSpread(const Step& step, Spread::Tile& tile) {
    const int newer = tile.count - (tile.old ? tile.old->count : 0);
    if (tile.wait > 0)
        --tile.wait;
    else if (newer > fewShapes)
        keep(step, tile);
    int next = tile.first;
    if (const Spread::Old* old = tile.old.get()) {
        for (int y = clip.top; y < clip.bottom; ++y) {
            paintOver(target->rows[y] + clip.left, old->pixels.rows[y] + clip.left, clip.width());
        }
        if (old->lineShape >= 0) {
            cover = old->line;
            pending = &step.shapes->all[old->lineShape];
        }
        next = step.spread->links[old->link].next;
    }
    for (; next >= 0; next = step.spread->links[next].next) {
        add(*step.shapes, std::size_t(step.spread->links[next].shape));
    }
}

// Paints what a tile shows of a drawing onto pixels that are kept, up to the last fill, which may
// still grow.
void Brush::keep(const Step& step, Spread::Tile& tile) {
    const std::vector<Spread::Link>& links = step.spread->links;
    const std::vector<Shape>& shapes = step.shapes->all;
    const Shape& last = shapes[links[tile.last].shape];
    const Box clipNow = std::exchange(clip, wholeTile);
    TilePixels* const targetNow = target;

    if (!tile.old) tile.old = std::make_unique<Spread::Old>();
    Spread::Old& old = *tile.old;
    target = &old.pixels;
    if (old.lineShape >= 0) {
        cover = old.line;
        pending = &shapes[old.lineShape];
    }
    for (int next = old.link < 0 ? tile.first : links[old.link].next; next >= 0;
         next = links[next].next) {
        const auto shape = std::size_t(links[next].shape);
        if (last.kind == Mark::fill && shapes[shape].whole == last.whole) break;
        add(*step.shapes, shape);
        old.link = next;
        ++old.count;
    }
    if (pending && pending->kind == Mark::fill) finish();
    old.lineShape = pending ? int(pending - shapes.data()) : -1;
    if (pending) old.line = cover;
    cover.clear();
    pending = nullptr;
    if (old.link < 0) tile.old = nullptr;

    clip = clipNow;
    target = targetNow;
}

// Shapes that are parts of one are put together before they are painted.
void Brush::add(const Shapes& shapes, std::size_t index) {
    const Shape& shape = shapes.all[index];
    const auto misses = [&](const Bounds& b) {
        return b.right + toTile.x <= 0 || b.left + toTile.x >= tileWidth ||
               b.bottom + toTile.y <= 0 || b.top + toTile.y >= tileHeight;
    };
    if (shape.rings == 0 || misses(shape.box)) return;
    if (pending && pending->whole != shape.whole) finish();
    pending = &shape;
    const Joint* joint = nullptr;  // of the ring that was added last
    const auto addToCover = [&] {
        joint ? coverage.joinTo(cover, *joint, toTile) : coverage.moveTo(cover, Coverage::any);
    };
    for (std::size_t i = shape.ring; i < shape.ring + shape.rings; ++i) {
        const Ring& ring = shapes.rings[i];
        if (misses(ring.box)) continue;
        if (ring.goesOn || joint) {
            addToCover();
            joint = ring.goesOn ? &shapes.joints[ring.joint] : nullptr;
        }
        for (std::size_t k = ring.begin, run = ring.run; k + 1 < ring.end; k += runLength, ++run) {
            addRun(shapes.runs[run], &shapes.corners[k], std::min(runLength, ring.end - 1 - k));
        }
    }
    if (shape.kind == Mark::line) addToCover();
}

void Brush::addRun(const Bounds& box, const Point* corners, std::size_t edges) {
    if (box.left + toTile.x >= tileWidth || box.bottom + toTile.y <= 0 ||
        box.top + toTile.y >= tileHeight) {
        return;
    }
    Point from = corners[0] + toTile;
    if (box.right + toTile.x <= 0) {  // of edges left of the tile only the height counts
        coverage.addEdge({-1, from.y}, {-1, corners[edges].y + toTile.y});
        return;
    }
    for (std::size_t i = 1; i <= edges; ++i) {
        const Point to = corners[i] + toTile;
        coverage.addEdge(from, to);
        from = to;
    }
}

void Brush::finish() {
    if (!pending) return;
    const Shape& shape = *std::exchange(pending, nullptr);
    if (shape.kind == Mark::fill) coverage.moveTo(cover, Coverage::evenOdd);
    if (block) {
        block->add(shape.whole, cover);
        cover.clear();
        return;
    }
    const std::uint32_t colour = colourOf(shape, *drawing);
    for (int y = std::max(cover.top, clip.top); y < std::min(cover.bottom, clip.bottom); ++y) {
        const int first = std::max(int(cover.first[y]), clip.left),
                  last = std::min(int(cover.last[y]), clip.right);
        if (first < last) paintRun(shape, colour, y, first, last, cover.rows[y] + first);
    }
    cover.clear();
}

// `cover`: see paintOver().
void Brush::paintRun(const Shape& shape, std::uint32_t colour, int row, int first, int last,
                     const std::uint8_t* cover) {
    std::uint32_t* to = target->rows[row] + first;
    const int count = last - first;
    if (!shape.shade) {
        cover ? paintOver(to, colour, cover, count) : paintOver(to, colour, count);
        return;
    }
    std::uint32_t colours[tileWidth + atOnce];
    shape.shade->row(first + 0.5 - toTile.x, row + 0.5 - toTile.y, count, colours);
    const std::uint32_t alpha = alphaOf(*drawing);
    for (int i = 0; alpha < 255 && i < count; ++i) colours[i] = faded(colours[i], alpha);
    cover ? paintOver(to, colours, cover, count) : paintOver(to, colours, count);
}

// --- Side by side

void Brushes::paint(const std::vector<Step>& steps, const TileGrid& grid,
                    std::vector<TileList>& lists, const std::vector<int>& which, Pixels& pixels,
                    const Box& area, std::uint32_t background, Reduction reduced) {
    workers.run(int(which.size()), [&](int i, int worker) {
        const int tile = which[i];
        const TilePixels& painted = all[worker].paint(steps, lists[tile], grid, tile, background);
        const Box place = grid.box(tile), shown = place & area;
        for (int y = shown.top; y < shown.bottom; y += reduced.y) {
            const std::uint32_t* row = painted.rows[y - place.top] + (shown.left - place.left);
            std::uint32_t* to =
                pixels.row((y - area.top) / reduced.y) + (shown.left - area.left) / reduced.x;
            if (reduced.x == 1 && reduced.y == 1) {
                std::copy(row, row + shown.width(), to);
                continue;
            }
            int x = 0;
            if (reduced.x == 1) {
                const int power = std::countr_zero(unsigned(reduced.y));
                x = meanOfRows(to, row, tileWidth, power, shown.width());
            }
            for (to += x; x < shown.width(); x += reduced.x) *to++ = meanOf(row + x, reduced);
        }
    });
}

}  // namespace stage
