#include "stage/paint/shapes.h"

#include <algorithm>

namespace stage {

namespace {

constexpr double tolerance = 0.05;     // px of the screen that an outline may be off
constexpr double thinnest = 0.5;       // half the width of the thinnest line, px of the screen
constexpr double widest = 1e5;         // half the width of the widest
constexpr double usualSize = 1 << 14;  // px of the screen
constexpr double nearest = 1e-6;  // of the eye's distance: what lies closer to the eye is cut off
constexpr double overlap = 2;     // px of the screen that the parts of a line share where they meet
constexpr std::size_t mostOverlap = 48;  // verbs
constexpr double beyond = 256;           // px around the screen that are kept of what is larger

// A pen's tip is a circle of radius 1, which `fromPen` makes the ellipse that it is on the screen.
struct Pen {
    Matrix toPen, fromPen;
    double widest, narrowest;  // px of the screen that a radius is
};

Pen penOf(const Matrix& m, const LineStyle& style) {
    const double half = std::min(std::max(0.0, style.width / 2), widest);
    double turn = 0, along = std::max(half, thinnest), across = along;
    if (style.scales) {
        // The axes of the ellipse that the item makes of a circle.
        const double xx = m.a * m.a + m.c * m.c, xy = m.a * m.b + m.c * m.d,
                     yy = m.b * m.b + m.d * m.d;
        const double mean = (xx + yy) / 2, apart = std::hypot((xx - yy) / 2, xy);
        turn = std::atan2(2 * xy, xx - yy) / 2;
        along = std::max(half * std::sqrt(mean + apart), thinnest);
        across = std::max(half * std::sqrt(std::max(mean - apart, 0.0)), thinnest);
    }
    const double c = std::cos(turn), s = std::sin(turn);
    return {Matrix{c / along, -s / across, s / along, c / across, 0, 0} * m,
            {c * along, s * along, -s * across, c * across, 0, 0},
            std::max(along, across),
            std::min(along, across)};
}

// As much as it takes of what was drawn before a part of a line, in the part that it comes out of.
Stretch endOfPartBefore(const Content& content, const Mark& mark, const Matrix& toPen,
                        double length) {
    Stretch end{&content.path, mark.verb, 0, mark.point};
    const Point* points = content.path.points.data();
    for (double sum = 0; sum < length && end.verbs < mostOverlap;) {
        const Path::Verb verb = content.path.verbs[end.verb - 1];
        if (verb == Path::move) break;
        const Point to = through(toPen, points[end.point - 1]);
        --end.verb, ++end.verbs, end.point -= pointsOf(verb);
        sum += distance(to, through(toPen, points[end.point - 1]));
    }
    return end;
}

// Cuts off what lies on the wrong side of a line.
template <typename Side>
void cut(std::vector<Point>& ring, std::vector<Point>& room, const Side& inside) {
    room.clear();
    for (std::size_t i = 0; i < ring.size(); ++i) {
        const Point a = ring[i], b = ring[i + 1 < ring.size() ? i + 1 : 0];
        const double da = inside(a), db = inside(b);
        if (da >= 0) room.push_back(a);
        if ((da >= 0) != (db >= 0)) room.push_back(a + (b - a) * (da / (da - db)));
    }
    ring.swap(room);
}

}  // namespace

View::View(const Transform& all, const Bounds& drawing, const Rect& screen)
    : toScreen(all), screen(screen) {
    auto& m = toScreen.m;
    if (m[6] == 0 && m[7] == 0 && m[8] > 0) {  // without perspective, only nearer or further away
        for (double& v : m) v /= m[8];
        m[8] = 1;
    }
    const Rect size = toScreen.mapBounds(drawing.rect());
    plain = toScreen.isFlat() && std::max(size.width, size.height) < usualSize;
    if (plain) offset = {m[2], m[5]}, m[2] = m[5] = 0;
    hash = mixed(0, toScreen);
    if (!plain)
        hash = mixed(mixed(hash, Point{screen.x, screen.y}), Point{screen.width, screen.height});
}

void Shapes::follow(const Content& content) {
    if (content.marks.size() == all.size() && content.path.verbs.size() == verbs) return;
    all.erase(all.begin() + std::ptrdiff_t(settled), all.end());
    rings.resize(all.empty() ? 0 : all.back().ring + all.back().rings);
    corners.resize(rings.empty() ? 0 : rings.back().end);
    while (all.size() < content.marks.size()) add(content, all.size());
    settled = content.settled;
    verbs = content.path.verbs.size();
}

void Shapes::add(const Content& content, std::size_t index) {
    const Mark& mark = content.marks[index];
    const bool goesOn = index + 1 < content.marks.size() && content.marks[index + 1].goesOn;
    Shape shape{.kind = mark.kind,
                .whole = mark.whole,
                .ring = rings.size(),
                .hash = mixed(mark.hash, std::uint64_t(goesOn))};
    shape.colour = pixel(change.of(mark.style.colour), mark.style.alpha);
    if (mark.paint) shape.shade = std::make_shared<const Shade>(*mark.paint, view.toScreen, change);
    if (mark.paint || shape.colour) {
        if (mark.kind == Mark::fill)
            outlineFill(content, mark);
        else
            outlineLine(content, mark, !goesOn);
    }
    shape.rings = rings.size() - shape.ring;
    for (std::size_t i = shape.ring; i < rings.size(); ++i) shape.box.add(rings[i].box);
    all.push_back(std::move(shape));
}

void Shapes::outlineFill(const Content& content, const Mark& mark) {
    lines.clear();
    if (view.plain) {
        const auto& m = view.toScreen.m;
        flatten(content.stretch(mark), Matrix{m[0], m[3], m[1], m[4], 0, 0}, tolerance, lines);
        takeRings(lines, nullptr, nullptr);
    } else {
        flatten(content.stretch(mark), view.toScreen, tolerance, view.screen, lines);
        takeRings(lines, nullptr, &view.toScreen);
    }
}

void Shapes::outlineLine(const Content& content, const Mark& mark, bool endsOpen) {
    const Stretch stretch = content.stretch(mark);
    lines.clear(), widened.clear();
    const auto widen = [&](std::size_t from, double widest, double narrowest) {
        Widener widener(mark.style.cap, mark.style.join, tolerance / widest, overlap / narrowest,
                        widened);
        for (std::size_t i = 0; i < lines.count(); ++i) {
            widener.widen(lines.line(i), lines.size(i), i == 0 ? from : 0,
                          i + 1 < lines.count() || endsOpen);
        }
    };
    if (view.plain) {
        const auto& m = view.toScreen.m;
        const Pen pen = penOf({m[0], m[3], m[1], m[4], 0, 0}, mark.style);
        if (mark.goesOn)
            flatten(endOfPartBefore(content, mark, pen.toPen, overlap / pen.narrowest), pen.toPen,
                    tolerance / pen.widest, lines);
        lines.ends.clear();  // it goes on in the same line
        const std::size_t from = lines.points.size();
        flatten(stretch, pen.toPen, tolerance / pen.widest, lines);
        widen(from, pen.widest, pen.narrowest);
        for (Point& p : widened.rings.points) p = through(pen.fromPen, p);
        takeRings(widened.rings, &widened.goesOn, nullptr);
    } else {
        const Rect box = mark.box.rect();
        const double scale = view.toScreen.scaleAt({box.x + box.width / 2, box.y + box.height / 2});
        double half = std::min(std::max(0.0, mark.style.width / 2), widest);
        if (std::isfinite(scale) && scale > 0) {
            if (!mark.style.scales) half /= scale;
            half = std::max(half, thinnest / scale);
        }
        if (half == 0) return;
        flatten(stretch, view.toScreen, tolerance, view.screen, lines);
        for (Point& p : lines.points) p = p * (1 / half);
        const double onScreen = half * std::max(scale, 1e-3);
        widen(0, onScreen, onScreen);
        const Transform fromPen = view.toScreen * Transform::scaling(half, half);
        takeRings(widened.rings, &widened.goesOn, &fromPen);
    }
}

// `toScreen`: takes them to the screen, where what can't be seen is cut off.
void Shapes::takeRings(const Polylines& from, const std::vector<bool>* goesOn,
                       const Transform* toScreen) {
    std::vector<Point> ring, room;
    for (std::size_t i = 0; i < from.count(); ++i) {
        const Point* points = from.line(i);
        const std::size_t begin = corners.size();
        if (toScreen) {
            const auto& t = *toScreen;
            ring.assign(points, points + from.size(i));
            if (!t.isFlat())
                cut(ring, room,
                    [&](Point p) { return t.m[6] * p.x + t.m[7] * p.y + t.m[8] - nearest; });
            for (Point& p : ring) p = t.map(p);
            const Rect& s = view.screen;
            cut(ring, room, [&](Point p) { return p.x - s.x + beyond; });
            cut(ring, room, [&](Point p) { return s.right() + beyond - p.x; });
            cut(ring, room, [&](Point p) { return p.y - s.y + beyond; });
            cut(ring, room, [&](Point p) { return s.bottom() + beyond - p.y; });
            if (!std::all_of(ring.begin(), ring.end(), isFinite)) continue;
            corners.insert(corners.end(), ring.begin(), ring.end());
        } else {
            corners.insert(corners.end(), points, points + from.size(i));
        }
        if (corners.size() == begin) continue;
        Ring added{.begin = begin, .end = corners.size(), .goesOn = goesOn && (*goesOn)[i]};
        for (std::size_t k = begin; k < corners.size(); ++k) added.box.add(corners[k]);
        rings.push_back(added);
    }
}

}  // namespace stage
