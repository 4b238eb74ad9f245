#include "stage/paint/shapes.h"

#include <algorithm>

namespace stage {

namespace {

constexpr double tolerance = 0.05;     // px of the screen that an outline may be off
constexpr double thinnest = 0.5;       // half the width of the thinnest line, px of the screen
constexpr double widest = 1e5;         // half the width of the widest
constexpr double usualSize = 1 << 14;  // px of the screen
constexpr double places = 32;          // across a pixel, and down, that a flat drawing can stand in
constexpr double nearest = 1e-6;  // of the eye's distance: what lies closer to the eye is cut off
constexpr double overlap = 2;     // px of the screen that the parts of a line share where they meet
constexpr std::size_t mostOverlap = 48;  // verbs
constexpr double beyond = 256;           // px around the screen that are kept of what is larger

// Of the mark that is being prepared.
thread_local Polylines lines;
thread_local StrokeRings widened;

// A pen's tip is a circle of radius 1, which `fromPen` makes what it is on the screen.
struct Pen {
    Matrix toPen;  // from the drawing's px
    Transform fromPen;
    double widest, narrowest;  // px of the screen that a radius is
};

// px of the drawing, or of the screen for a line that doesn't scale.
double halfWidth(const LineStyle& style, double sharpness) {
    const double half = std::min(std::max(0.0, style.width / 2), widest);
    return style.scales ? half : half * sharpness;
}

// On a flat item the tip is the ellipse that the item makes of a circle, but nowhere too thin.
Pen flatPen(const View& view, const LineStyle& style) {
    const Matrix m = view.toScreen.flat();
    const double half = halfWidth(style, view.sharpness);
    double turn = 0, along = std::max(half, thinnest), across = along;
    if (style.scales) {
        const double xx = m.a * m.a + m.c * m.c, xy = m.a * m.b + m.c * m.d;
        const double yy = m.b * m.b + m.d * m.d;
        const double mean = (xx + yy) / 2, apart = std::hypot((xx - yy) / 2, xy);
        turn = std::atan2(2 * xy, xx - yy) / 2;
        along = std::max(half * std::sqrt(mean + apart), thinnest);
        across = std::max(half * std::sqrt(std::max(mean - apart, 0.0)), thinnest);
    }
    const double c = std::cos(turn), s = std::sin(turn);
    return {Matrix{c / along, -s / across, s / along, c / across, 0, 0} * m,
            Transform::of({c * along, s * along, -s * across, c * across, 0, 0}), along, across};
}

// Elsewhere the tip is a circle of the drawing's own px; the middle of the line decides how large.
Pen ownPen(const View& view, const LineStyle& style, const Rect& line) {
    const double here = view.toScreen.scaleAt({line.x + line.width / 2, line.y + line.height / 2});
    const double scale = std::isfinite(here) && here > 1e-3 ? here : 1;
    const double width = halfWidth(style, view.sharpness);
    const double half = std::max(style.scales ? width : width / scale, thinnest / scale);
    return {{1 / half, 0, 0, 1 / half, 0, 0},
            view.toScreen * Transform::scaling(half, half),
            half * scale,
            half * scale};
}

// The end of the line up to `mark`: at least `length` radii of the pen, if there is as much.
Stretch endOfPartBefore(const Content& content, const Mark& mark, const Matrix& toPen,
                        double length) {
    Stretch end{&content.path, mark.verb, 0, mark.point};
    const Point* points = content.path.points.data();
    for (double sum = 0; sum < length && end.verbs < mostOverlap;) {
        const Path::Verb verb = content.path.verbs[end.verb - 1];
        if (verb == Path::move) break;
        const Point to = through(toPen, points[end.point - 1]);
        --end.verb;
        ++end.verbs;
        end.point -= pointsOf(verb);
        sum += distance(to, through(toPen, points[end.point - 1]));
    }
    return end;
}

// Whether a part of the edge lies within the box, not only on its rim.
bool crosses(Point a, Point b, const Bounds& box) {
    if (std::max(a.x, b.x) <= box.left || std::min(a.x, b.x) >= box.right ||
        std::max(a.y, b.y) <= box.top || std::min(a.y, b.y) >= box.bottom) {
        return false;
    }
    // Not if all corners of the box lie on one side of it.
    const Point way = b - a;
    const auto side = [&](double x, double y) { return way.x * (y - a.y) - way.y * (x - a.x); };
    const auto [least, most] =
        std::minmax({side(box.left, box.top), side(box.right, box.top), side(box.left, box.bottom),
                     side(box.right, box.bottom)});
    return least < 0 && most > 0;
}

// Cuts off what lies on the wrong side of a line.
template <typename Side>
void cut(std::vector<Point>& ring, const Side& inside) {
    std::vector<Point> kept;
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Point a = ring[i], b = ring[i + 1 < ring.size() ? i + 1 : 0];
        const double da = inside(a), db = inside(b);
        if (da >= 0) kept.push_back(a);
        if ((da >= 0) != (db >= 0)) kept.push_back(a + (b - a) * (da / (da - db)));
    }
    ring = std::move(kept);
}

void cutToScreen(std::vector<Point>& ring, const Transform& toScreen, const Rect& screen) {
    const auto& m = toScreen.m;
    cut(ring, [&](Point p) { return m[6] * p.x + m[7] * p.y + m[8] - nearest; });
    for (Point& p : ring) p = toScreen.map(p);
    cut(ring, [&](Point p) { return p.x - screen.x + beyond; });
    cut(ring, [&](Point p) { return screen.right() + beyond - p.x; });
    cut(ring, [&](Point p) { return p.y - screen.y + beyond; });
    cut(ring, [&](Point p) { return screen.bottom() + beyond - p.y; });
}

}  // namespace

View::View(const Transform& all, const Content& drawing, const Rect& screen, double sharpness)
    : toScreen(all), sharpness(sharpness), screen(screen) {
    auto& m = toScreen.m;
    if (m[6] == 0 && m[7] == 0 && m[8] > 0) {  // without perspective, only nearer or further away
        for (double& v : m) v /= m[8];
        m[8] = 1;
    }
    const double scale = std::max(std::abs(m[0]) + std::abs(m[1]), std::abs(m[3]) + std::abs(m[4]));
    plain = toScreen.isFlat() && drawing.largest * scale < usualSize;
    if (plain) {
        offset = {std::round(m[2] * places) / places, std::round(m[5] * places) / places};
        m[2] = m[5] = 0;
    }
    hash = mixed(mixed(0, toScreen), sharpness);
    if (!plain) hash = mixed(hash, screen);
}

void Shapes::follow(const Content& content, const RampOf& rampOf) {
    if (content.marks.size() == all.size() && content.path.verbs.size() == verbs) return;
    all.erase(all.begin() + std::ptrdiff_t(settled), all.end());
    rings.resize(all.empty() ? 0 : all.back().ring + all.back().rings);
    const auto runsOf = [](const Ring& r) {
        const std::size_t edges = r.end - r.begin - 1;
        return (edges + runLength - 1) / runLength;
    };
    runs.resize(rings.empty() ? 0 : rings.back().run + runsOf(rings.back()));
    corners.resize(rings.empty() ? 0 : rings.back().end);
    joints.resize(rings.empty() ? 0 : rings.back().joint + rings.back().goesOn);
    if (all.empty()) {
        all.reserve(content.marks.size());
        corners.reserve(content.path.points.size());
    }
    while (all.size() < content.marks.size()) add(content, all.size(), rampOf);
    settled = content.settled;
    verbs = content.path.verbs.size();
}

void Shapes::add(const Content& content, std::size_t index, const RampOf& rampOf) {
    const Mark& mark = content.marks[index];
    const bool goesOn = index + 1 < content.marks.size() && content.marks[index + 1].goesOn;
    Shape shape{.kind = mark.kind,
                .whole = mark.whole,
                .ring = rings.size(),
                .hash = mixed(mark.hash, std::uint64_t(goesOn)),
                .colour = mark.style.colour,
                .alpha = mark.style.alpha};
    if (mark.paint)
        shape.shade = std::make_shared<const Shade>(*mark.paint, view.toScreen, change, rampOf);
    if (mark.paint || pixel(shape.colour, shape.alpha)) {
        if (mark.kind == Mark::fill)
            outlineFill(content, mark);
        else
            outlineLine(content, mark, !goesOn);
    }
    shape.rings = rings.size() - shape.ring;
    for (std::size_t i = shape.ring; i < rings.size(); ++i) shape.box.add(rings[i].box);
    all.push_back(std::move(shape));
}

bool Shapes::isOpaque(std::size_t index) const {
    const Shape& shape = all[index];
    const bool goesOn = index + 1 < all.size() && all[index + 1].whole == shape.whole;
    if (shape.kind != Mark::fill || shape.whole != index || goesOn) return false;
    return shape.shade ? shape.shade->isOpaque() : pixel(shape.colour, shape.alpha) >> 24 == 255;
}

// The outline stays outside of the box, and the box inside of the outline: by the even-odd rule,
// what goes from its middle to the right meets an odd number of edges.
bool Shapes::fills(std::size_t index, const Bounds& box) const {
    const Shape& shape = all[index];
    const Point middle{(box.left + box.right) / 2, (box.top + box.bottom) / 2};
    bool inside = false;
    for (std::size_t i = shape.ring; i < shape.ring + shape.rings; ++i) {
        const Ring& ring = rings[i];
        for (std::size_t k = ring.begin, run = ring.run; k + 1 < ring.end; k += runLength, ++run) {
            const Bounds& r = runs[run];
            if (r.right <= box.left || r.bottom <= box.top || r.top >= box.bottom) continue;
            const std::size_t end = std::min(k + runLength, ring.end - 1);
            for (std::size_t c = k; c < end; ++c) {
                const Point a = corners[c], b = corners[c + 1];
                if (crosses(a, b, box)) return false;
                if ((a.y > middle.y) == (b.y > middle.y)) continue;
                const double x = a.x + (b.x - a.x) * (middle.y - a.y) / (b.y - a.y);
                inside = inside != (x > middle.x);
            }
        }
    }
    return inside;
}

void Shapes::outlineFill(const Content& content, const Mark& mark) {
    lines.clear();
    if (view.plain) {
        flatten(content.stretch(mark), view.toScreen.flat(), tolerance, lines);
        takeRings(lines, {}, nullptr);
    } else {
        flatten(content.stretch(mark), view.toScreen, tolerance, view.screen, lines);
        takeRings(lines, {}, &view.toScreen);
    }
}

void Shapes::outlineLine(const Content& content, const Mark& mark, bool endsOpen) {
    const Pen pen =
        view.plain ? flatPen(view, mark.style) : ownPen(view, mark.style, mark.box.rect());
    // The sides of a wide line show its turns more than its middle does.
    const double closer = tolerance / (1 + pen.widest / 2);
    // And they are seen where its middle runs beside the screen.
    const Rect around{view.screen.x - pen.widest, view.screen.y - pen.widest,
                      view.screen.width + 2 * pen.widest, view.screen.height + 2 * pen.widest};
    const auto take = [&](const Stretch& stretch) {
        if (view.plain) return flatten(stretch, pen.toPen, closer / pen.widest, lines);
        const std::size_t first = lines.points.size();
        flatten(stretch, view.toScreen, closer, around, lines);
        for (std::size_t i = first; i < lines.points.size(); ++i) {
            lines.points[i] = through(pen.toPen, lines.points[i]);
        }
    };
    lines.clear();
    widened.clear();
    if (mark.goesOn) take(endOfPartBefore(content, mark, pen.toPen, overlap / pen.narrowest));
    lines.ends.clear();  // it goes on in the same line
    const std::size_t from = lines.points.size();
    take(content.stretch(mark));

    Widener widener(mark.style.cap, mark.style.join, tolerance / pen.widest,
                    overlap / pen.narrowest, widened);
    for (std::size_t i = 0; i < lines.count(); ++i) {
        const bool isLast = i + 1 == lines.count();
        widener.widen(lines, i, i == 0 ? from : 0, !isLast || endsOpen);
    }
    for (std::optional<Joint>& joint : widened.joints) {
        if (!joint) continue;
        for (Point* p : {&joint->begin, &joint->endBefore, &joint->end}) *p = pen.fromPen.map(*p);
        joint->halfWidth = pen.widest;
    }
    if (view.plain) {
        const Matrix fromPen = pen.fromPen.flat();
        for (Point& p : widened.rings.points) p = through(fromPen, p);
        takeRings(widened.rings, widened.joints, nullptr);
    } else {
        takeRings(widened.rings, widened.joints, &pen.fromPen);
    }
}

// `toScreen`: takes them to the screen, where what can't be seen is cut off.
void Shapes::takeRings(const Polylines& from, const std::vector<std::optional<Joint>>& jointOf,
                       const Transform* toScreen) {
    std::vector<Point> seen;
    for (std::size_t i = 0; i < from.count(); ++i) {
        const Point *begin = from.line(i), *end = begin + from.size(i);
        if (toScreen) {
            seen.assign(begin, end);
            cutToScreen(seen, *toScreen, view.screen);
            begin = seen.data();
            end = begin + seen.size();
        }
        if (begin == end || !std::all_of(begin, end, isFinite)) continue;

        const bool goesOn = i < jointOf.size() && jointOf[i];
        Ring ring{corners.size(), 0, runs.size(), joints.size(), goesOn, {}};
        if (goesOn) joints.push_back(*jointOf[i]);
        corners.insert(corners.end(), begin, end);
        corners.push_back(*begin);
        ring.end = corners.size();
        for (std::size_t k = ring.begin; k + 1 < ring.end; k += runLength) {
            Bounds run;
            const std::size_t last = std::min(k + runLength, ring.end - 1);
            for (std::size_t c = k; c <= last; ++c) run.add(corners[c]);
            runs.push_back(run);
            ring.box.add(run);
        }
        rings.push_back(ring);
    }
}

}  // namespace stage
