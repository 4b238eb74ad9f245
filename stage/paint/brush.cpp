#include "stage/paint/brush.h"

#include <utility>

#include "stage/paint/blend.h"

namespace stage {

namespace {

constexpr Box wholeTile{0, 0, tileWidth, tileHeight};
// So many of one drawing in one tile are painted anew each time; the older ones are kept as pixels.
constexpr int fewShapes = 8;

void fillTile(TilePixels& tile, std::uint32_t colour) {
    std::fill(&tile.rows[0][0], &tile.rows[0][0] + tileWidth * tileHeight, colour);
}

}  // namespace

const TilePixels& Brush::paint(const std::vector<Step>& steps, const std::vector<int>& list,
                               const Grid& grid, int index, std::uint32_t background) {
    place = grid.box(index);
    clip = wholeTile;
    depth = 0;
    groups.clear();
    fillTile(push(), background);
    for (const int i : list) {
        const Step& step = steps[std::size_t(i)];
        switch (step.kind) {
            case Step::draw:
                draw(step, index);
                break;
            case Step::clip:
            case Step::group:
            case Step::mask:
                openGroup(step);
                break;
            case Step::masked: {  // the shape is complete; now what shows inside it
                const TilePixels& ground = *layers[depth - 2];
                push() = ground;
                break;
            }
            case Step::close:
                closeGroup(*groups.back().step);
                break;
        }
    }
    return *layers[0];
}

TilePixels& Brush::push() {
    if (depth == layers.size()) layers.push_back(std::make_unique<TilePixels>());
    target = layers[depth++].get();
    return *target;
}

// --- Groups

// A group is painted on a copy of what lies beneath, so that everything in it can blend with that.
// Only a group that is itself blended in another way begins empty.
void Brush::openGroup(const Step& step) {
    groups.push_back({&step, clip});
    if (step.kind == Step::clip) {
        clip = clip & Box{step.box.left - place.left, step.box.top - place.top,
                          step.box.right - place.left, step.box.bottom - place.top};
    } else if (step.kind == Step::group && step.blend == Blend::normal) {
        const TilePixels& ground = *target;
        push() = ground;
    } else {
        fillTile(push(), 0);
    }
}

void Brush::closeGroup(const Step& step) {
    clip = groups.back().clip;
    groups.pop_back();
    if (step.kind == Step::clip) return;
    const TilePixels& painted = *layers[--depth];
    const TilePixels* shape = step.kind == Step::mask ? layers[--depth].get() : nullptr;
    target = layers[depth - 1].get();
    const auto alpha = std::uint32_t(step.alpha * 255 + 0.5);
    for (int y = clip.top; y < clip.bottom; ++y) {
        std::uint32_t* to = target->rows[y];
        const std::uint32_t* from = painted.rows[y];
        if (step.blend != Blend::normal) {
            std::uint32_t row[tileWidth];
            for (int x = 0; x < tileWidth; ++x) row[x] = faded(from[x], alpha);
            blendOver(to + clip.left, row + clip.left, clip.width(), step.blend);
            continue;
        }
        for (int x = clip.left; x < clip.right; ++x) {
            if (to[x] != from[x])
                to[x] = between(to[x], from[x], shape ? shape->rows[y][x] >> 24 : alpha);
        }
    }
}

// --- Drawings

void Brush::draw(const Step& step, int index) {
    toTile = step.offset - Point{double(place.left), double(place.top)};
    fade = std::uint32_t(step.alpha * 255 + 0.5);
    std::size_t first = 0;
    if (step.spread) {
        drawSpread(step, step.spread->tiles[std::size_t(index)]);
        first = step.spread->shapes;
    }
    for (; first < step.shapes->all.size(); ++first) add(*step.shapes, first);
    finish();
}

void Brush::drawSpread(const Step& step, Spread::Tile& tile) {
    if (tile.seen && tile.count - (tile.old ? tile.old->count : 0) > fewShapes) keep(step, tile);
    tile.seen = true;
    int next = tile.first;
    if (const Spread::Old* old = tile.old.get()) {
        for (int y = clip.top; y < clip.bottom; ++y) {
            paintOver(target->rows[y] + clip.left, old->pixels.rows[y] + clip.left, clip.width());
        }
        if (old->lineShape >= 0) {
            cover = old->line;
            pending = &step.shapes->all[std::size_t(old->lineShape)];
        }
        next = step.spread->links[std::size_t(old->link)].next;
    }
    for (; next >= 0; next = step.spread->links[std::size_t(next)].next) {
        add(*step.shapes, std::size_t(step.spread->links[std::size_t(next)].shape));
    }
}

// Paints what a tile shows of a drawing onto pixels that are kept, up to the last fill, which may
// still grow.
void Brush::keep(const Step& step, Spread::Tile& tile) {
    const std::vector<Spread::Link>& links = step.spread->links;
    const std::vector<Shape>& shapes = step.shapes->all;
    const Shape& last = shapes[std::size_t(links[std::size_t(tile.last)].shape)];
    const Box clipNow = std::exchange(clip, wholeTile);
    TilePixels* const targetNow = target;

    if (!tile.old) tile.old = std::make_unique<Spread::Old>();
    Spread::Old& old = *tile.old;
    target = &old.pixels;
    if (old.lineShape >= 0) {
        cover = old.line;
        pending = &shapes[std::size_t(old.lineShape)];
    }
    for (int next = old.link < 0 ? tile.first : links[std::size_t(old.link)].next; next >= 0;
         next = links[std::size_t(next)].next) {
        const auto shape = std::size_t(links[std::size_t(next)].shape);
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
    Coverage::Rule rule = Coverage::any;
    for (std::size_t i = shape.ring; i < shape.ring + shape.rings; ++i) {
        const Ring& ring = shapes.rings[i];
        if (misses(ring.box)) continue;
        if (ring.goesOn || rule == Coverage::goingOn) {
            coverage.moveTo(cover, rule);
            rule = ring.goesOn ? Coverage::goingOn : Coverage::any;
        }
        for (std::size_t k = ring.begin, run = ring.run; k + 1 < ring.end; k += runLength, ++run) {
            addRun(shapes.runs[run], &shapes.corners[k], std::min(runLength, ring.end - 1 - k));
        }
    }
    if (shape.kind == Mark::line) coverage.moveTo(cover, rule);
}

void Brush::addRun(const Bounds& box, const Point* corners, std::size_t edges) {
    if (box.left + toTile.x >= tileWidth || box.bottom + toTile.y <= 0 ||
        box.top + toTile.y >= tileHeight) {
        return;
    }
    Point from = corners[0] + toTile;
    if (box.right + toTile.x <= 0) {  // left of the tile only their height counts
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
    const std::uint32_t colour = faded(shape.colour, fade);
    std::uint32_t colours[tileWidth];
    for (int y = std::max(cover.top, clip.top); y < std::min(cover.bottom, clip.bottom); ++y) {
        const int first = std::max(int(cover.first[y]), clip.left),
                  last = std::min(int(cover.last[y]), clip.right);
        if (first >= last) continue;
        std::uint32_t* to = target->rows[y] + first;
        const std::uint8_t* part = cover.rows[y] + first;
        if (!shape.shade) {
            paintOver(to, colour, part, last - first);
            continue;
        }
        shape.shade->row(first + 0.5 - toTile.x, y + 0.5 - toTile.y, last - first, colours);
        for (int i = 0; fade < 255 && i < last - first; ++i) colours[i] = faded(colours[i], fade);
        paintOver(to, colours, part, last - first);
    }
    cover.clear();
}

// --- Side by side

void Brushes::paint(const std::vector<Step>& steps, const Grid& grid,
                    const std::vector<TileList>& lists, const std::vector<int>& which,
                    Pixels& pixels, const Box& area, std::uint32_t background) {
    workers.run(int(which.size()), [&](int i, int worker) {
        const int tile = which[std::size_t(i)];
        const TilePixels& painted = all[std::size_t(worker)].paint(
            steps, lists[std::size_t(tile)].steps, grid, tile, background);
        const Box place = grid.box(tile), shown = place & area;
        for (int y = shown.top; y < shown.bottom; ++y) {
            const std::uint32_t* row = painted.rows[y - place.top] + (shown.left - place.left);
            std::copy(row, row + shown.width(),
                      pixels.row(y - area.top) + (shown.left - area.left));
        }
    });
}

}  // namespace stage
