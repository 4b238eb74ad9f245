#include "stage/drawing.h"

#include <algorithm>
#include <atomic>
#include <utility>

#include "stage/paint/content.h"
#include "stage/pixels.h"

namespace stage {

namespace {

// A fill or line that grows is divided into parts of so many verbs: the old parts stay prepared.
constexpr std::size_t longestPart = 32;
constexpr std::size_t keptForRedrawing = 1e5;  // points that a cleared drawing keeps the room for
constexpr double contactTolerance = 0.1;       // px that a finger's outline may be off

// Lines, gradients and pictures begin their hashes with numbers of their own, plain fills with 0.
std::uint64_t hashOf(const LineStyle& s) {
    const std::uint64_t ends = std::uint64_t(s.cap) << 16 | std::uint64_t(s.join) << 8 | s.scales;
    return mixed(mixed(mixed(mixed(1, s.width), std::uint64_t(s.colour)), s.alpha), ends);
}

std::uint64_t hashOf(const Gradient& g) {
    std::uint64_t hash = mixed(mixed(mixed(2, std::uint64_t(g.kind)), g.turn), g.focus);
    hash = mixed(hash, g.box);
    for (const Stop& stop : g.stops)
        hash = mixed(mixed(mixed(hash, stop.at), std::uint64_t(stop.colour)), stop.alpha);
    return hash;
}

std::uint64_t hashOf(const Pixels& pixels) {
    std::uint64_t hash = mixed(3, std::uint64_t(pixels.width()));
    for (int y = 0; y < pixels.height(); ++y) {
        const std::uint32_t* row = pixels.row(y);
        for (int x = 0; x < pixels.width(); ++x) hash = (hash ^ row[x]) * 0x9E3779B97F4A7C15u;
        hash ^= hash >> 32;
    }
    return hash;
}

}  // namespace

std::uint64_t Content::newId() {
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

void Content::clear() {
    path.verbs.clear();
    path.points.clear();
    marks.clear();
    *this = {.path = std::move(path), .marks = std::move(marks)};
}

// --- Growing

Content& Drawing::Data::own() {
    if (content.use_count() > 1) {
        content = std::make_shared<Content>(*content);
        content->id = Content::newId();
    }
    return *content;
}

int Drawing::Data::begin(const Mark& style, Point from) {
    Content& c = *content;
    Mark mark = style;
    mark.whole = c.marks.size();
    mark.verb = c.path.verbs.size();
    mark.point = c.path.points.size();
    if (!moved) mark.hash = mixed(mark.hash, from);
    c.marks.push_back(std::move(mark));
    return int(c.marks.size()) - 1;
}

// The mark that the next verb belongs to: the open one, or a new part once that is long enough.
int Drawing::Data::grow(int open, const Mark& style, Point from) {
    if (open < 0) return begin(style, from);
    const Mark& old = content->marks[open];
    // A fill's outline and a line with sharp corners aren't divided halfway, nor is a fill once
    // lines lie over it.
    const bool mayDivide =
        style.kind == Mark::line && style.style.join == Join::round && !undivided;
    const bool isLast = std::size_t(open) + 1 == content->marks.size();
    if (old.verbs < longestPart || !isLast || !(moved || mayDivide)) return open;
    const std::size_t first = old.whole;
    const std::uint64_t before = old.hash;
    const int part = begin(style, from);
    Mark& mark = content->marks[part];
    mark.whole = first;
    mark.goesOn = !moved;
    mark.hash = mixed(mark.hash, before);
    return part;
}

void Drawing::Data::draw(Path::Verb verb, std::initializer_list<Point> points) {
    const Point from = std::exchange(pen, *(points.end() - 1));
    // Lines from or to a place that isn't finite are not drawn.
    if ((!hasFill && !hasLine) || !isFinite(from) ||
        !std::all_of(points.begin(), points.end(), isFinite)) {
        moved = true;
        return;
    }
    Content& c = own();
    if (hasFill) {
        if (openFill < 0) openLine = -1;  // lines lie over the fill that they bound
        openFill = grow(openFill, fill, from);
    }
    if (hasLine) openLine = grow(openLine, line, from);

    if (moved) c.path.add(Path::move, {from});
    c.path.add(verb, points);
    Bounds box;
    addBounds(box, verb, from, points.begin());
    std::uint64_t hash = moved ? mixed(std::uint64_t(verb) + 8, from) : std::uint64_t(verb);
    for (const Point p : points) hash = mixed(hash, p);
    c.settled = c.marks.size();
    for (const int open : {hasFill ? openFill : -1, hasLine ? openLine : -1}) {
        if (open < 0) continue;
        Mark& mark = c.marks[open];
        mark.verbs += moved ? 2 : 1;
        mark.hash = mixed(mark.hash, hash);
        mark.box.add(box);
        c.add(mark.box);
        c.settled = std::min(c.settled, std::size_t(open));
    }
    moved = false;
}

Drawing::Drawing() = default;
Drawing::~Drawing() = default;
Drawing::Drawing(const Drawing& other) { *this = other; }

Drawing& Drawing::operator=(const Drawing& other) {
    if (this != &other) own = other.own ? std::make_unique<Data>(*other.own) : nullptr;
    return *this;
}

const Drawing::Data& Drawing::data() const {
    static const Data nothing;
    return own ? *own : nothing;
}

Drawing::Data& Drawing::change() {
    if (!own) own = std::make_unique<Data>();
    return *own;
}

void Drawing::clear() {
    if (!own) return;
    std::shared_ptr<Content> content = std::move(own->content);
    if (content.use_count() > 1 || content->path.points.capacity() > keptForRedrawing) {
        own.reset();
    } else {  // many drawings are drawn anew at every tick
        content->clear();
        *own = {.content = std::move(content)};
    }
}

bool Drawing::empty() const { return data().content->marks.empty(); }
Point Drawing::pen() const { return data().pen; }

// --- Styles

Drawing& Drawing::line(double width, Colour colour, double alpha) {
    return line(LineStyle{.width = width, .colour = colour, .alpha = alpha});
}

Drawing& Drawing::line(const LineStyle& style) {
    Data& d = change();
    const std::uint64_t hash = hashOf(style);
    // A style that is set anew at every tick doesn't end a line that looks the same either way.
    const bool goesOn = hash == d.line.hash && style.alpha >= 1 && style.cap == Cap::round &&
                        style.join == Join::round;
    if (!goesOn) d.openLine = -1;
    d.hasLine = true;
    d.line.style = style;
    d.line.hash = hash;
    return *this;
}

Drawing& Drawing::noLine() {
    Data& d = change();
    d.hasLine = false;
    d.openLine = -1;
    return *this;
}

Drawing& Drawing::fill(Colour colour, double alpha) {
    Data& d = change();
    d.hasFill = true;
    d.openFill = -1;
    d.fill.style.colour = colour;
    d.fill.style.alpha = alpha;
    d.fill.paint = nullptr;
    d.fill.hash = mixed(mixed(0, std::uint64_t(colour)), alpha);
    return *this;
}

Drawing& Drawing::fill(const Gradient& gradient) {
    Data& d = change();
    d.hasFill = true;
    d.openFill = -1;
    d.fill.paint = std::make_shared<const Paint>(Paint{.gradient = gradient});
    d.fill.hash = hashOf(gradient);
    return *this;
}

Drawing& Drawing::endFill() {
    Data& d = change();
    d.hasFill = false;
    d.openFill = -1;
    return *this;
}

// --- The pen

Drawing& Drawing::moveTo(double x, double y) {
    Data& d = change();
    d.pen = {x, y};
    d.moved = true;
    return *this;
}

Drawing& Drawing::lineTo(double x, double y) {
    change().draw(Path::line, {{x, y}});
    return *this;
}

Drawing& Drawing::curveTo(double controlX, double controlY, double x, double y) {
    change().draw(Path::quadratic, {{controlX, controlY}, {x, y}});
    return *this;
}

Drawing& Drawing::cubicTo(double x1, double y1, double x2, double y2, double x, double y) {
    change().draw(Path::cubic, {{x1, y1}, {x2, y2}, {x, y}});
    return *this;
}

// --- Whole drawings

Drawing& Drawing::image(std::shared_ptr<const Pixels> pixels, const Rect& place) {
    if (!pixels || pixels->width() == 0 || pixels->height() == 0) return *this;
    const std::uint64_t hash = hashOf(*pixels);
    change().add(*contentOf(std::move(pixels), place, hash), {});
    return *this;
}

Drawing& Drawing::add(const Drawing& other, const Matrix& place) {
    const std::shared_ptr<const Content> added = other.data().content;  // maybe of this drawing
    if (!added->marks.empty()) change().add(*added, place);
    return *this;
}

Drawing& Drawing::addCentred(const Drawing& other, Point middle) {
    const Rect r = other.bounds();
    return add(other, at(middle.x - r.x - r.width / 2, middle.y - r.y - r.height / 2));
}

std::unique_ptr<Content> contentOf(std::shared_ptr<const Pixels> pixels, const Rect& r,
                                   std::uint64_t hash) {
    auto content = std::make_unique<Content>();
    const auto corners = r.corners();
    Mark mark{.kind = Mark::fill, .verbs = corners.size()};
    for (const Point p : corners) {
        content->path.add(content->path.empty() ? Path::move : Path::line, {p});
        mark.box.add(p);
    }
    content->add(mark.box);
    const Matrix place{r.width / pixels->width(), 0, 0, r.height / pixels->height(), r.x, r.y};
    mark.hash = mixed(hash, Transform::of(place));
    mark.paint = std::make_shared<const Paint>(Paint{.pixels = std::move(pixels), .place = place});
    content->marks.push_back(std::move(mark));
    content->settled = 1;
    return content;
}

void Drawing::Data::add(const Content& added, const Matrix& place) {
    std::vector<Point> placed = added.path.points;
    for (Point& p : placed) p = through(place, p);
    if (!std::all_of(placed.begin(), placed.end(), isFinite)) return;

    Content& c = own();
    Path& path = c.path;
    const std::size_t marks = c.marks.size(), verbs = path.verbs.size(),
                      points = path.points.size();
    const double scale = std::sqrt(std::abs(place.a * place.d - place.b * place.c));
    path.verbs.insert(path.verbs.end(), added.path.verbs.begin(), added.path.verbs.end());
    path.points.insert(path.points.end(), placed.begin(), placed.end());
    for (Mark mark : added.marks) {
        mark.whole += marks;
        mark.verb += verbs;
        mark.point += points;
        if (mark.style.scales) mark.style.width *= scale;
        if (mark.paint) {
            auto paint = std::make_shared<Paint>(*mark.paint);
            paint->place = place * paint->place;
            mark.paint = std::move(paint);
        }
        mark.hash = mixed(mark.hash, Transform::of(place));
        mark.box = {};
        addBounds(mark.box, c.stretch(mark));
        c.add(mark.box);
        c.marks.push_back(std::move(mark));
    }
    c.settled = c.marks.size();
    openFill = openLine = -1;
    moved = true;
}

// --- Size and contact

bool Drawing::hasBounds() const { return !data().content->box.empty(); }
Rect Drawing::bounds() const { return data().content->box.rect(); }

Rect Drawing::boundsThrough(const Matrix& m) const {
    const Content& c = *data().content;
    Bounds all;
    if (m.b == 0 && m.c == 0 && !c.box.empty()) {
        all.add(through(m, {c.box.left, c.box.top}));
        all.add(through(m, {c.box.right, c.box.bottom}));
        return all.rect();
    }
    // Only a part whose box reaches beyond the others can make the whole larger.
    for (const Mark& mark : c.marks) {
        const Bounds& b = mark.box;
        bool reaches = false;
        for (const Point corner : {Point{b.left, b.top}, Point{b.right, b.top},
                                   Point{b.left, b.bottom}, Point{b.right, b.bottom}}) {
            reaches = reaches || !all.contains(through(m, corner));
        }
        if (reaches) addBounds(all, c.stretch(mark), m);
    }
    return all.rect();
}

bool Drawing::contains(Point p) const {
    const Content& c = *data().content;
    Polylines lines;
    bool inside = false;  // of the outlines of a fill so far
    for (std::size_t i = 0; i < c.marks.size(); ++i) {
        const Mark& mark = c.marks[i];
        const bool isLine = mark.kind == Mark::line;
        if (mark.whole == i) inside = false;
        const double reach = isLine ? std::max(mark.style.width / 2, 0.5) : 0;
        const Bounds& b = mark.box;
        if (p.x >= b.left - reach && p.x <= b.right + reach && p.y >= b.top - reach &&
            p.y <= b.bottom + reach) {
            lines.clear();
            flatten(c.stretch(mark), {}, contactTolerance, lines);
            if (isLine && distanceTo(lines, p) <= reach) return true;
            if (!isLine && encloses(lines, p)) inside = !inside;
        }
        const bool complete = i + 1 == c.marks.size() || c.marks[i + 1].whole != mark.whole;
        if (inside && complete) return true;
    }
    return false;
}

}  // namespace stage
