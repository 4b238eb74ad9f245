#include "stage/drawing.h"

#include <algorithm>
#include <atomic>

#include "stage/paint/elements.h"
#include "stage/paint/shade.h"
#include "stage/pixels.h"

namespace stage {

namespace {

constexpr std::size_t longestPiece = 48;  // segments of a line that grows
constexpr double contactTolerance = 0.1;  // px that a finger's outline may be off

Point through(const Matrix& m, Point p) { return {m.a * p.x + m.c * p.y + m.tx, m.b * p.x + m.d * p.y + m.ty}; }

Matrix times(const Matrix& o, const Matrix& i) {
    const Point tip = through(o, {i.tx, i.ty});
    return {o.a * i.a + o.c * i.b, o.b * i.a + o.d * i.b, o.a * i.c + o.c * i.d, o.b * i.c + o.d * i.d, tip.x, tip.y};
}

}  // namespace

std::uint64_t Piece::newId() {
    static std::atomic<std::uint64_t> last = 0;
    return ++last;
}

const Rect& Piece::bounds() const {
    if (boundsOf != id) {
        Bounds all;
        addBounds(all, path, {});
        box = all.empty() ? Rect{0, 0, -1, -1} : all.rect();
        boundsOf = id;
    }
    return box;
}

// --- What is shared with a picture is copied before it changes.

Elements& Drawing::Data::own() {
    if (elements.use_count() > 1) elements = std::make_shared<Elements>(*elements);
    return *elements;
}

Piece& Drawing::Data::last(int element) {
    auto& pieces = own()[std::size_t(element)].pieces;
    if (pieces.empty()) pieces.push_back(std::make_shared<Piece>());
    else if (pieces.back().use_count() > 1) pieces.back() = std::make_shared<Piece>(*pieces.back());
    pieces.back()->id = Piece::newId();
    return *pieces.back();
}

void Drawing::Data::draw(Path::Verb verb, std::initializer_list<Point> points) {
    if (fill >= 0) {
        Path& outline = last(fill).path;
        if (!fillHere) outline.add(Path::move, {pen});
        outline.add(verb, points);
        fillHere = true;
    }
    if (hasLine) {
        if (line < 0) {
            Element element{.kind = Element::line, .lineStyle = lineStyle};
            own().push_back(std::move(element));
            line = int(elements->size()) - 1;
            lineHere = false;
        }
        Piece* piece = &last(line);
        if (lineHere && piece->path.verbs.size() > longestPiece) {
            const auto& old = piece->path.points;
            const Point before = old[old.size() - 2];
            piece->goesOn = true;
            auto next = std::make_shared<Piece>();
            next->before = before;
            own()[std::size_t(line)].pieces.push_back(next);
            piece = next.get();
            lineHere = false;
        }
        if (!lineHere) piece->path.add(Path::move, {pen});
        piece->path.add(verb, points);
        lineHere = true;
    }
    pen = *(points.end() - 1);
}

Drawing::Drawing() = default;
Drawing::~Drawing() = default;
Drawing::Drawing(const Drawing& other) { *this = other; }

Drawing& Drawing::operator=(const Drawing& other) {
    own = other.own ? std::make_unique<Data>(*other.own) : nullptr;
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

void Drawing::clear() { own.reset(); }

bool Drawing::empty() const { return data().elements->empty(); }
Point Drawing::pen() const { return data().pen; }

// --- Styles

Drawing& Drawing::line(double width, Colour colour, double alpha) {
    return line(LineStyle{.width = width, .colour = colour, .alpha = alpha});
}

Drawing& Drawing::line(const LineStyle& style) {
    Data& d = change();
    d.hasLine = true;
    d.lineStyle = style;
    d.line = -1;
    return *this;
}

Drawing& Drawing::noLine() {
    Data& d = change();
    d.hasLine = false;
    d.line = -1;
    return *this;
}

static void beginFill(Drawing::Data& d, FillStyle style) {
    Element element{.kind = Element::fill, .fillStyle = std::move(style)};
    d.own().push_back(std::move(element));
    d.fill = int(d.elements->size()) - 1;
    d.line = -1;  // lines lie over the fill that they bound
    d.fillHere = false;
}

Drawing& Drawing::fill(Colour colour, double alpha) {
    beginFill(change(), {.colour = colour, .alpha = alpha});
    return *this;
}

Drawing& Drawing::fill(const Gradient& gradient) {
    beginFill(change(), {.gradient = gradient, .ramp = rampOf(gradient, {})});
    return *this;
}

Drawing& Drawing::endFill() {
    change().fill = -1;
    return *this;
}

// --- The pen

Drawing& Drawing::moveTo(double x, double y) {
    Data& d = change();
    d.pen = {x, y};
    d.fillHere = d.lineHere = false;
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
    Data& d = change();
    Element element{.kind = Element::image};
    element.imagePlace = {place.width / pixels->width(), 0, 0, place.height / pixels->height(), place.x, place.y};
    element.pixels = std::move(pixels);
    auto outline = std::make_shared<Piece>();
    outline->path.add(Path::move, {{place.x, place.y}});
    for (const Point corner : {Point{place.right(), place.y}, Point{place.right(), place.bottom()},
                               Point{place.x, place.bottom()}, Point{place.x, place.y}}) {
        outline->path.add(Path::line, {corner});
    }
    element.pieces.push_back(std::move(outline));
    d.own().push_back(std::move(element));
    d.line = -1;
    return *this;
}

Drawing& Drawing::add(const Drawing& other, const Matrix& place) {
    Data& d = change();
    const double scale = std::sqrt(std::abs(place.a * place.d - place.b * place.c));
    const Elements added = *other.data().elements;
    for (Element element : added) {
        for (auto& piece : element.pieces) {
            auto moved = std::make_shared<Piece>(*piece);
            moved->id = Piece::newId();
            for (Point& p : moved->path.points) p = through(place, p);
            if (moved->before) moved->before = through(place, *moved->before);
            piece = std::move(moved);
        }
        if (element.lineStyle.scales) element.lineStyle.width *= scale;
        element.fillStyle.gradientPlace = times(place, element.fillStyle.gradientPlace);
        element.imagePlace = times(place, element.imagePlace);
        d.own().push_back(std::move(element));
    }
    d.line = -1;
    return *this;
}

// --- Size and contact

bool Drawing::hasBounds() const {
    for (const Element& element : *data().elements) {
        for (const auto& piece : element.pieces) {
            if (piece->bounds().width >= 0) return true;
        }
    }
    return false;
}

Rect Drawing::bounds() const { return boundsThrough({}); }

Rect Drawing::boundsThrough(const Matrix& m) const {
    Bounds all;
    const bool upright = m.b == 0 && m.c == 0;
    for (const Element& element : *data().elements) {
        for (const auto& piece : element.pieces) {
            const Rect& box = piece->bounds();
            if (box.width < 0) continue;
            if (upright) {
                all.add(through(m, {box.x, box.y}));
                all.add(through(m, {box.right(), box.bottom()}));
            } else {
                addBounds(all, piece->path, m);
            }
        }
    }
    return all.rect();
}

bool Drawing::contains(Point p) const {
    if (!own) return false;
    for (const Element& element : *own->elements) {
        const double reach = element.kind == Element::line ? std::max(element.lineStyle.width / 2, 0.5) : 0;
        for (const auto& piece : element.pieces) {
            const Rect& box = piece->bounds();
            if (p.x < box.x - reach || p.x > box.right() + reach || p.y < box.y - reach || p.y > box.bottom() + reach) continue;
            const auto lines = flatten(piece->path, contactTolerance);
            if (element.kind == Element::line ? distanceTo(lines, p) <= reach : encloses(lines, p)) return true;
        }
    }
    return false;
}

}  // namespace stage
