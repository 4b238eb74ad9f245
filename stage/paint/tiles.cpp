#include "stage/paint/tiles.h"

namespace stage {

Box pixelsOf(const Bounds& b, Point offset) {
    static constexpr double farOff = 1 << 24;  // px: no screen is larger
    const auto edge = [](double v) { return int(std::clamp(v, -farOff, farOff)); };
    if (b.empty()) return {};
    return {edge(std::floor(b.left + offset.x)), edge(std::floor(b.top + offset.y)),
            edge(std::ceil(b.right + offset.x)), edge(std::ceil(b.bottom + offset.y))};
}

namespace {

// From the screen's pixels to a drawing that stands at an offset.
Bounds boundsOf(const Box& b, Point offset) {
    return {b.left - offset.x, b.top - offset.y, b.right - offset.x, b.bottom - offset.y};
}

}  // namespace

Spread::Spread(const TileGrid& grid, Point offset)
    : grid(grid), offset(offset), tiles(std::size_t(grid.count())) {
    // New pixels take long to write to: the tiles begin with them in turn.
    for (std::size_t i = 0; i < tiles.size(); ++i) tiles[i].wait = 1 + int(i % 4);
}

void Spread::follow(const Shapes& all) {
    for (; shapes < all.settled; ++shapes) {
        const Shape& shape = all.all[shapes];
        grid.each(pixelsOf(shape.box, offset), [&](int i) {
            Tile& tile = tiles[i];
            const int link = int(links.size());
            links.push_back({int(shapes), -1});
            (tile.last < 0 ? tile.first : links[tile.last].next) = link;
            tile.last = link;
            ++tile.count;
            tile.hash = mixed(tile.hash, shape.hash);
        });
    }
}

void TileList::clear(std::uint32_t background) {
    steps.clear();
    hash = mixed(0, std::uint64_t(background));
    same = 0;
}

void TileList::follow(TileList& before) {
    ground = std::move(before.ground);
    const std::size_t most = std::min(steps.size(), before.steps.size());
    for (std::size_t i = 0; i < most && steps[i].beneath == before.steps[i].beneath; ++i) {
        if (!steps[i].inGroup) same = int(i);
    }
}

void listSteps(const std::vector<Step>& steps, const TileGrid& grid, std::vector<TileList>& tiles) {
    struct Group {
        int step;
        Box clip;
        std::vector<int> tiles;
        bool masked = false;  // what comes now shows only where the mask does
    };
    std::vector<Group> groups;
    Box clip = grid.area;

    const auto hasPixels = [](const Step& group) { return group.kind != Step::clip; };
    const auto put = [&](TileList& tile, int number) {
        const Step& step = steps[number];
        tile.steps.push_back({number, tile.hash, tile.groups > 0});
        tile.hash = mixed(mixed(tile.hash, std::uint64_t(step.kind)), step.hash);
    };
    // Opens all groups in a tile. False: nothing shows there.
    const auto enter = [&](int index) {
        TileList& tile = tiles[index];
        while (tile.open < int(groups.size())) {
            Group& group = groups[tile.open];
            if (group.masked) return false;
            group.tiles.push_back(index);
            put(tile, group.step);
            ++tile.open;
            tile.groups += hasPixels(steps[group.step]);
        }
        return true;
    };
    // Whether something lies beneath this step that it could hide: it must paint on the tile's own
    // pixels, not on a group's.
    const auto hasBeneath = [&](const TileList& tile, int step) {
        const bool begun = !tile.steps.empty() && tile.steps.back().step == step;
        return tile.groups == 0 && tile.steps.size() > groups.size() + begun;
    };
    // What lies beneath is hidden, and not painted at all. The clips stay open.
    const auto dropBeneath = [&](TileList& tile) {
        tile.clear(0);
        for (const Group& group : groups) put(tile, group.step);
    };
    const auto show = [&](int index, int step, std::uint64_t hash) {
        TileList& tile = tiles[index];
        if (tile.steps.empty() || tile.steps.back().step != step) put(tile, step);
        tile.hash = mixed(tile.hash, hash);
    };

    for (int i = 0; i < int(steps.size()); ++i) {
        const Step& step = steps[i];
        switch (step.kind) {
            case Step::draw: {
                std::size_t first = 0;
                if (step.spread) {
                    grid.each(clip, [&](int index) {
                        const Spread::Tile& tile = step.spread->tiles[index];
                        if (tile.count > 0 && enter(index)) show(index, i, tile.hash);
                    });
                    first = step.spread->shapes;
                }
                for (; first < step.shapes->all.size(); ++first) {
                    const Shape& shape = step.shapes->all[first];
                    const Box pixels = pixelsOf(shape.box, step.offset) & clip;
                    const bool mayHide = pixels.width() >= tileWidth &&
                                         pixels.height() >= tileHeight && step.alpha >= 1 &&
                                         step.shapes->isOpaque(first);
                    grid.each(pixels, [&](int index) {
                        if (!enter(index)) return;
                        TileList& tile = tiles[index];
                        const Box seen = grid.box(index) & grid.area;
                        if (mayHide && hasBeneath(tile, i) && (seen & pixels) == seen &&
                            step.shapes->fills(first, boundsOf(seen, step.offset))) {
                            dropBeneath(tile);
                        }
                        show(index, i, shape.hash);
                    });
                }
                break;
            }
            case Step::group:
            case Step::mask:
            case Step::clip:
                groups.push_back({.step = i, .clip = clip});
                if (step.kind == Step::clip) clip = clip & step.box;
                break;
            case Step::masked:
                for (const int index : groups.back().tiles) put(tiles[index], i);
                groups.back().masked = true;
                break;
            case Step::close:
                for (const int index : groups.back().tiles) {
                    TileList& tile = tiles[index];
                    put(tile, i);
                    --tile.open;
                    tile.groups -= hasPixels(steps[groups.back().step]);
                }
                clip = groups.back().clip;
                groups.pop_back();
                break;
        }
    }
}

}  // namespace stage
