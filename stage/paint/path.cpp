#include "stage/paint/path.h"

#include <algorithm>

namespace stage {

namespace {

constexpr int mostPieces = 1000;  // of one curve
constexpr int deepestSplit = 40;  // halvings of one curve

// How many straight pieces a curve takes. A single one is off by 1/8 of the curve's second
// derivative, which is `missed` tolerances; n of them are off by n^2 times less.
int pieces(double missed) {
    return int(std::min(std::max(1.0, std::ceil(std::sqrt(missed))), double(mostPieces)));
}

Point quadraticAt(Point a, Point b, Point c, double t) {
    const double s = 1 - t;
    return a * (s * s) + b * (2 * s * t) + c * (t * t);
}

Point cubicAt(Point a, Point b, Point c, Point d, double t) {
    const double s = 1 - t;
    return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
}

// Divides curves as finely as the screen needs where they are near to the viewer or far away; what
// is out of sight stays as it is.
class Splitter {
public:
    Splitter(const Transform& toScreen, double tolerance, const Rect& view, std::vector<Point>& out)
        : t(toScreen), tolerance(tolerance), view(view), out(out) {
        const auto& m = toScreen.m;
        across = std::hypot(std::hypot(m[0], m[1]), std::hypot(m[3], m[4]));
        tilt = std::hypot(m[6], m[7]);
    }

    void curve(Point a, Point b, Point c, Point d, int depth = 0) {
        const double wanted = piecesOf(a, b, c, d);
        if (wanted <= mostAtOnce || depth == deepestSplit) {
            const int n = int(std::min(wanted, mostAtOnce));
            for (int i = 1; i < n; ++i) out.push_back(cubicAt(a, b, c, d, double(i) / n));
            out.push_back(d);
            return;
        }
        const Point ab = (a + b) * 0.5, bc = (b + c) * 0.5, cd = (c + d) * 0.5;
        const Point abc = (ab + bc) * 0.5, bcd = (bc + cd) * 0.5, middle = (abc + bcd) * 0.5;
        curve(a, ab, abc, middle, depth + 1);
        curve(middle, bcd, cd, d, depth + 1);
    }

private:
    static constexpr double mostAtOnce = 16;

    // Infinite where a part of the curve is behind the viewer.
    double piecesOf(Point a, Point b, Point c, Point d) const {
        // See pieces().
        const double missed = std::max(lengthOf(a + c - b * 2), lengthOf(b + d - c * 2)) * 0.75;
        if (missed == 0) return 1;
        Bounds seen;
        double growth = 0;
        int behind = 0;
        for (const Point p : {a, b, c, d}) {
            const double w = t.m[6] * p.x + t.m[7] * p.y + t.m[8];
            const Point q = t.map(p);
            if (!isFinite(q)) {
                ++behind;
                continue;
            }
            seen.add(q);
            growth = std::max(growth, (across + lengthOf(q) * tilt) / w);
        }
        if (behind > 0) return behind == 4 ? 1 : INFINITY;
        const bool outside = seen.right < view.x || seen.left > view.right() ||
                             seen.bottom < view.y || seen.top > view.bottom();
        return outside ? 1 : std::max(1.0, std::ceil(std::sqrt(missed * growth / tolerance)));
    }

    const Transform& t;
    const double tolerance;
    const Rect& view;
    std::vector<Point>& out;
    double across, tilt;
};

// Goes through a stretch with the pen's place before each verb; begins a line where one begins.
template <typename Draw>
void follow(const Stretch& s, Polylines& out, const Draw& draw) {
    const std::size_t begin = out.points.size();
    const Point* next = s.path->points.data() + s.point;
    for (std::size_t i = 0; i < s.verbs; ++i) {
        const Path::Verb verb = s.path->verbs[s.verb + i];
        if (verb == Path::move && out.points.size() > begin) out.ends.push_back(out.points.size());
        const std::size_t before = out.points.size();
        draw(verb, next, i == 0);
        if (out.points.size() > before + 1) {
            out.inCurve.resize(before, false);
            out.inCurve.resize(out.points.size() - 1, true);
        }
        next += pointsOf(verb);
    }
    if (out.points.size() > begin) out.ends.push_back(out.points.size());
}

}  // namespace

Matrix operator*(const Matrix& o, const Matrix& i) {
    const Point tip = through(o, {i.tx, i.ty});
    return {o.a * i.a + o.c * i.b,
            o.b * i.a + o.d * i.b,
            o.a * i.c + o.c * i.d,
            o.b * i.c + o.d * i.d,
            tip.x,
            tip.y};
}

void Path::add(Verb verb, std::initializer_list<Point> added) {
    verbs.push_back(verb);
    for (const Point p : added) points.push_back(p);
}

void flatten(const Stretch& stretch, const Matrix& m, double tolerance, Polylines& out) {
    std::vector<Point>& lines = out.points;
    follow(stretch, out, [&](Path::Verb verb, const Point* next, bool first) {
        if (first && verb != Path::move) lines.push_back(through(m, next[-1]));
        const Point a = verb == Path::move ? Point{} : lines.back();
        const Point b = through(m, next[0]);
        if (verb == Path::quadratic) {
            const Point c = through(m, next[1]);
            const double missed = distance(a + c, b * 2) / 4;
            const int n = pieces(missed / tolerance);
            for (int i = 1; i < n; ++i) lines.push_back(quadraticAt(a, b, c, double(i) / n));
            lines.push_back(c);
        } else if (verb == Path::cubic) {
            const Point c = through(m, next[1]), d = through(m, next[2]);
            const double missed = std::max(distance(a + c, b * 2), distance(b + d, c * 2)) * 0.75;
            const int n = pieces(missed / tolerance);
            for (int i = 1; i < n; ++i) lines.push_back(cubicAt(a, b, c, d, double(i) / n));
            lines.push_back(d);
        } else {
            lines.push_back(b);
        }
    });
}

void flatten(const Stretch& stretch, const Transform& toScreen, double tolerance, const Rect& view,
             Polylines& out) {
    std::vector<Point>& lines = out.points;
    Splitter splitter(toScreen, tolerance, view, lines);
    follow(stretch, out, [&](Path::Verb verb, const Point* next, bool first) {
        if (first && verb != Path::move) lines.push_back(next[-1]);
        if (verb == Path::quadratic) {
            const Point a = next[-1], b = next[0], c = next[1];
            splitter.curve(a, a + (b - a) * (2.0 / 3), c + (b - c) * (2.0 / 3), c);
        } else if (verb == Path::cubic) {
            splitter.curve(next[-1], next[0], next[1], next[2]);
        } else {
            lines.push_back(next[0]);
        }
    });
}

// --- Boxes

void addBounds(Bounds& all, Path::Verb verb, Point a, const Point* p) {
    if (verb == Path::move) return;
    all.add(a);
    all.add(p[pointsOf(verb) - 1]);
    // Where a curve turns round along one axis.
    const auto turns = [&](double Point::*axis) {
        const double a1 = a.*axis, b1 = p[0].*axis, c1 = p[1].*axis;
        if (verb == Path::quadratic) {
            const double t = (a1 - b1) / (a1 - 2 * b1 + c1);
            if (t > 0 && t < 1) all.add(quadraticAt(a, p[0], p[1], t));
            return;
        }
        const double d1 = p[2].*axis, u = d1 - a1 + 3 * (b1 - c1), v = 2 * (a1 - 2 * b1 + c1),
                     w = b1 - a1;
        // u t^2 + v t + w = 0, without loss where u is small
        const double q = -(v + std::copysign(std::sqrt(v * v - 4 * u * w), v)) / 2;
        for (const double t : {q / u, w / q}) {
            if (t > 0 && t < 1) all.add(cubicAt(a, p[0], p[1], p[2], t));
        }
    };
    if (verb != Path::line) {
        turns(&Point::x);
        turns(&Point::y);
    }
}

void addBounds(Bounds& all, const Stretch& s, const Matrix& m) {
    const Point* next = s.path->points.data() + s.point;
    Point pen = s.verbs > 0 && s.path->verbs[s.verb] != Path::move ? through(m, next[-1]) : Point{};
    for (std::size_t i = 0; i < s.verbs; ++i) {
        const Path::Verb verb = s.path->verbs[s.verb + i];
        Point p[3];
        const std::size_t count = pointsOf(verb);
        for (std::size_t k = 0; k < count; ++k) p[k] = through(m, *next++);
        addBounds(all, verb, pen, p);
        pen = p[count - 1];
    }
}

// --- Contact

bool encloses(const Polylines& lines, Point p) {
    bool inside = false;
    for (std::size_t k = 0; k < lines.count(); ++k) {
        const Point* points = lines.line(k);
        const std::size_t n = lines.size(k);
        for (std::size_t i = 0, j = n - 1; i < n; j = i++) {
            const Point a = points[i], b = points[j];
            if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x))
                inside = !inside;
        }
    }
    return inside;
}

double distanceTo(const Polylines& lines, Point p) {
    double nearest = INFINITY;
    for (std::size_t k = 0; k < lines.count(); ++k) {
        const Point* points = lines.line(k);
        for (std::size_t i = 0; i < lines.size(k); ++i) {
            const Point a = points[i ? i - 1 : 0], along = points[i] - a, to = p - a;
            const double length = along.x * along.x + along.y * along.y;
            const double t =
                length > 0 ? std::clamp((to.x * along.x + to.y * along.y) / length, 0.0, 1.0) : 0;
            nearest = std::min(nearest, distance(p, a + along * t));
        }
    }
    return nearest;
}

}  // namespace stage
