#include "stage/paint/outlines.h"

#include <algorithm>
#include <bit>

#include "stage/paint/stroke.h"

namespace stage {

namespace {

constexpr double tolerance = 0.08;  // px of the screen that an outline may be off
constexpr double thinnest = 1;      // px of the screen that every line is wide, at least
constexpr double farthest = 1e12;   // px: what lies beyond is not drawn
constexpr double nearest = 1e-6;    // of the eye's distance: what lies closer to the eye is cut off
constexpr int keptFor = 3;          // pictures

// Through a plane with perspective; what lies behind the viewer is cut off.
std::vector<Point> seen(const std::vector<Point>& area, const Transform& t) {
    const auto depth = [&](Point p) { return t.m[6] * p.x + t.m[7] * p.y + t.m[8]; };
    std::vector<Point> shown;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const Point a = area[i], b = area[(i + 1) % area.size()];
        const double da = depth(a) - nearest, db = depth(b) - nearest;
        if (da > 0) shown.push_back(t.map(a));
        if ((da > 0) != (db > 0)) shown.push_back(t.map(a + (b - a) * (da / (da - db) * (1 - 1e-12))));
    }
    return shown;
}

}  // namespace

std::uint64_t mixed(std::uint64_t hash, std::uint64_t value) {
    hash = (hash ^ value) * 0x9E3779B97F4A7C15u;
    return hash ^ hash >> 32;
}
std::uint64_t mixed(std::uint64_t hash, double value) { return mixed(hash, std::bit_cast<std::uint64_t>(value)); }
std::uint64_t mixed(std::uint64_t hash, const Transform& t) {
    for (const double v : t.m) hash = mixed(hash, v);
    return hash;
}

std::size_t Outlines::Hash::operator()(const Key& key) const {
    std::uint64_t hash = mixed(key.piece, key.width);
    for (const double v : key.place) hash = mixed(hash, v);
    return hash;
}

Placed Outlines::of(const Element& element, const Piece& piece, const Transform& toScreen) {
    // A flat item that only moved keeps its outline.
    Transform place = toScreen;
    Point offset;
    if (toScreen.isFlat()) offset = {place.m[2], place.m[5]}, place.m[2] = place.m[5] = 0;

    const Rect& own = piece.bounds();
    const Point middle{own.x + own.width / 2, own.y + own.height / 2};
    const double scale = toScreen.scaleAt(middle);
    double width = 0;
    if (element.kind == Element::line) {
        const LineStyle& style = element.lineStyle;
        const double across = scale > 0 ? scale : 1;
        width = std::max(style.scales ? style.width : style.width / across, thinnest / across);
    }

    Key key{piece.id, width, {}};
    std::copy(place.m, place.m + 9, key.place);
    auto& kept = all[key];
    if (!kept) {
        kept = std::make_shared<Outline>();
        kept->bounds = {0, 0, -1, -1};
        // Where the item is stretched unevenly, its longer side decides.
        const double longer = toScreen.isFlat() ? std::max(std::hypot(place.m[0], place.m[3]), std::hypot(place.m[1], place.m[4]))
                                                : scale * 2;
        if (longer > 0 && std::isfinite(longer) && own.width >= 0) {
            std::vector<Polyline> areas = flatten(piece.path, tolerance / longer);
            if (element.kind == Element::line) {
                const Stroke stroke{width / 2, element.lineStyle.cap, element.lineStyle.join, tolerance / longer};
                std::vector<Polyline> outline;
                for (std::size_t i = 0; i < areas.size(); ++i) {
                    const Point* before = i == 0 && piece.before ? &*piece.before : nullptr;
                    addStroke(outline, areas[i], stroke, before, !(piece.goesOn && i + 1 == areas.size()));
                }
                areas = std::move(outline);
            }
            Bounds bounds;
            bool tooFar = false;
            for (Polyline& area : areas) {
                if (!toScreen.isFlat()) area.points = seen(area.points, place);
                else for (Point& p : area.points) p = place.map(p);
                for (const Point p : area.points) {
                    tooFar = tooFar || !isFinite(p) || std::max(std::abs(p.x), std::abs(p.y)) > farthest;
                    bounds.add(p);
                }
            }
            if (!tooFar && !bounds.empty()) {
                kept->areas = std::move(areas);
                kept->bounds = bounds.rect();
            }
        }
    }
    kept->usedAt = picture;
    return {kept, offset};
}

void Outlines::endPicture() {
    ++picture;
    if (picture % keptFor == 0) std::erase_if(all, [&](const auto& entry) { return entry.second->usedAt < picture - keptFor; });
}

}  // namespace stage
