#include "sims/gravitation/common/globe.h"

#include <algorithm>
#include <functional>
#include <vector>

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::Point;

namespace {

constexpr Colour sea = 0xBFE0F2, night = 0x0B2A4A;

using Points = std::vector<Point3>;
using Flat = std::vector<Point>;

// A globe's turn about the poles' axis, then about the screen's horizontal one, worked out once for
// many places.
class Turn {
public:
    explicit Turn(const Globe& globe) : R(globe.radius) {
        const double a = stage::radians(globe.otocenoX), c = stage::radians(globe.otocenoZ);
        sinA = std::sin(a);
        cosA = std::cos(a);
        sinC = std::sin(c);
        cosC = std::cos(c);
    }

    Point3 of(Place place) const {
        const double fi = stage::radians(place.latitude), lambda = stage::radians(place.longitude);
        const double r = R * std::cos(fi);
        const double x = r * std::cos(lambda), y = -r * std::sin(lambda), z = R * std::sin(fi);
        const double depth = x * sinC + y * cosC;
        return {x * cosC - y * sinC, depth * cosA - z * sinA, depth * sinA + z * cosA};
    }

    Place back(Point3 p) const {
        const double depth = p.y * cosA + p.z * sinA, z = -p.y * sinA + p.z * cosA;
        const double x = p.x * cosC + depth * sinC, y = -p.x * sinC + depth * cosC;
        return {stage::degrees(std::asin(std::clamp(z / R, -1.0, 1.0))),
                -stage::degrees(std::atan2(y, x))};
    }

private:
    double R, sinA, cosA, sinC, cosC;
};

// The outlines that lie at least in part on the near side.
std::vector<Points> seen(const Globe& globe) {
    const Turn turn(globe);
    std::vector<Points> outlines;
    for (const Outline& outline : shoreline) {
        Points points;
        for (const Place& place : outline) points.push_back(turn.of(place));
        if (!std::all_of(points.begin(), points.end(), isHidden))
            outlines.push_back(std::move(points));
    }
    return outlines;
}

// From point to point; a stretch that ends on the other half is left out.
void drawLine(const Points& points, Drawing& pen, Half half = Half::near) {
    const auto isOut = [half](const Point3& p) { return isHidden(p) != (half == Half::far); };
    for (std::size_t i = 1; i < points.size(); ++i) {
        const Point3 &from = points[i - 1], &to = points[i];
        if (isOut(to)) continue;
        if (i == 1 || isOut(from)) pen.moveTo(from.x, from.y);
        pen.lineTo(to.x, to.y);
    }
}

// An outline on the disc; what lies on the far side runs along the rim.
Flat flattened(const Points& points, double R) {
    constexpr double longest = 0.15;  // rad that one chord of the rim may span
    Flat outline;
    double before = 0;  // rad: where the last point lies on the rim
    bool onRim = false;
    for (const Point3& p : points) {
        if (!isHidden(p)) {
            outline.push_back({p.x, p.y});
            onRim = false;
            continue;
        }
        const double angle = std::atan2(p.y, p.x);
        const double way = onRim ? std::remainder(angle - before, 2 * stage::pi) : 0;
        const int chords = 1 + int(std::abs(way) / longest);
        for (int rest = chords - 1; rest >= 0; --rest) {
            const double a = angle - way * rest / chords;
            outline.push_back(stage::polar(R, a));
        }
        before = angle;
        onRim = true;
    }
    return outline;
}

// Whether a point lies inside an odd number of outlines.
bool isInside(const std::vector<Flat>& outlines, Point p) {
    bool inside = false;
    for (const Flat& outline : outlines) {
        Point a = outline.back();
        for (const Point b : outline) {
            if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y))
                inside = !inside;
            a = b;
        }
    }
    return inside;
}

}  // namespace

Point3 Globe::dejSouradnice(Place place) const { return Turn(*this).of(place); }

Place Globe::dejTransformaceGeo(Point p) const {
    return Turn(*this).back({p.x, p.y, std::sqrt(radius * radius - p.x * p.x - p.y * p.y)});
}

void Globe::vytvorRovnobezku(double latitude, Drawing& pen, Colour colour, double thickness,
                             Half half) const {
    const Turn turn(*this);
    Points points;
    for (int longitude = -180; longitude <= 180; longitude += step)
        points.push_back(turn.of({latitude, double(longitude)}));
    pen.line(thickness, colour);
    drawLine(points, pen, half);
}

void Globe::vytvorPolednik(double longitude, Drawing& pen, Colour colour, double thickness,
                           Half half) const {
    const Turn turn(*this);
    Points points;
    for (int latitude = -90; latitude <= 90; latitude += step)
        points.push_back(turn.of({double(latitude), longitude}));
    pen.line(thickness, colour);
    drawLine(points, pen, half);
}

void Globe::drawParallels(std::initializer_list<double> latitudes, Drawing& pen, Colour colour,
                          double thickness, Half half) const {
    for (const double latitude : latitudes)
        vytvorRovnobezku(latitude, pen, colour, thickness, half);
}

void Globe::drawMeridians(int apart, Drawing& pen, Colour colour, double thickness) const {
    for (int longitude = apart; longitude < 360; longitude += apart)
        vytvorPolednik(longitude, pen, colour, thickness);
}

void Globe::drawLand(Drawing& pen, Colour land) const {
    std::vector<Flat> outlines;
    for (const Points& points : seen(*this)) outlines.push_back(flattened(points, radius));

    // Flattened, the outlines enclose the land; or the sea, where the middle of the far side is
    // land. A known place tells which: the one that faces the viewer most, well inside the disc.
    struct Known {
        Place place;
        bool isLand;
    };
    constexpr Known known[] = {{{90, 0}, false}, {{-90, 0}, true},  {{0, 0}, false},
                               {{0, 90}, false}, {{0, 180}, false}, {{0, -90}, false}};
    Point3 nearest{0, 0, -radius};
    bool isLand = false;
    for (const Known& k : known) {
        const Point3 p = dejSouradnice(k.place);
        if (p.z > nearest.z) {
            nearest = p;
            isLand = k.isLand;
        }
    }

    pen.noLine().fill(land);
    for (const Flat& outline : outlines) pen.polygon(outline);
    if (isInside(outlines, {nearest.x, nearest.y}) != isLand) pen.circle(0, 0, radius);
    pen.endFill();
}

void Globe::drawCoast(Drawing& pen, Colour coast) const {
    pen.line(1, coast);
    for (const Points& points : seen(*this)) drawLine(points, pen);
}

stage::Item& addGlobe(stage::Item& scene, const std::string& name, double R) {
    stage::Item& globe = scene.add(name);
    globe.art.fill(sea).circle(0, 0, R).endFill();
    globe.add("MCkresleni");

    // The light comes from the upper left; the rim turns away from it.
    Gradient light{
        .kind = Gradient::radial, .box = {-R, -R, 2 * R, 2 * R}, .turn = -135, .focus = 0.5};
    light.stops = {{0, 0xFFFFFF, 0.3},
                   {0.35, 0xFFFFFF, 0},
                   {0.6, night, 0.04},
                   {0.88, night, 0.26},
                   {1, night, 0.5}};
    globe.add("light").art.fill(light).circle(0, 0, R).endFill();
    return globe;
}

}  // namespace kit
