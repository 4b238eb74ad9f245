#include "stage/paint/planner.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "stage/paint/filters.h"

namespace stage {

namespace {

constexpr std::size_t fewShapes = 32;  // drawings with no more are looked through in every tile
constexpr int keptFor = 2;             // pictures, after which what isn't shown is forgotten
static_assert(fewShapes <= Stencil::mostShapes);

// Poses come again: after some pictures those of a crowd, after a hundred those of an engine.
constexpr int stencilsKeptFor = 128;            // pictures
constexpr int oldStencilsEvery = 16;            // pictures; a search looks at thousands of stencils
constexpr std::size_t mostStencils = 16 << 20;  // bytes; beyond them no new ones are made
constexpr double farthestStencil = 4096;        // px from the screen's corner
constexpr int mostScreens = 2;                  // screens: a wider or higher drawing is a ground

constexpr int mostTurned = 2048;  // px to each side that a turned item's blurred picture reaches

Box grown(const Box& b, Reach by) {
    return {b.left - by.across, b.top - by.down, b.right + by.across, b.bottom + by.down};
}

// The smallest box around `b` with its edges on whole steps from (0, 0).
Box onSteps(const Box& b, Reduction step) {
    const auto down = [](int v, int step) { return v & -step; };  // steps are powers of two
    return {down(b.left, step.x), down(b.top, step.y), down(b.right + step.x - 1, step.x),
            down(b.bottom + step.y - 1, step.y)};
}

Step groupStep(const Command& command) {
    const std::uint64_t hash = mixed(mixed(0, command.alpha), std::uint64_t(command.blend));
    return {.kind = Step::group, .hash = hash, .alpha = command.alpha, .blend = command.blend};
}

// The key of what is prepared for a drawing: its marks, so that all that look like it share that;
// the change of its colours counts only for gradients and pictures. Where there are many marks, it
// is the drawing's number and that change.
std::uint64_t lookOf(const Content& content, const ColourChange& change) {
    constexpr std::size_t fewVerbs = 256;
    if (content.marks.size() > fewShapes || content.path.verbs.size() > fewVerbs) {
        return mixed(mixed(0, change), content.id);
    }
    std::uint64_t hash = 0;
    bool shaded = false;
    for (const Mark& mark : content.marks) {
        hash = mixed(hash, mark.hash);
        shaded = shaded || mark.paint;
    }
    return shaded ? mixed(hash, change) : hash;
}

// Where a stencil's blocks begin, across or down. If one can hold all, it begins with the drawing.
// Otherwise, or if they must (`onTiles`), they lie on the screen's tiles while the drawing is `at`
// this place.
int firstBlock(int begin, int end, int at, int size, bool onTiles) {
    return !onTiles && end - begin <= size ? begin : begin - ((begin + at) & (size - 1));
}

double within(double v, double size) { return v - size * std::floor(v / size); }

bool hasPicture(const Content& content) {
    return std::any_of(content.marks.begin(), content.marks.end(),
                       [](const Mark& mark) { return mark.paint && mark.paint->pixels; });
}

}  // namespace

const std::vector<Step>& Planner::plan(const Picture::Data& wanted, const TileGrid& grid) {
    ++number;
    if (number % oldStencilsEvery == 0) forgetOld(stencils, stencilsKeptFor);
    forgetOld(spreads, keptFor);
    forgetOld(shapes, keptFor);
    forgetOld(ramps, keptFor);
    forgetOld(pictures, keptFor);
    picture = &wanted;
    next = 0;
    steps.clear();
    Target screen{grid, {}, std::move(steps)};  // their room is kept from picture to picture
    addGroup(screen);
    steps = std::move(screen.steps);
    return steps;
}

template <typename Kept, typename Make>
const std::shared_ptr<Kept>& Planner::cached(Cache<Kept>& cache, std::uint64_t key,
                                             const Make& make) {
    auto& entry = cache.all[key];
    if (!entry.kept) entry.kept = make();
    entry.usedAt = number;
    return entry.kept;
}

template <typename Kept>
void Planner::forgetOld(Cache<Kept>& cache, int keptFor) {
    std::erase_if(cache.all, [&](const auto& e) {
        return e.second.usedAt + keptFor < number && e.second.kept.use_count() <= 1;
    });
}

// What a drawing covers is kept from the second time on that it is shown: much never comes again.
Stencil* Planner::stencilOf(const std::shared_ptr<Shapes>& of, std::uint64_t look, Point offset,
                            const TileGrid& grid) {
    if (std::abs(offset.x) > farthestStencil || std::abs(offset.y) > farthestStencil)
        return nullptr;
    const Point whole{std::floor(offset.x), std::floor(offset.y)}, inPixel = offset - whole;
    Bounds all;
    for (const Shape& shape : of->all) all.add(shape.box);
    Box box = pixelsOf(all, inPixel);

    // Grounds go on far beyond the screen and stand still: of them only what is seen is kept.
    const bool isGround = box.width() > mostScreens * grid.area.width() ||
                          box.height() > mostScreens * grid.area.height();
    // Where a line runs over itself, the pixels around count too, but only those of the same tile:
    // such a line is always cut along the tiles, and kept for its place within one.
    const bool onTiles = isGround || !of->joints.empty();
    const Point inTile{within(offset.x, tileWidth), within(offset.y, tileHeight)};
    std::uint64_t key = mixed(look, isGround ? offset : onTiles ? inTile : inPixel);
    if (isGround) key = mixed(key, rectOf(grid.area));

    auto& entry = stencils.all[key];
    const bool again = std::exchange(entry.usedAt, number) > 0;
    if (!entry.kept && again && stencilBytes < mostStencils) {
        const int x = int(whole.x), y = int(whole.y);
        if (isGround) box = box & grid.area.moved(-x, -y);
        if (box.empty()) return nullptr;
        box.left = firstBlock(box.left, box.right, x, tileWidth, onTiles);
        box.top = firstBlock(box.top, box.bottom, y, tileHeight, onTiles);
        entry.kept = std::make_shared<Stencil>(of, box, stencilBytes);
    }
    return entry.kept.get();
}

void Planner::addGroup(Target& target) {
    std::vector<Step>& steps = target.steps;
    while (next < picture->commands.size()) {
        const Command& command = picture->commands[next++];
        const std::size_t opening = steps.size();
        const Box seen = target.seen;
        switch (command.kind) {
            case Command::draw:
                addDrawing(target, *command.content, target.fromScreen * command.toScreen,
                           command.change);
                continue;
            case Command::masked:
                steps.push_back({.kind = Step::masked});
                continue;
            case Command::close:
                return;
            case Command::group:
                if (!command.filters.empty()) {
                    addFiltered(target, command);
                    continue;
                }
                steps.push_back(groupStep(command));
                break;
            case Command::mask:
                steps.push_back({.kind = Step::mask});
                break;
            case Command::clip:
                addClip(target, command);
                break;
        }
        addGroup(target);
        target.seen = seen;
        const Step& group = steps[opening];
        Step& last = steps.back();
        if (group.kind == Step::group && group.blend == Blend::normal &&
            steps.size() == opening + 2 && last.kind == Step::draw &&
            last.shapes->all.size() == 1) {
            // A group of one shape needs no pixels of its own: the shape itself fades.
            last.alpha = group.alpha;
            last.hash = mixed(last.hash, group.alpha);
            steps.erase(steps.end() - 2);
        } else {
            steps.push_back({.kind = Step::close});
        }
    }
}

void Planner::addDrawing(Target& target, const Content& content, const Transform& toTarget,
                         const ColourChange& change) {
    const double area = toTarget.determinant();
    if (area == 0 || !std::isfinite(area)) return;  // seen from its edge, or nowhere
    const View view(toTarget, content, rectOf(target.grid.area), picture->sharpness);
    const std::uint64_t look = mixed(view.hash, lookOf(content, change));
    const std::shared_ptr<Shapes>& prepared =
        cached(shapes, look, [&] { return std::make_shared<Shapes>(view, change); });
    prepared->follow(content, [&](const std::vector<Stop>& stops) {
        std::uint64_t key = mixed(0, change);
        for (const Stop& stop : stops)
            key = mixed(mixed(mixed(key, stop.at), std::uint64_t(stop.colour)), stop.alpha);
        return cached(ramps, key,
                      [&] { return std::make_shared<Ramp>(rampThrough(stops, change)); });
    });

    Step step{.kind = Step::draw, .hash = mixed(mixed(view.hash, change), view.offset)};
    step.shapes = prepared.get();
    step.offset = view.offset;
    step.change = change;
    if (prepared->all.size() > fewShapes) {
        const std::uint64_t place = mixed(mixed(look, view.offset), rectOf(target.grid.area));
        const std::shared_ptr<Spread>& spread = cached(
            spreads, place, [&] { return std::make_shared<Spread>(target.grid, view.offset); });
        spread->follow(*prepared);
        step.spread = spread.get();
    } else if (view.plain && !hasPicture(content)) {
        step.stencil = stencilOf(prepared, mixed(look, std::uint64_t(content.path.verbs.size())),
                                 view.offset, target.grid);
    }
    target.steps.push_back(step);
}

void Planner::addClip(Target& target, const Command& command) {
    const Transform toTarget = target.fromScreen * command.toScreen;
    const auto& m = toTarget.m;
    const bool upright = (m[1] == 0 && m[3] == 0) || (m[0] == 0 && m[4] == 0);
    if (toTarget.isFlat() && upright) {
        const Rect r = toTarget.mapBounds(command.rect);
        const Box box = pixelsOf(
            {std::round(r.x), std::round(r.y), std::round(r.right()), std::round(r.bottom())}, {});
        target.steps.push_back({.kind = Step::clip, .hash = mixed(0, rectOf(box)), .box = box});
        const Box seen = target.seen & box;
        target.seen = seen.empty() ? Box{} : seen;
        return;
    }
    const Rect& r = command.rect;
    target.steps.push_back({.kind = Step::mask});
    addDrawing(target, *Drawing().fill(0).rect(r.x, r.y, r.width, r.height).data().content,
               toTarget, {});
    target.steps.push_back({.kind = Step::masked});
}

// What is filtered is painted on a picture of its own. That lies on the screen's pixels, and moves
// with the item by whole ones, so that it stays as it is while the item does so; or it lies along
// the item's own axes, where the item is turned and the filters do more along one of them.
void Planner::addFiltered(Target& target, const Command& command) {
    const Transform toTarget = target.fromScreen * command.toScreen;
    const auto& m = toTarget.m;
    Point scale{std::hypot(m[0], m[3]), std::hypot(m[1], m[4])};
    if (!toTarget.isFlat()) scale.x = scale.y = toTarget.scaleAt({0, 0});
    Reach margin;
    bool even = true;
    for (const Filter& f : command.filters) {
        const Reach more = reach(f, scale);
        margin = {margin.across + more.across, margin.down + more.down};
        even = even && std::abs(f.blurX * scale.x - f.blurY * scale.y) < 0.1;
    }

    Transform fromPicture;
    TileGrid room{};
    if (even || (toTarget.isFlat() && m[1] == 0 && m[3] == 0)) {
        const Point corner{std::floor(m[2]), std::floor(m[5])};
        fromPicture = Transform::translation(corner.x, corner.y);
        const Box shift = pixelsOf({-corner.x, -corner.y, -corner.x, -corner.y}, {});
        room = {onSteps(grown(target.seen, margin).moved(shift.left, shift.top),
                        {tileWidth, tileHeight})};
    } else {
        fromPicture = toTarget * Transform::scaling(scale.x, scale.y).inverse();
        room = {{-mostTurned, -mostTurned, mostTurned, mostTurned}};
    }
    Target inside{room, fromPicture.inverse() * target.fromScreen, {}};
    addGroup(inside);

    Bounds extent;
    std::uint64_t hash = mixed(mixed(0, command.filters), scale);
    for (const Step& step : inside.steps) {
        hash = mixed(mixed(hash, std::uint64_t(step.kind)), step.hash);
        if (step.kind != Step::draw) continue;
        for (const Shape& shape : step.shapes->all) {
            if (shape.box.empty()) continue;
            extent.add(Point{shape.box.left, shape.box.top} + step.offset);
            extent.add(Point{shape.box.right, shape.box.bottom} + step.offset);
            hash = mixed(hash, shape.hash);
        }
    }
    const Box contents = pixelsOf(extent, {}) & room.area;
    if (contents.empty()) return;
    const Reduction reduced = reductionFor(command.filters, scale);
    const Box box = onSteps(grown(contents, margin) & room.area, reduced);
    hash = mixed(hash, rectOf(box));
    const Content& result = *cached(pictures, hash, [&] {
        return contentOf(filtered(inside, command, box, scale, reduced), rectOf(box), hash);
    });

    const bool plain = command.alpha >= 1 && command.blend == Blend::normal;
    if (!plain) target.steps.push_back(groupStep(command));
    addDrawing(target, result, fromPicture, {});
    if (!plain) target.steps.push_back({.kind = Step::close});
}

std::shared_ptr<const Pixels> Planner::filtered(const Target& inside, const Command& command,
                                                const Box& box, Point scale, Reduction reduced) {
    std::vector<TileList> tiles(std::size_t(inside.grid.count()));
    listSteps(inside.steps, inside.grid, tiles);
    std::vector<int> used;
    for (int i = 0; i < inside.grid.count(); ++i) {
        if (!tiles[i].steps.empty()) used.push_back(i);
    }
    auto pixels = std::make_shared<Pixels>(box.width() / reduced.x, box.height() / reduced.y);
    brushes.paint(inside.steps, inside.grid, tiles, used, *pixels, box, 0, reduced);
    for (const Filter& filter : command.filters) {
        apply(*pixels, filter, scale, reduced, brushes.workers);
    }
    return pixels;
}

}  // namespace stage
