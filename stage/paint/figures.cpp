// Whole figures, made of the pen's moves, lines and curves.
#include <algorithm>
#include <cctype>

#include "stage/numbers.h"
#include "stage/paint/content.h"

namespace stage {

namespace {

// Arcs of up to 45 degrees differ from a circle by less than one part in 200,000.
constexpr double longestArc = pi / 4;

// How far a curve's control points lie along the tangents at its ends, in radii, so that it comes
// close to an arc of this angle.
double pullOf(double angle) { return 4.0 / 3 * std::tan(angle / 4); }

// From the pen's place on, along an ellipse turned by `turn` (all radians).
void arcOn(Drawing& d, Point centre, double radiusX, double radiusY, double turn, double from,
           double sweep) {
    if (!std::isfinite(sweep)) return;
    const int n = std::clamp(int(std::ceil(std::abs(sweep) / longestArc - 1e-9)), 1, 64);
    const double step = sweep / n, pull = pullOf(step);
    const double ct = std::cos(turn), st = std::sin(turn);
    const auto place = [&](double x, double y) {
        return Point{centre.x + ct * radiusX * x - st * radiusY * y,
                     centre.y + st * radiusX * x + ct * radiusY * y};
    };
    for (int i = 0; i < n; ++i) {
        const double a = from + i * step, b = a + step;
        const Point p = place(std::cos(a) - pull * std::sin(a), std::sin(a) + pull * std::cos(a));
        const Point q = place(std::cos(b) + pull * std::sin(b), std::sin(b) - pull * std::cos(b));
        const Point end = place(std::cos(b), std::sin(b));
        d.cubicTo(p, q, end);
    }
}

// Points evenly around a centre; their distances from it are `radii` in turn, `times` times over.
std::vector<Point> crown(double x, double y, int times, double turn,
                         const std::vector<double>& radii) {
    std::vector<Point> points;
    const int count = times * int(radii.size());
    for (int i = 0; i < count; ++i) {
        const double angle = radians(turn - 90) + 2 * pi * i / count,
                     r = radii[std::size_t(i) % radii.size()];
        points.push_back(Point{x, y} + polar(r, angle));
    }
    return points;
}

}  // namespace

Drawing& Drawing::arc(double x, double y, double radius, double from, double to) {
    const double start = radians(from);
    moveTo(Point{x, y} + polar(radius, start));
    arcOn(*this, {x, y}, radius, radius, 0, start, radians(to) - start);
    return *this;
}

Drawing& Drawing::sector(Point middle, double radius, double from, double to) {
    const double start = radians(from);
    moveTo(middle).lineTo(middle + polar(radius, start));
    arcOn(*this, middle, radius, radius, 0, start, radians(to) - start);
    return lineTo(middle);
}

Drawing& Drawing::rays(Point middle, double inner, double outer, int count, double first) {
    for (int i = 0; i < count; ++i) {
        const double angle = radians(first) + 2 * pi * i / count;
        moveTo(middle + polar(inner, angle)).lineTo(middle + polar(outer, angle));
    }
    return *this;
}

Drawing& Drawing::circle(double x, double y, double radius) {
    return ellipse(x, y, radius, radius);
}

Drawing& Drawing::ellipse(double x, double y, double radiusX, double radiusY) {
    moveTo(x + radiusX, y);
    constexpr int arcs = 8;
    const double pull = pullOf(2 * pi / arcs);
    for (int i = 0; i < arcs; ++i) {
        const double a = 2 * pi * i / arcs, b = 2 * pi * (i + 1) / arcs;
        // The last arc ends exactly where the first began.
        const Point end = i + 1 == arcs
                              ? Point{x + radiusX, y}
                              : Point{x + radiusX * std::cos(b), y + radiusY * std::sin(b)};
        cubicTo(x + radiusX * (std::cos(a) - pull * std::sin(a)),
                y + radiusY * (std::sin(a) + pull * std::cos(a)),
                x + radiusX * (std::cos(b) + pull * std::sin(b)),
                y + radiusY * (std::sin(b) - pull * std::cos(b)), end.x, end.y);
    }
    return *this;
}

Drawing& Drawing::rect(double x, double y, double width, double height) {
    moveTo(x, y).lineTo(x + width, y).lineTo(x + width, y + height);
    return lineTo(x, y + height).lineTo(x, y);
}

Drawing& Drawing::roundRect(double x, double y, double width, double height, double radius) {
    const double r = std::clamp(radius, 0.0, std::min(std::abs(width), std::abs(height)) / 2);
    if (r == 0) return rect(x, y, width, height);
    const double right = x + width, bottom = y + height;
    moveTo(x + r, y).lineTo(right - r, y);
    arcOn(*this, {right - r, y + r}, r, r, 0, -pi / 2, pi / 2);
    lineTo(right, bottom - r);
    arcOn(*this, {right - r, bottom - r}, r, r, 0, 0, pi / 2);
    lineTo(x + r, bottom);
    arcOn(*this, {x + r, bottom - r}, r, r, 0, pi / 2, pi / 2);
    lineTo(x, y + r);
    arcOn(*this, {x + r, y + r}, r, r, 0, pi, pi / 2);
    return lineTo(x + r, y);
}

Drawing& Drawing::polyline(const std::vector<Point>& points) {
    if (points.empty()) return *this;
    moveTo(points[0]);
    Data& d = change();
    for (std::size_t i = 1; i < points.size(); ++i) d.draw(Path::line, {points[i]});
    return *this;
}

Drawing& Drawing::polygon(const std::vector<Point>& points) {
    if (points.empty()) return *this;
    change().undivided = true;
    polyline(points).lineTo(points[0]);
    change().undivided = false;
    return *this;
}

Drawing& Drawing::star(double x, double y, int points, double outer, double inner, double turn) {
    return polygon(crown(x, y, points, turn, {outer, inner}));
}

Drawing& Drawing::gear(double x, double y, int teeth, double outer, double inner, double turn) {
    return polygon(crown(x, y, teeth, turn, {outer, outer, inner, inner}));
}

// --- The SVG path notation

namespace {

class PathReader {
public:
    PathReader(Drawing& drawing, std::string_view text, Point place, double scale)
        : drawing(drawing), text(text), place(place), scale(scale) {}

    void read() {
        char command = 0;
        while (skipBlanks()) {
            if (std::isalpha(static_cast<unsigned char>(text[at])))
                command = text[at++];
            else if (command == 'M')
                command = 'L';  // further pairs after a move are lines
            else if (command == 'm')
                command = 'l';
            else if (command == 'Z' || command == 'z')
                return;
            if (!run(command)) return;
            last = command;
        }
    }

private:
    bool skipBlanks() {
        while (at < text.size() &&
               (std::isspace(static_cast<unsigned char>(text[at])) || text[at] == ','))
            ++at;
        return at < text.size();
    }

    double number() {
        skipBlanks();
        if (at < text.size() && text[at] == '+') ++at;
        double value = 0;
        const std::size_t length = readNumber(text.substr(at), value);
        ended = ended || !length;
        at += length;
        return value;
    }

    bool flag() {  // may stand without a blank before the next number
        skipBlanks();
        ended = ended || at == text.size();
        return !ended && text[at++] == '1';
    }

    Point point(bool relative) {
        const double x = number(), y = number();
        return relative ? Point{pen.x + x, pen.y + y} : Point{x, y};
    }

    Point onDrawing(Point p) const { return {place.x + scale * p.x, place.y + scale * p.y}; }

    void line(Point to) {
        drawing.lineTo(onDrawing(to));
        pen = to;
    }

    void curve(Point a, Point b, Point to) {
        drawing.cubicTo(onDrawing(a), onDrawing(b), onDrawing(to));
        control = b;
        pen = to;
    }

    void quadratic(Point a, Point to) {
        drawing.curveTo(onDrawing(a), onDrawing(to));
        control = a;
        pen = to;
    }

    // The control point of the curve before, mirrored at the pen, if one of these commands drew it.
    Point mirrored(std::string_view commands) const {
        return commands.find(last) != commands.npos ? pen * 2 - control : pen;
    }

    void arc(double rx, double ry, double turn, bool large, bool sweep, Point to) {
        const Point half = (pen - to) * 0.5;
        const double c = std::cos(turn), s = std::sin(turn);
        const double x = c * half.x + s * half.y, y = c * half.y - s * half.x;
        rx = std::abs(rx), ry = std::abs(ry);
        if (rx == 0 || ry == 0 || (x == 0 && y == 0)) return line(to);
        const double reach = std::sqrt(x * x / (rx * rx) + y * y / (ry * ry));
        if (reach > 1) rx *= reach, ry *= reach;  // too small to reach: as large as needed
        const double a = rx * rx * y * y + ry * ry * x * x;
        double k = std::sqrt(std::max(0.0, (rx * rx * ry * ry - a) / a));
        if (large == sweep) k = -k;
        const double cx = k * rx * y / ry, cy = -k * ry * x / rx;
        const Point centre = (pen + to) * 0.5 + Point{c * cx - s * cy, s * cx + c * cy};
        const double from = std::atan2((y - cy) / ry, (x - cx) / rx);
        double span = std::atan2((-y - cy) / ry, (-x - cx) / rx) - from;
        if (sweep && span < 0) span += 2 * pi;
        if (!sweep && span > 0) span -= 2 * pi;
        arcOn(drawing, onDrawing(centre), rx * scale, ry * scale, turn, from, span);
        pen = to;
    }

    bool run(char command) {
        const bool relative = std::islower(static_cast<unsigned char>(command));
        switch (std::toupper(static_cast<unsigned char>(command))) {
            case 'M': {
                const Point to = point(relative);
                if (ended) return false;
                start = pen = to;
                drawing.moveTo(onDrawing(to));
                return true;
            }
            case 'L': {
                const Point to = point(relative);
                if (!ended) line(to);
                return !ended;
            }
            case 'H': {
                const double x = number();
                if (!ended) line({relative ? pen.x + x : x, pen.y});
                return !ended;
            }
            case 'V': {
                const double y = number();
                if (!ended) line({pen.x, relative ? pen.y + y : y});
                return !ended;
            }
            case 'C':
            case 'S': {
                const bool smooth = command == 'S' || command == 's';
                const Point a = smooth ? mirrored("CcSs") : point(relative), b = point(relative),
                            to = point(relative);
                if (!ended) curve(a, b, to);
                return !ended;
            }
            case 'Q':
            case 'T': {
                const bool smooth = command == 'T' || command == 't';
                const Point a = smooth ? mirrored("QqTt") : point(relative), to = point(relative);
                if (!ended) quadratic(a, to);
                return !ended;
            }
            case 'A': {
                const double rx = number(), ry = number(), turn = number();
                const bool large = flag(), sweep = flag();
                const Point to = point(relative);
                if (!ended) arc(rx, ry, radians(turn), large, sweep, to);
                return !ended;
            }
            case 'Z': {
                line(start);
                drawing.moveTo(onDrawing(start));
                return true;
            }
            default:
                return false;
        }
    }

    Drawing& drawing;
    std::string_view text;
    const Point place;
    const double scale;
    std::size_t at = 0;
    bool ended = false;
    Point start, pen, control;
    char last = 0;
};

}  // namespace

Drawing& Drawing::path(std::string_view svg, double x, double y, double scale) {
    change().undivided = true;
    PathReader(*this, svg, {x, y}, scale).read();
    change().undivided = false;
    return *this;
}

}  // namespace stage
